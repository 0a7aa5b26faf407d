import type { ReactNode, Ref } from 'react';
import type { CellRendererProps, LayoutChangeEvent, View } from 'react-native';

type OnLayout = (event: LayoutChangeEvent) => void;

/** What the view of a list's cell needs to tell of every move. The phone's does so by itself. */
export const useCellPlace = (
  _index: number,
  onLayout: OnLayout | undefined,
): { ref?: Ref<View>; onLayout: OnLayout | undefined } => ({ onLayout });

/** For a list whose rows change places. */
export const MOVING_CELLS: {
  CellRendererComponent?: (cell: CellRendererProps<unknown>) => ReactNode;
} = {};
