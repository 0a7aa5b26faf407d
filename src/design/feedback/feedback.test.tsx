/*
 * Tests the feedback system through its public parts: messages with actions, messages tied to a
 * screen's visit, modal confirmations, placement above a footer, and tasks with their waiting
 * signs. The tests drive one shared store by changing its route and foreground state, and read the
 * result from the rendered tree or from the store's snapshot. Fake timers make the waiting times
 * exact.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Phone } from '../testing';
import { FeedbackFooter } from './FeedbackFooter';
import { FeedbackRouteContext } from './feedbackContexts';
import { feedbackStore } from './feedbackStore';
import { ToastHost, toast } from './ToastHost';
import type { ToastApi } from './toast';
import { useFeedback, useFeedbackAtPress } from './useFeedback';
import { useSnackbarContentInset } from './useFeedbackInsets';
import { useModalFeedback } from './useModalFeedback';
import { useOperationFeedback } from './useOperationFeedback';

/**
 * The mock that host views use for native methods, fetched so that a test can decide what
 * measureInWindow answers.
 */
const nativeView: { measureInWindow: jest.Mock } = jest.requireActual(
  '@react-native/jest-preset/jest/MockNativeMethods',
).default;

/**
 * Phone is set to Lao, which is why the close button is looked up by its Lao name.
 */
function App({ children }: { children?: ReactNode }) {
  return (
    <Phone speaks="lo">
      {children}
      <ToastHost />
    </Phone>
  );
}

/**
 * Places its children on a named route. Whether that route is in front is decided apart from this,
 * by feedbackStore.setRoute.
 */
const Route = ({ name, children }: { name: string; children: ReactNode }) => (
  <FeedbackRouteContext.Provider value={{ key: name, name }}>
    {children}
  </FeedbackRouteContext.Provider>
);

/**
 * Hands out what the hook returned on each render, so a test can keep the speaker of an earlier
 * visit and compare it with the newest.
 */
function Speaker({ onRender }: { onRender: (feedback: ToastApi) => void }) {
  onRender(useFeedback());
  return null;
}

function Confirmation({ name, open = true }: { name: string; open?: boolean }) {
  const mayShow = useModalFeedback(open, true);
  return open && mayShow ? <Text>{name}</Text> : null;
}

const Room = () => <Text>{`room ${useSnackbarContentInset()}`}</Text>;

const at = (name: string) => act(() => feedbackStore.setRoute(name));

// The store is shared by the whole module and outlives a test, so the route is put back and old
// messages are removed before each one.
beforeEach(() => {
  jest.useFakeTimers();
  feedbackStore.setRoute('home');
  feedbackStore.clear();
});
afterEach(() => jest.useRealTimers());

test('an action runs once, may fail, and takes its message away when it succeeds', async () => {
  // One entry is added each time the action starts, so the length tells how often it ran, and a
  // test settles each run by hand.
  const attempts: { resolve: () => void; reject: () => void }[] = [];
  const onPress = () => new Promise<void>((resolve, reject) => attempts.push({ resolve, reject }));
  render(<App />);
  await act(async () => {
    toast.info('ລຶບແລ້ວ', { persistent: true, action: { label: 'ກັບຄືນ', onPress } });
  });
  const undo = () => screen.getByRole('button', { name: 'ກັບຄືນ' });
  const close = () => screen.getByRole('button', { name: 'ປິດແຈ້ງເຕືອນ' });

  // Three presses come before the first run has settled. The second undo and the close must both
  // do nothing, which leaves one attempt.
  fireEvent.press(undo());
  fireEvent.press(undo());
  fireEvent.press(close());
  expect(attempts).toHaveLength(1);
  expect(undo()).toBeBusy();
  expect(close()).toBeDisabled();

  // A failure keeps the message and frees its button, so the action can be tried again. Only the
  // second attempt, which succeeds, removes the message.
  await act(async () => attempts[0]?.reject());
  expect(undo()).toBeEnabled();
  fireEvent.press(undo());
  await act(async () => attempts[1]?.resolve());
  expect(screen.queryByText('ລຶບແລ້ວ')).toBeNull();
});

test('a screen speaks only while it is the one in front', () => {
  let feedback: ToastApi | undefined;
  const keep = (current: ToastApi) => {
    feedback = current;
  };
  render(
    <App>
      <Route name="chat">
        <Speaker onRender={keep} />
      </Route>
    </App>,
  );
  // Tells whether the message reached the screen, so a silent speaker shows up as false and not as
  // an error.
  const say = (speaker: ToastApi | undefined, message: string) => {
    act(() => {
      speaker?.error(message);
    });
    return screen.queryByText(message) !== null;
  };

  // The store's front route is still home, while the speaker sits on chat.
  expect(say(feedback, 'not opened yet')).toBe(false);
  at('chat');
  const firstVisit = feedback;
  expect(say(firstVisit, 'open')).toBe(true);
  at('home');
  expect(screen.queryByText('open')).toBeNull();
  expect(say(feedback, 'left')).toBe(false);
  at('chat');
  // The route is chat again, yet the kept speaker stays silent: it belongs to one visit, not to a
  // route name.
  expect(say(firstVisit, 'from the visit before')).toBe(false);
  expect(say(feedback, 'back again')).toBe(true);
  const lastVisit = feedback;
  // Rendering without the route unmounts the speaker while chat is still in front, so being in
  // front alone isn't enough.
  screen.rerender(<App />);
  expect(say(lastVisit, 'closed')).toBe(false);
});

