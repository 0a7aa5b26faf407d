/*
 * Renders sheets, dialogs and choice lists and checks what a user meets while they come, wait,
 * fail and go. `show` puts a tree on the screen and later changes its props, `pass` moves the fake
 * time on, and `work` holds a task open until the test settles it. The order of steps matters: a
 * second tap, a hiding or a trip to the background falls between the start of something and its
 * end. Shared mocks and `feedbackStore` outlive a single test, so they are reset before the next.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ReactNode, useState } from 'react';
import { DeviceEventEmitter, Modal, StyleSheet, Text, TextInput, View } from 'react-native';
import { AppError } from '../../core/errors/appError';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone, pass } from '../../design/testing';
import { ActionSheet } from './ActionSheet';
import { BottomSheet } from './BottomSheet';
import { ConfirmDialog } from './ConfirmDialog';
import { FeedbackModal } from './FeedbackModal';
import { HandMadeSheet } from './HandMadeSheet';
import { MultiChoiceSheet } from './MultiChoiceSheet';
import { SheetPresence } from './SheetPresence';

function App({ children }: { children?: ReactNode }) {
  return <Phone>{children}</Phone>;
}

/**
 * Renders on the first call of a test and rerenders the same root afterwards. State therefore
 * survives from one call to the next, which is what lets a test close a sheet and watch it leave.
 */
const show = async (children: ReactNode) => {
  if (screen.isDetached) render(<App>{children}</App>);
  else screen.rerender(<App>{children}</App>);
  await pass(0);
};
const inForeground = (foreground: boolean) => act(() => feedbackStore.setForeground(foreground));
// What lies beside a modal panel is hidden from a screen reader, but not from a finger.
const tap = (id: string) =>
  fireEvent.press(screen.getByTestId(id, { includeHiddenElements: true }));

/** A piece of work that ends when the test says so. */
function work() {
  // Holds one entry for each call of `start`, in order: `end(1, 'succeed')` settles the second
  // call, and an index that was never started does nothing.
  const ends: { succeed: () => void; fail: (cause?: unknown) => void }[] = [];
  const start = jest.fn(() => new Promise<void>((succeed, fail) => ends.push({ succeed, fail })));
  // The async `act` lets the code that awaits the promise run on, and its state updates land,
  // before the next expectation.
  const end = (index: number, how: 'succeed' | 'fail', cause?: unknown) =>
    act(async () => ends[index]?.[how](cause));
  return { start, end };
}

/**
 * Closes itself on cancel, as a real caller would, so a second tap meets a dialog that is already
 * on its way out.
 */
function Question({ onCancel }: { onCancel: () => void }) {
  const [open, setOpen] = useState(true);
  const cancel = () => {
    onCancel();
    setOpen(false);
  };
  return <ConfirmDialog open={open} title="Leave?" onConfirm={() => {}} onCancel={cancel} />;
}

beforeEach(() => {
  jest.useFakeTimers();
  // The store belongs to the module; a test that ended in the background would otherwise pass that
  // on to the next one.
  feedbackStore.setForeground(true);
});
afterEach(() => jest.useRealTimers());

