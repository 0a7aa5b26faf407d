import type { ReactNode } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';

interface FilterDrawerProps {
  /** What is filtered, as the test ids begin. */
  readonly name: 'partner' | 'date';
  readonly color: string;
  readonly backdropLabel: string;
  /** Nothing dismisses the drawer meanwhile. */
  readonly locked: boolean;
  readonly close: () => void;
  /** The system's back, which may leave an inner page only. */
  readonly back: () => void;
  readonly children: ReactNode;
}

/** The tall frame of the filters for partners and for dates. It is open while it is mounted. */
export function FilterDrawer({ name, color, locked, children, ...sheet }: FilterDrawerProps) {
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  return (
    <HandMadeSheet
      {...sheet}
      busy={locked}
      bottomInsetExtraPadding={0}
      backdropTestID={`${name}-filter-backdrop`}
      testID={`${name}-filter-sheet`}
      style={{
        height: height * (height < 600 ? 0.96 : 0.88),
        maxWidth: 448,
        // It gives way to the keyboard, but not into the status bar.
        marginTop: top + 8,
        backgroundColor: color,
      }}
    >
      {children}
    </HandMadeSheet>
  );
}
