import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';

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
export function FilterDrawer({
  name,
  color,
  backdropLabel,
  locked,
  close,
  back,
  children,
}: FilterDrawerProps) {
  const { modalScrim } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();

  function stepBack(): void {
    if (!locked) back();
  }

  return (
    <FeedbackModal
      transparent
      animationType="slide"
      bottomInsetExtraPadding={0}
      onRequestClose={stepBack}
    >
      <KeyboardAvoidingView
        behavior="padding"
        style={[styles.scrim, { backgroundColor: modalScrim }]}
      >
        <Pressable
          testID={`${name}-filter-backdrop`}
          role="button"
          aria-label={backdropLabel}
          disabled={locked}
          onPress={() => close()}
          style={[styles.backdrop, { minHeight: top + 8 }]}
        />
        <View
          testID={`${name}-filter-sheet`}
          aria-modal
          onAccessibilityEscape={stepBack}
          style={[
            styles.sheet,
            { backgroundColor: color, height: height * (height < 600 ? 0.96 : 0.88) },
          ]}
        >
          {children}
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1 },
  backdrop: { flex: 1, outlineWidth: 0 },
  // It gives way to the status bar and to the keyboard.
  sheet: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 448,
    alignSelf: 'center',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    overflow: 'hidden',
  },
});
