/*
 * Exercises the tab bar with a fake navigation object, a fake keyboard and a presentation that
 * records. Navigation and presentation write to one list of steps, so a test can check the order
 * across both and not just that a call took place. The props and the list are built together, the
 * presentation is given that same list, and the bar is rendered with the presentation in context.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Phone } from '../../design/testing';
import type { PresentationEntry } from '../gradient/surfaceCalls';
import { BottomTabBar } from './BottomTabBar';
import { PreparedPresentationContext, type PreparedTabPresentation } from './preparedContexts';

/**
 * Jest lifts jest.mock above the other statements and lets its factory refer to outer variables
 * whose names begin with mock, so the prefix here and on mockTags has to stay.
 */
const mockKeyboard = { visible: false, listeners: new Set<() => void>() };
jest.mock('../../platform/keyboard', () => {
  // Show and hide share one set: the bar hands the same callback to both, and the set keeps it
  // once.
  const listen = (listener: () => void) => {
    mockKeyboard.listeners.add(listener);
    return () => mockKeyboard.listeners.delete(listener);
  };
  return {
    isKeyboardVisible: () => mockKeyboard.visible,
    onKeyboardShow: listen,
    onKeyboardHide: listen,
  };
});
const mockTags = new Map<unknown, number>();
jest.mock('../../platform/viewTag', () => ({
  nativeViewTag: (view: unknown) => {
    // A view gets the next number, from 1 up, when it is first asked for and then keeps it, so
    // different views have different tags.
    if (!mockTags.has(view)) mockTags.set(view, mockTags.size + 1);
    return mockTags.get(view);
  },
}));

const routes = ['learn-lao', 'discover', 'chats'].map((name) => ({
  key: `${name}-key`,
  name,
  params: { of: name },
}));

function bar(focused: string, { prevented = false, broken = false } = {}) {
  const steps: string[] = [];
  const navigation = {
    emit: ({ type, target }: { type: string; target: string }) => {
      steps.push(`${type} ${target}`);
      return { defaultPrevented: prevented };
    },
    navigate: (name: string, params: unknown) => {
      // The step is noted before the throw, so a failed attempt shows in the list too.
      steps.push(`navigate ${name} ${JSON.stringify(params)}`);
      if (broken) throw new Error('no way');
    },
  };
  // Only chats has a descriptor; the other two tabs take their titles from the translations.
  const props = {
    navigation,
    descriptors: { 'chats-key': { options: { title: '私信', tabBarBadge: '120' } } },
    state: { routes, index: routes.findIndex(({ name }) => name === focused) },
  } as unknown as ComponentProps<typeof BottomTabBar>;
  return { steps, props };
}

function show(
  props: ComponentProps<typeof BottomTabBar>,
  presentation: PreparedTabPresentation | null = null,
) {
  // Both renders build the same tree, so update gives the mounted bar new props instead of
  // mounting another.
  const tree = (current: typeof props) => (
    <Phone>
      <PreparedPresentationContext value={presentation}>
        <BottomTabBar {...current} />
      </PreparedPresentationContext>
    </Phone>
  );
  const { rerender } = render(tree(props));
  return { update: (next: typeof props) => rerender(tree(next)) };
}

function recordingPresentation(steps: string[], pending = false) {
  const artworks = new Map<string, (active: boolean) => readonly PresentationEntry[]>();
  const presentation: PreparedTabPresentation = {
    registerHost: () => () => {},
    registerArtwork: (tab, artwork) => {
      artworks.set(tab, artwork);
      return () => artworks.delete(tab);
    },
    // The length that push returns is at least 1, so this notes the step and answers true.
    present: (tab) => steps.push(`present ${tab}`) > 0,
    confirm: (tab) => steps.push(`confirm ${tab}`),
    cancel: () => steps.push('cancel'),
    isPending: () => pending,
  };
  return { artworks, presentation };
}

test('each tab has a name, a state and a count to read out', () => {
  show(bar('discover').props);
  const tabs = screen.getAllByRole('tab');
  expect(tabs.map((tab) => tab.props.accessibilityLabel)).toEqual(['学老挝语', '发现', '私信']);
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('发现');
  expect(screen.getByRole('tab', { name: '私信' })).toHaveAccessibilityValue({
    text: '120 项未读或待处理',
  });
  // The string badge 120 is read out in full but drawn as 99+.
  expect(screen.getByText('99+')).toBeOnTheScreen();
});

const pressed = 'tabPress chats-key';
const navigated = 'navigate chats {"of":"chats"}';

test.each([
  ['another tab opens', 'discover', {}, [pressed, 'present chats', navigated]],
  ['the tab on screen only hears of it', 'chats', {}, [pressed]],
  [
    'unless a switch is under way',
    'chats',
    { pending: true },
    [pressed, 'present chats', navigated],
  ],
  ['a listener may refuse', 'discover', { prevented: true }, [pressed]],
])(
  'on a press, %s',
  (_case, focused, { pending = false, ...options }: Record<string, boolean>, expected) => {
    const { steps, props } = bar(focused, options);
    show(props, recordingPresentation(steps, pending).presentation);
    // Mounting has already confirmed the focused tab; splice hands over that step and empties the
    // list, so that what follows comes from the press alone.
    expect(steps.splice(0)).toEqual([`confirm ${focused}`]);
    fireEvent.press(screen.getByTestId('tab-chats'));
    expect(steps).toEqual(expected);
  },
);

test('a tab that cannot be opened is not left on screen', () => {
  const { steps, props } = bar('discover', { broken: true });
  show(props, recordingPresentation(steps).presentation);
  expect(() => fireEvent.press(screen.getByTestId('tab-chats'))).toThrow('no way');
  // The tab was presented before navigate threw, so the last step has to be the one that withdraws
  // it.
  expect(steps.at(-1)).toBe('cancel');
});

test('both pictures of a tab can be swapped without a render', () => {
  const { steps, props } = bar('discover');
  const { artworks, presentation } = recordingPresentation(steps);
  const { update } = show(props, presentation);
  // The registered function returns one entry for each of the two pictures: the first gets 1 when
  // the tab is active, the second when it is not.
  const picture = artworks.get('chats');
  const [first, second] = picture?.(true) ?? [];
  expect([first?.[1], second?.[1]]).toEqual([1, 0]);
  expect(picture?.(false)).toEqual([
    [first?.[0], 0],
    [second?.[0], 1],
  ]);
  expect(first?.[0]).not.toBe(second?.[0]);

  update(bar('chats').props);
  expect(steps.at(-1)).toBe('confirm chats');
  // The same function is still registered after the selection has moved, so whoever holds it can
  // go on using it.
  expect(artworks.get('chats')).toBe(picture);
});

test('the keyboard takes the place of the bar', () => {
  show(bar('chats').props);
  const type = (visible: boolean) =>
    act(() => {
      // The flag has to change before the listeners run, because they make the bar read it again.
      mockKeyboard.visible = visible;
      for (const listener of mockKeyboard.listeners) listener();
    });
  type(true);
  expect(screen.queryByTestId('bottom-tab-bar')).toBeNull();
  type(false);
  expect(screen.getByTestId('bottom-tab-bar')).toBeOnTheScreen();
});
