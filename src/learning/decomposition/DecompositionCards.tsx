import { type ReactNode, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import type { DecompositionNode } from './decompositionTree';
import { LevelCard } from './LevelCard';
import { useLevels } from './useLevels';

interface DecompositionCardsProps {
  readonly tree: DecompositionNode | undefined;
  readonly language: LanguageCode;
  /** The sheet has slid out. */
  readonly onClose: () => void;
  /** The tree's links have run out. */
  readonly onRefresh: () => void;
  /** What is shown while there is no tree. */
  readonly renderFeedback: (close: () => void) => ReactNode;
}

export function DecompositionCards({
  tree,
  language,
  onClose,
  onRefresh,
  renderFeedback,
}: DecompositionCardsProps) {
  const palette = useTheme().colors.semantic.decomposition;
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const levels = useLevels(tree, onRefresh);
  const [closed, setClosed] = useState(false);
  const { stack } = levels;

  function close(): void {
    levels.release();
    setClosed(true);
  }
  const back = () => (stack.length > 1 ? levels.cutTo(stack.length - 2) : close());

  return (
    <SheetPresence visible={!closed} onExited={onClose}>
      <HandMadeSheet
        close={close}
        back={back}
        scrim={palette.scrim}
        testID="decomposition-sheet"
        style={{
          height: Math.min(height * 0.84, height - insets.top),
          maxWidth: 440,
          paddingBottom: insets.bottom,
          backgroundColor: palette.sheet,
        }}
      >
        {stack.length === 0 && renderFeedback(close)}
        {stack.map((level, depth) => (
          <LevelCard
            key={level.key}
            level={level}
            depth={depth}
            language={language}
            levels={levels}
            onClose={close}
          />
        ))}
      </HandMadeSheet>
    </SheetPresence>
  );
}