describe('a sheet', () => {
  const onExited = jest.fn();
  const onEntered = jest.fn();
  // Wraps the modal in `SheetPresence` directly, without the finished sheet components, so that
  // `text` can change in the same render that hides it.
  const sheet = (visible: boolean, text = 'page') => (
    <SheetPresence visible={visible} onExited={onExited}>
      <FeedbackModal transparent animationType="slide" onEntered={onEntered}>
        <View>
          <TextInput accessibilityLabel="note" defaultValue={text} />
          <Text>{text}</Text>
        </View>
      </FeedbackModal>
    </SheetPresence>
  );
  beforeEach(() => jest.clearAllMocks());

  test('leaves as it was, and tells so once', async () => {
    await show(sheet(true));
    // 400 is more than the 260 and the 200 that `SHEET_MOTION` gives for entering and leaving, so
    // one such step covers either.
    await pass(400);
    expect(onEntered).toHaveBeenCalledTimes(1);
    // Text and visibility change together. `useHeldContent` goes on returning the last content
    // that was live, so "page" stays until the exit has ended.
    await show(sheet(false, 'the screen has moved on'));
    expect(screen.getByText('page')).toBeOnTheScreen();
    expect(onExited).not.toHaveBeenCalled();
    await pass(400);
    expect(screen.queryByText('page')).toBeNull();
    expect(onExited).toHaveBeenCalledTimes(1);
  });

  test('asked back on its way out, stays and keeps what was typed', async () => {
    await show(sheet(true));
    await pass(400);
    const note = screen.getByLabelText('note');
    // Hidden and shown again with no exit time between. `present` has stayed true, so the content
    // was never unmounted; the same input instance at the end proves it, since a new one would
    // have lost the typing.
    await show(sheet(false));
    await show(sheet(true));
    await pass(400);
    expect(onExited).not.toHaveBeenCalled();
    expect(screen.getByLabelText('note')).toBe(note);
  });

  test.each([
    ['before it could show', false],
    ['after it has been open', true],
  ])('closed in the background %s, is gone for good', async (_name, seen) => {
    // With `seen` false the app is already away when the sheet is asked for, so it is opened and
    // closed without having been in front.
    inForeground(seen);
    await show(sheet(true));
    await pass(400);
    inForeground(false);
    await pass(400);
    // Closing happens wholly in the background, and the exit has to be told there. Coming back
    // afterwards may neither revive the sheet nor leave the feedback store paused.
    await show(sheet(false));
    await pass(400);
    expect(screen.queryByText('page')).toBeNull();
    expect(onExited).toHaveBeenCalledTimes(1);
    inForeground(true);
    await pass(400);
    expect(screen.queryByText('page')).toBeNull();
    expect(feedbackStore.getSnapshot().paused).toBe(false);
  });

  test.each([
    ['a sheet', sheet(true)],
    [
      'a dialog',
      <ConfirmDialog key="name" open title="Name" onConfirm={() => {}} onCancel={() => {}}>
        <TextInput accessibilityLabel="note" />
      </ConfirmDialog>,
    ],
  ])('%s keeps what was typed while the app was away', async (_name, overlay) => {
    await show(overlay);
    await pass(400);
    const note = screen.getByLabelText('note');
    inForeground(false);
    await pass(400);
    inForeground(true);
    await pass(400);
    expect(screen.getByLabelText('note')).toBe(note);
  });

  test('inside another one, tells its own exit and leaves the other open', async () => {
    const tree = (inner: boolean) => (
      <BottomSheet title="outer" onClose={() => {}}>
        <BottomSheet title="inner" visible={inner} onClose={() => {}} onExited={onExited} />
      </BottomSheet>
    );
    await show(tree(true));
    // `onExited` hangs on the inner sheet alone. The outer heading, still there at the end, shows
    // that the inner exit was not taken for its own.
    await pass(400);
    await show(tree(false));
    await pass(400);
    expect(onExited).toHaveBeenCalledTimes(1);
    expect(screen.queryByRole('heading', { name: 'inner' })).toBeNull();
    expect(screen.getByRole('heading', { name: 'outer' })).toBeOnTheScreen();
  });

  const onClose = jest.fn();
  const onBack = jest.fn();
  test.each([
    [
      'with a header',
      (busy: boolean) => (
        <BottomSheet title="steps" testID="steps" {...{ busy, onClose, onBack }} />
      ),
    ],
    [
      'made by hand',
      (busy: boolean) => (
        <HandMadeSheet
          testID="steps"
          backdropTestID="steps-backdrop"
          style={{ backgroundColor: 'white' }}
          {...{ busy, close: onClose, back: onBack }}
        />
      ),
    ],
  ])('%s goes one step back, and nowhere while it is busy', async (_kind, stepped) => {
    // `requestClose` is what a `Modal` receives from the Android back button,
    // `accessibilityEscape` comes from the screen reader's escape gesture. One call of this helper
    // thus counts as two steps back.
    const goBackBothWays = () => {
      fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
      fireEvent(screen.getByTestId('steps'), 'accessibilityEscape');
    };
    await show(stepped(true));
    await pass(400);
    goBackBothWays();
    tap('steps-backdrop');
    expect([onBack, onClose].map((call) => call.mock.calls.length)).toEqual([0, 0]);
    await show(stepped(false));
    goBackBothWays();
    expect([onBack, onClose].map((call) => call.mock.calls.length)).toEqual([2, 0]);
    // The backdrop leaves the whole sheet instead of going one step back, so the counts move from
    // [2, 0] to [2, 1].
    tap('steps-backdrop');
    expect([onBack, onClose].map((call) => call.mock.calls.length)).toEqual([2, 1]);
  });
});

