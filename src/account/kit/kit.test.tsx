import {
  createNavigationContainerRef,
  NavigationContainer,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone, pass } from '../../design/testing';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { FeedbackAlertHost } from '../../ui/confirm/FeedbackAlertHost';
import { AccountEditGuard, type AccountEditState, useAccountEditState } from './EditGuard';
import { useVerificationCooldown } from './useVerificationCooldown';

jest.useFakeTimers();

let setEditState: (state: AccountEditState) => void = () => {};
const Fields = () => {
  setEditState = useAccountEditState();
  return <Text>form</Text>;
};
const Form = () => (
  <AccountEditGuard dispatch={useNavigation().dispatch}>
    <Fields />
  </AccountEditGuard>
);

describe('the guard of a form', () => {
  const Stack = createNativeStackNavigator<{
    Home: undefined;
    Form: undefined;
    Chat: { with: string };
  }>();
  const container = createNavigationContainerRef<{
    Home: undefined;
    Form: undefined;
    Chat: { with: string };
  }>();
  const session = { generation: 1, listeners: new Set<() => void>() };
  const auth = {
    service: {
      getGeneration: () => session.generation,
      subscribe: (listener: () => void) => {
        session.listeners.add(listener);
        return () => session.listeners.delete(listener);
      },
    },
  } as unknown as AuthValue;
  const signOut = () => {
    session.generation += 1;
    for (const listener of session.listeners) listener();
  };

  /** A form that stands as told, after the person has tried to leave it. */
  async function leaveForm(state: AccountEditState, meanwhile = () => {}) {
    feedbackStore.setForeground(true);
    render(
      <Phone>
        <AuthContext value={auth}>
          <NavigationContainer
            ref={container}
            initialState={{ routes: [{ name: 'Home' }, { name: 'Form' }] }}
          >
            <Stack.Navigator>
              <Stack.Screen name="Home">{() => <Text>home</Text>}</Stack.Screen>
              <Stack.Screen name="Form" component={Form} />
              <Stack.Screen name="Chat">{() => <Text>chat</Text>}</Stack.Screen>
            </Stack.Navigator>
          </NavigationContainer>
          <FeedbackAlertHost />
        </AuthContext>
      </Phone>,
    );
    act(() => feedbackStore.setRoute(container.getCurrentRoute()?.key ?? ''));
    // The screen beneath gives up a sign-in of its own after this one has opened.
    await act(async () => signOut());
    await act(async () => setEditState(state));
    await act(async () => meanwhile());
    await act(async () => container.goBack());
    await pass(500);
  }
  const press = async (title: string) => {
    fireEvent.press(screen.getByText(title));
    await pass(500);
  };
  const route = () => container.getCurrentRoute()?.name;
  const question = () => screen.queryByText('放弃未保存的修改？');

  test('asks before input is lost, and then completes the very same leave', async () => {
    await leaveForm({ dirty: true, busy: false });
    expect(route()).toBe('Form');
    await press('继续编辑');
    expect([route(), question()]).toEqual(['Form', null]);
    await act(async () => container.navigate('Home', undefined, { pop: true }));
    await pass(500);
    await press('放弃修改');
    expect(route()).toBe('Home');
  });

  test('a message that is opened over the question takes it away, and not the input', async () => {
    await leaveForm({ dirty: true, busy: false });
    expect(question()).not.toBeNull();
    // On its way to the conversation the message tries to close the form, too.
    await act(async () => {
      container.goBack();
      container.navigate('Home');
    });
    await act(async () => container.goBack());
    await pass(500);
    expect([route(), question()]).toEqual(['Form', null]);
  });

  test('under another screen it goes only when its writer says so', async () => {
    await leaveForm({ dirty: true, busy: false }, () => container.navigate('Chat', { with: 'a' }));
    await act(async () => {
      container.navigate('Chat', { with: 'a' });
    });
    const toHome = () => container.dispatch(StackActions.popTo('Home'));
    await act(async () => {
      toHome();
      container.navigate('Chat', { with: 'b' });
    });
    expect([container.getCurrentRoute()?.params, question()]).toEqual([{ with: 'b' }, null]);
    await act(async () => toHome());
    await press('放弃修改');
    expect(route()).toBe('Home');
  });

  test.each([
    ['that sends', { dirty: true, busy: true }, () => {}, 'Form'],
    ['without input', { dirty: false, busy: false }, () => {}, 'Home'],
    ['of a session that has ended', { dirty: true, busy: true }, signOut, 'Home'],
  ] as const)('a form %s gets no question', async (_, state, meanwhile, end) => {
    await leaveForm(state, meanwhile);
    expect([route(), question()]).toEqual([end, null]);
  });
});

test('every target waits for its own code', () => {
  const { result, rerender } = renderHook(useVerificationCooldown, { initialProps: 'a' });
  act(() => result.current.start(0));
  expect(result.current.remaining).toBe(0);
  act(() => result.current.start(59.2));
  expect(result.current.remaining).toBe(60);
  act(() => jest.advanceTimersByTime(10_000));
  expect(result.current.remaining).toBe(50);
  rerender('b');
  expect(result.current.remaining).toBe(0);
  act(() => jest.advanceTimersByTime(60_000));
  rerender('a');
  expect([result.current.remaining, jest.getTimerCount()]).toEqual([0, 0]);
});
