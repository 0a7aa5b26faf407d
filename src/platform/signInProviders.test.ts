/*
 * Drives the Google and Facebook providers with their native modules mocked: what a sign-in gives
 * when it succeeds, is closed or fails, and how a provider behaves where it can't be used.
 */
import { createFacebookLogin } from './facebookLogin';
import { createGoogleSignIn } from './googleSignIn';

const request = { language: 'lo', nonce: 'n1' } as const;
const signUpWithGoogle = jest.fn();
let linked: object | null = {};

beforeAll(() => {
  // `get` reads `linked` at each call, so a test switches the native side on or off by assigning
  // it.
  jest.doMock('react-native', () => ({
    TurboModuleRegistry: { get: () => linked },
    NativeModules: {},
  }));
  jest.doMock('react-native-credentials-manager', () => ({ signUpWithGoogle }));
});

test('a closed Google sheet is told from a failure by its message', async () => {
  const google = createGoogleSignIn({ clientId: 'client', trial: false });
  signUpWithGoogle.mockImplementationOnce(async ({ nonce }) => ({ idToken: `token for ${nonce}` }));
  expect(await google.signIn(request)).toBe('token for n1');
  for (const message of ['activity is cancelled by the user.', '[16] Cancelled by user.']) {
    signUpWithGoogle.mockRejectedValueOnce(new Error(message));
    expect(await google.signIn(request)).toBeNull();
  }
  // Only a cancellation becomes null; this message must reach the caller as an error.
  signUpWithGoogle.mockRejectedValueOnce(new Error('No credentials available'));
  await expect(google.signIn(request)).rejects.toThrow('No credentials');
});

// This table, with its providers, is built while the file loads, before `beforeAll` runs and
// before `linked` gets the row's value.
test.each([
  ['Google without its key', {}, createGoogleSignIn({ clientId: '', trial: false })],
  [
    'Google without its native side',
    null,
    createGoogleSignIn({ clientId: 'client', trial: false }),
  ],
  [
    'Facebook without its native side',
    null,
    createFacebookLogin({
      appId: '1',
      clientToken: 'a'.repeat(32),
      displayName: 'Q',
      trial: false,
    }),
  ],
])('%s is unavailable, and signing out still works', async (_, native, provider) => {
  linked = native;
  expect(provider.obstacle()).toBe('not_in_this_build');
  await expect(provider.signIn(request)).rejects.toThrow('This build has no');
  await expect(provider.forget()).resolves.toBeUndefined();
});
