// Checks that `onToken` keeps quiet about a token that `token()` has just read, yet passes on a
// different one.
test('a token that was only read is not announced as a new one', async () => {
  let announce = (_token: { data: string }) => {};
  jest.doMock('expo-constants', () => ({}));
  jest.doMock('expo-notifications', () => ({
    getDevicePushTokenAsync: async () => ({ data: 'first' }),
    addPushTokenListener(listener: typeof announce) {
      announce = listener;
      return { remove() {} };
    },
  }));
  // Loaded only now, because `jest.doMock` affects just the modules that are required after it.
  const push = (require('./push') as typeof import('./push')).loadPushService();
  const heard: string[] = [];
  push?.onToken((token) => heard.push(token));

  await push?.token();
  announce({ data: 'first' });
  announce({ data: 'second' });

  expect(heard).toEqual(['second']);
});