test.each([
  ['a sheet', 'bottom-sheet', <BottomSheet key="sheet" title="Name" onClose={() => {}} />],
  [
    'a dialog',
    'confirm-dialog',
    <ConfirmDialog key="dialog" open title="Name" onConfirm={() => {}} onCancel={() => {}} />,
  ],
])('%s keeps to the keyboard, although its window began smaller', async (_name, id, overlay) => {
  await show(overlay);
  const room = () => screen.getByTestId(`${id}-keyboard`, { includeHiddenElements: true });
  // The phone first lays the window out without the system's bars.
  for (const height of [692, 740]) {
    const layout = { x: 0, y: 0, width: 360, height };
    await act(async () => {
      fireEvent(room(), 'layout', { persist() {}, nativeEvent: { layout } });
    });
  }
  // The keyboard's top is at 440, so a window of 740 must give up 300. Reckoning from the first
  // layout would give 692 - 440 = 252 and leave 488; taking the keyboard's height of 276 would
  // leave 464.
  const endCoordinates = { screenX: 0, screenY: 440, width: 360, height: 276 };
  await act(async () => {
    DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates });
  });
  // Accepts a smaller height as well as a padding at the bottom: what counts is the room left
  // above the keyboard.
  const { height = 740, paddingBottom = 0 } = StyleSheet.flatten(room().props.style);
  expect(height - paddingBottom).toBe(440);
});

describe('a dialog', () => {
  const onCancel = jest.fn();
  beforeEach(() => jest.clearAllMocks());
  const press = (part: string) => tap(`confirm-dialog-${part}`);

  test('confirms once at a time, and shows why it failed until it is tried again', async () => {
    const { start, end } = work();
    const dialog = <ConfirmDialog open title="Delete?" onConfirm={start} onCancel={onCancel} />;
    await show(dialog);
    press('confirm');
    press('confirm');
    // The first confirmation is still open here, so neither the backdrop nor the back button may
    // cancel.
    press('backdrop');
    fireEvent(screen.getByTestId('confirm-dialog-modal'), 'requestClose');
    expect(start).toHaveBeenCalledTimes(1);
    expect(onCancel).not.toHaveBeenCalled();
    await end(0, 'fail', new AppError('network', 'no road'));
    expect(screen.getByText('no road')).toBeOnTheScreen();
    press('confirm');
    await pass(0);
    expect(screen.queryByText('no road')).toBeNull();
    await end(1, 'succeed');
    press('cancel');
    expect(onCancel).toHaveBeenCalledTimes(1);
  });

  test('forgets the failure of an earlier showing, even one that comes late', async () => {
    const { start, end } = work();
    const dialog = (open: boolean) => (
      <ConfirmDialog open={open} title="Delete?" onConfirm={start} onCancel={onCancel} />
    );
    await show(dialog(true));
    press('confirm');
    // The task outlives its showing: it starts in the first and fails only when the second is
    // open, where its message must not appear.
    await show(dialog(false));
    await pass(400);
    await show(dialog(true));
    await end(0, 'fail', new AppError('network', 'no road'));
    expect(screen.queryByText('no road')).toBeNull();
  });

  test('is answered once by a double tap beside it', async () => {
    await show(<Question onCancel={onCancel} />);
    await pass(400);
    press('backdrop');
    press('backdrop');
    expect(onCancel).toHaveBeenCalledTimes(1);
  });

  test('waits until the one before it has gone', async () => {
    const dialogs = (first: boolean) => (
      <>
        <ConfirmDialog open={first} title="first" onConfirm={() => {}} onCancel={onCancel} />
        <ConfirmDialog open title="second" onConfirm={() => {}} onCancel={onCancel} />
      </>
    );
    const titles = () =>
      ['first', 'second'].filter((name) => screen.queryByRole('heading', { name }));
    await show(dialogs(true));
    await pass(400);
    expect(titles()).toEqual(['first']);
    // Only the props have changed so far. The first dialog is still leaving, and the second has to
    // wait although it has been open from the start.
    await show(dialogs(false));
    expect(titles()).toEqual(['first']);
    await pass(400);
    expect(titles()).toEqual(['second']);
  });
});

