import { hashKey } from '@tanstack/react-query';
import { useEffect, useLayoutEffect, useState } from 'react';
import {
  type CellRendererProps,
  type FlatList,
  type FlatListProps,
  type LayoutChangeEvent,
  View,
} from 'react-native';
import { useCellPlace } from '../../platform/listCell';
import { startupCache } from '../startupCacheInstance';
import { ListAnchor } from './ListAnchor';

interface Row {
  readonly id: string;
}

type ListSettings<Item> = Required<
  Pick<
    FlatListProps<Item>,
    | 'CellRendererComponent'
    | 'maintainVisibleContentPosition'
    | 'onScroll'
    | 'onScrollBeginDrag'
    | 'onScrollToIndexFailed'
    | 'onViewableItemsChanged'
    | 'viewabilityConfig'
  >
> & { readonly ref: (list: FlatList<Item> | null) => void };

interface AnchorCellProps extends CellRendererProps<Row> {
  readonly anchor: ListAnchor;
}

/** The list's own cell, which also tells where its row begins. */
export function AnchorCell({
  anchor,
  item: { id },
  index,
  cellKey,
  onLayout,
  ...cell
}: AnchorCellProps) {
  useEffect(() => () => anchor.rowGone(id), [anchor, id]);
  function layOut(event: LayoutChangeEvent): void {
    anchor.rowLaidOut(id, event.nativeEvent.layout.y);
    onLayout?.(event);
  }
  return <View {...cell} {...useCellPlace(index, layOut)} />;
}

/**
 * Made once per list: the list refuses another handler for its viewable rows, and another cell
 * component would mount every row anew.
 */
function listSettings<Item extends Row>(anchor: ListAnchor): ListSettings<Item> {
  const renderCell = (cell: CellRendererProps<Item>) => <AnchorCell {...cell} anchor={anchor} />;
  return {
    ref: (list) => {
      anchor.list = list;
    },
    CellRendererComponent: renderCell,
    maintainVisibleContentPosition: { minIndexForVisible: 0 },
    viewabilityConfig: { itemVisiblePercentThreshold: 1 },
    onViewableItemsChanged: ({ viewableItems }) =>
      anchor.visibleChanged(viewableItems[0]?.item.id ?? null),
    onScroll: ({ nativeEvent }) => anchor.scrolled(nativeEvent.contentOffset.y),
    onScrollBeginDrag: () => anchor.dragged(),
    onScrollToIndexFailed: ({ index, averageItemLength }) =>
      anchor.scrollFailed(index, averageItemLength),
  };
}

/**
 * Lets a list of paged query data keep its place across a cold start. Gives the settings to spread
 * over the list; `enabled` allows saving the place, either flag allows returning to it.
 */
export function useListAnchor<Item extends Row>(
  key: readonly unknown[],
  items: readonly Item[],
  enabled: boolean,
  restoreWhileDisabled = false,
): ListSettings<Item> {
  const [anchor] = useState(() => new ListAnchor(startupCache));
  const [settings] = useState(() => listSettings<Item>(anchor));
  const hash = hashKey(key);
  const canRestore = enabled || restoreWhileDisabled;

  useLayoutEffect(() => {
    anchor.inputs = { key, items, canSave: enabled, canRestore };
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another key is another list.
  useEffect(() => {
    anchor.reset();
    return () => anchor.cancelRetry();
  }, [anchor, hash]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these changes may allow it.
  useEffect(() => anchor.restore(), [anchor, hash, items, canRestore]);

  return settings;
}