// Here the hook gives a function, and calling it takes the speaker for the visit at that moment.
// The component therefore needn't render again when the route changes.
test('messages taken at a press belong to that visit, and a return draws nothing again', () => {
  const drawn = jest.fn(useFeedbackAtPress);
  const wrapper = ({ children }: { children: ReactNode }) => <Route name="chat">{children}</Route>;
  const { result, unmount } = renderHook(drawn, { wrapper });
  const say = (speaker: ToastApi, message: string) => {
    speaker.error(message);
    return feedbackStore.getSnapshot().active?.message === message;
  };

  expect(say(result.current(), 'not opened yet')).toBe(false);
  at('chat');
  const firstVisit = result.current();
  expect(say(firstVisit, 'open')).toBe(true);
  at('home');
  at('chat');
  expect(say(firstVisit, 'from the visit before')).toBe(false);
  expect(say(result.current(), 'back again')).toBe(true);
  // Three route changes have passed since the first render, and none caused another.
  expect(drawn).toHaveBeenCalledTimes(1);
  feedbackStore.clear();
  unmount();
  // The function kept from before the unmount can still be called, but what it gives no longer
  // speaks.
  expect(say(result.current(), 'closed')).toBe(false);
});

test('one confirmation at a time, on its own screen, in the foreground', () => {
  const tree = (open: boolean) => (
    <App>
      <Route name="home">
        <Confirmation name="first" open={open} />
        <Confirmation name="second" />
      </Route>
      <Route name="chat">
        <Confirmation name="elsewhere" />
      </Route>
    </App>
  );
  // Lists what is on screen in a fixed order, so each expectation also proves that the other names
  // are absent.
  const visible = () =>
    ['first', 'second', 'elsewhere', 'toast'].filter((name) => screen.queryByText(name));

  render(tree(true));
  act(() => {
    toast.error('toast', { persistent: true });
  });
  // Both the second confirmation and the toast wait behind the first, even though the toast is
  // persistent.
  expect(visible()).toEqual(['first']);
  act(() => feedbackStore.setForeground(false));
  expect(visible()).toEqual([]);
  act(() => feedbackStore.setForeground(true));
  screen.rerender(tree(false));
  // Closing the first passes the turn to the second on the same route, and the toast goes on
  // waiting.
  expect(visible()).toEqual(['second']);
  at('chat');
  expect(visible()).toEqual(['elsewhere']);
});

test('messages float above the footer of the screen in front, and pages make room', () => {
  // The preset's window is 1334 high.
  nativeView.measureInWindow.mockImplementation((answer) => answer(0, 1262, 750, 72));
  render(
    <App>
      <Route name="home">
        <FeedbackFooter />
        <Room />
      </Route>
    </App>,
  );
  const bottom = () => StyleSheet.flatten(screen.getByTestId('toast-host').props.style).bottom;

  act(() => {
    toast.info('a');
  });
  // The footer's top is at 1262 in a window of 1334, so it covers 72 at the bottom, and the
  // message floats 8 above it.
  expect(bottom()).toBe(72 + 8);
  screen.getByText('room 56');
  at('chat');
  // Room belongs to the home route, so it no longer reserves space once chat is in front.
  screen.getByText('room 0');
  act(() => {
    toast.info('a');
  });
  // Chat has no footer, so the bottom is 40 here and the 72 measured on home has no effect.
  expect(bottom()).toBe(24 + 16);
});

// Follows one task from start to end, then checks the two other ways a run can go: refused while
// loading, and rejected by the task.
test('a task runs once at a time, and a long wait says so', async () => {
  const { result, rerender } = renderHook((loading: boolean) => useOperationFeedback(loading), {
    initialProps: false,
  });
  // Replaced by a working function once the task starts, so it must be called through the variable
  // and not copied earlier.
  let finish = () => {};
  const task = jest.fn(() => new Promise<string>((resolve) => (finish = () => resolve('done'))));
  // Taken once and used after later renders too, so run has to go by the current loading value and
  // not by that of its first render.
  const { run } = result.current;
  let answers: Promise<unknown[]> | undefined;
  act(() => {
    answers = Promise.all([run(task), run(task)]);
  });

  const seen: string[] = [];
  // The steps add up to 399, 400, 7999 and 8000 ms. Each pair lies just before and at a limit: the
  // spinner appears at 400 and the slow sign at 8000.
  for (const ms of [399, 1, 7599, 1]) {
    act(() => jest.advanceTimersByTime(ms));
    const { busy, showIndicator, slow } = result.current;
    seen.push([busy && 'busy', showIndicator && 'spinner', slow && 'slow'].filter(Boolean).join());
  }
  expect(seen).toEqual(['busy', 'busy,spinner', 'busy,spinner', 'busy,spinner,slow']);

  await act(async () => finish());
  // The second call was turned away while the first was running, and resolves to undefined instead
  // of waiting or failing.
  expect(await answers).toEqual(['done', undefined]);
  expect(result.current).toMatchObject({ busy: false, showIndicator: false, slow: false });

  // Loading from outside blocks a run as well, so the task's count stays at 1.
  rerender(true);
  await run(task);
  expect(task).toHaveBeenCalledTimes(1);

  // The error reaches the caller of run, and busy is released all the same.
  rerender(false);
  await act(async () => {
    await expect(run(() => Promise.reject(new Error('no')))).rejects.toThrow('no');
  });
  expect(result.current.busy).toBe(false);
});