describe('a choice', () => {
  const onClose = jest.fn();
  beforeEach(() => jest.clearAllMocks());

  test('closes its sheet only after success, and never a later showing', async () => {
    const { start, end } = work();
    const sheet = (visible: boolean) => (
      <ActionSheet
        visible={visible}
        title="post"
        actions={[{ id: 'hide', title: 'hide', onPress: start }]}
        onClose={onClose}
      />
    );
    const press = () => fireEvent.press(screen.getByRole('button', { name: 'hide' }));
    await show(sheet(true));
    press();
    press();
    await end(0, 'fail', new AppError('network', 'no road'));
    expect(screen.getByText('no road')).toBeOnTheScreen();
    expect(onClose).not.toHaveBeenCalled();
    press();
    await end(1, 'succeed');
    expect(onClose).toHaveBeenCalledTimes(1);

    // This third task is still running when the sheet is hidden and shown again. The new showing
    // must start unblocked, and the late success must not close it.
    press();
    await show(sheet(false));
    await pass(400);
    await show(sheet(true));
    expect(screen.getByRole('button', { name: 'hide' })).toBeEnabled();
    await end(2, 'succeed');
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(start).toHaveBeenCalledTimes(3);
  });

  test('of several values is limited, applied together, and forgotten when dropped', async () => {
    const onApply = jest.fn();
    const sheet = (visible: boolean, values = ['a', 'b']) => (
      <MultiChoiceSheet
        visible={visible}
        title="interests"
        values={values}
        options={['a', 'b', 'c'].map((value) => ({ value, label: value }))}
        maxSelection={2}
        onApply={onApply}
        onClose={onClose}
      />
    );
    const row = (name: string) => screen.getByRole('checkbox', { name });
    const submit = async () => {
      fireEvent.press(screen.getByTestId('multi-choice-sheet-submit'));
      await pass(0);
    };
    await show(sheet(true));
    expect(row('c')).toBeDisabled();
    // Dropping "a" frees one of the two places; without that, the row "c" would stay disabled.
    fireEvent.press(row('a'));
    fireEvent.press(row('c'));
    expect(screen.getByText('已选 2 / 2')).toBeOnTheScreen();
    // Hidden without a submit, so the draft of "b" and "c" is dropped and the next showing starts
    // from `values` again.
    await show(sheet(false));
    await pass(400);
    await show(sheet(true));
    expect(['a', 'b', 'c'].map((name) => row(name).props.accessibilityState?.checked)).toEqual([
      true,
      true,
      false,
    ]);

    fireEvent.press(row('a'));
    fireEvent.press(row('c'));
    await submit();
    expect(onApply).toHaveBeenCalledWith(['b', 'c']);
    expect(onClose).toHaveBeenCalledTimes(1);

    await show(sheet(false));
    await pass(400);
    // Three given values exceed the limit of two, so submitting shows an error and `onApply` stays
    // at its one earlier call.
    await show(sheet(true, ['a', 'b', 'c']));
    await submit();
    expect(screen.getByTestId('multi-choice-sheet-error')).toBeOnTheScreen();
    expect(onApply).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['lo', undefined, 'ສຳເລັດ'],
    ['lo', false, '完成'],
    ['zh', true, 'ສຳເລັດ'],
  ] as const)(
    'speaks the interface language (%s) unless told otherwise: %s',
    async (speaks, isLao, done) => {
      // Rendered without `show`, whose `App` has no way to hand a language on to `Phone`.
      render(
        <Phone speaks={speaks}>
          <MultiChoiceSheet
            visible
            title="interests"
            isLao={isLao}
            values={[]}
            options={[]}
            onApply={jest.fn()}
            onClose={onClose}
          />
        </Phone>,
      );
      await pass(0);
      expect(screen.getByRole('button', { name: done })).toBeOnTheScreen();
    },
  );
});
