import { render, screen } from '@testing-library/react-native';
import X from 'lucide-react-native/icons/x';
import { type ReactNode, use } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { alignTopAppBarActions, trailingActionHasSurface } from './alignActions';
import { TopAppBarEdgeContext } from './edgeContext';

interface ActionProps {
  id?: string;
  title?: string;
  variant?: string;
  style?: ViewStyle | (() => ViewStyle);
  onPress?: () => void;
  children?: ReactNode;
}

/** Shows what a control of the kit would learn from the bar. */
function Action({ id = 'last', style, children }: ActionProps) {
  const edge = use(TopAppBarEdgeContext);
  return (
    <View testID={id} style={typeof style === 'function' ? style() : style}>
      <Text>{`${id}:${edge ? edge.inset : 'none'}`}</Text>
      {children}
    </View>
  );
}

const press = () => {};

// Columns: name, actions, texts that must appear, and whether the last control has a surface. The
// default button shows that the two answers are separate: it has a title, a press and no variant,
// so it counts as a surface, yet it still receives the inset of 12.
test.each<[string, ReactNode, string[], boolean]>([
  ['one control', <Action key="a" onPress={press} />, ['last:12'], false],
  [
    'the last of several, inside containers',
    <>
      <Action id="first" onPress={press} />
      <View>
        {null}
        <Action id="second" onPress={press} />
        <Action onPress={press} />
      </View>
    </>,
    ['first:none', 'second:none', 'last:12'],
    false,
  ],
  [
    'a filled control',
    <Action key="a" onPress={press} style={{ backgroundColor: 'red' }} />,
    ['last:none'],
    true,
  ],
  [
    'an outlined variant',
    <Action key="a" onPress={press} variant="outlined" />,
    ['last:none'],
    true,
  ],
  [
    'a text variant',
    <Action key="a" onPress={press} variant="text" title="Ok" />,
    ['last:12'],
    false,
  ],
  ['a default button', <Action key="a" onPress={press} title="Ok" />, ['last:12'], true],
  ['no control', 'text', [], false],
])('%s', (_, actions, learned, surface) => {
  render(
    <View>{typeof actions === 'string' ? null : alignTopAppBarActions(actions, 'white', 12)}</View>,
  );
  // The list is empty for the row without a control, which leaves the surface check alone to
  // decide it.
  for (const text of learned) expect(screen.getByText(text)).toBeTruthy();
  expect(trailingActionHasSurface(actions, 'white')).toBe(surface);
});

test('a target reaches the edge and its line icon ends on the gutter', () => {
  // The icon takes a test id, but its types leave it out.
  const named = { testID: 'icon' };
  render(
    <View>
      {alignTopAppBarActions(
        <Pressable testID="close" onPress={press} style={() => ({ flexDirection: 'row' })}>
          <X {...named} style={{ transform: [{ scale: 2 }] }} />
        </Pressable>,
        'white',
        12,
      )}
    </View>,
  );
  expect(StyleSheet.flatten(screen.getByTestId('close').props.style)).toMatchObject({
    minWidth: 48,
    minHeight: 48,
    paddingRight: 12,
    justifyContent: 'flex-end',
  });
  // The shift comes after the icon's own scale and does not replace it. Its 5 is the blank beside
  // the X at the default size 24, with half of the stroke of 2 already taken off.
  expect(
    StyleSheet.flatten(screen.getByTestId('icon', { includeHiddenElements: true }).props.style),
  ).toMatchObject({
    transform: [{ scale: 2 }, { translateX: 5 }],
  });
});
