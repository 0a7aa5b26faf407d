import { fireEvent, render, screen } from '@testing-library/react-native';
import { FlatList, Text } from 'react-native';
import { startupCache } from '../startupCacheInstance';
import { useListAnchor } from './useListAnchor';

jest.mock('../startupCacheInstance', () => ({
  startupCache: { anchor: () => null, setAnchor: jest.fn() },
}));

const posts = ['a', 'b', 'c'].map((id) => ({ id }));

function Feed({ account }: { account: string }) {
  const anchor = useListAnchor(['social', account, 'feed'], posts, true);
  return (
    <FlatList
      {...anchor}
      testID="feed"
      data={posts}
      renderItem={({ item }) => <Text>{item.id}</Text>}
    />
  );
}

test('a drawn list saves its first row, and keeps its rows mounted when it is drawn again', () => {
  const view = render(<Feed account="A" />);
  const row = screen.getByText('b');
  view.rerender(<Feed account="A" />);
  expect(screen.getByText('b')).toBe(row);

  const list = screen.getByTestId('feed');
  const rows = [0, 1, 2].map((index) => ({ y: 100 * index, height: 100, width: 360, x: 0 }));
  fireEvent(list, 'layout', { nativeEvent: { layout: { height: 150, width: 360, x: 0, y: 0 } } });
  for (const [index, layout] of rows.entries()) {
    const cell = screen.getByText(posts[index]!.id).parent!.parent!;
    fireEvent(cell, 'layout', { nativeEvent: { layout } });
  }
  fireEvent.scroll(list, {
    nativeEvent: {
      contentOffset: { x: 0, y: 130 },
      contentSize: { height: 300, width: 360 },
      layoutMeasurement: { height: 150, width: 360 },
    },
  });
  expect(startupCache.setAnchor).toHaveBeenLastCalledWith(['social', 'A', 'feed'], 'b', 30);
});
