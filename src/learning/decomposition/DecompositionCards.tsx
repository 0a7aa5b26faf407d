import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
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
      <FeedbackModal transparent animationType="slide" onRequestClose={back}>
        <View style={[styles.window, { backgroundColor: palette.scrim }]}>
          <Pressable
            aria-hidden
            tabIndex={-1}
            testID="decomposition-scrim"
            onPress={close}
            style={styles.scrim}
          />
          <View
            aria-modal
            testID="decomposition-sheet"
            onAccessibilityEscape={back}
            style={[
              styles.sheet,
              {
                height: Math.min(height * 0.84, height - insets.top),
                paddingBottom: insets.bottom,
                backgroundColor: palette.sheet,
              },
            ]}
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
          </View>
        </View>
      </FeedbackModal>
    </SheetPresence>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  scrim: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, outlineWidth: 0 },
  sheet: {
    width: '100%',
    maxWidth: 440,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    overflow: 'hidden',
  },
});
