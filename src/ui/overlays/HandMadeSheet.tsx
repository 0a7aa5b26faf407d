import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { FeedbackModal } from './FeedbackModal';
import { bottomDrawerShape } from './sheetMotion';

interface HandMadeSheetProps {
  readonly close: () => void;
  /** Where the system's back does something else than close. */
  readonly back?: (() => void) | undefined;
  /** Nothing dismisses the sheet meanwhile. */
  readonly busy?: boolean | undefined;
  readonly inline?: boolean | undefined;
  readonly scrim: string;
  readonly backdropLabel: string;
  readonly testID?: string | undefined;
  /** Of the panel, with its background. */
  readonly style: StyleProp<ViewStyle>;
  readonly children?: ReactNode;
}

/** The frame of a bottom sheet that draws its own header. It is open while it is mounted. */
export function HandMadeSheet({
  close,
  back,
  busy = false,
  inline,
  scrim,
  ...panel
}: HandMadeSheetProps) {
  function dismiss(): void {
    if (!busy) close();
  }
  return (
    <FeedbackModal
      transparent
      animationType="slide"
      inline={inline}
      onRequestClose={back ?? dismiss}
    >
      <KeyboardAvoidingView behavior="padding" style={[styles.overlay, { backgroundColor: scrim }]}>
        <Pressable
          role="button"
          aria-label={panel.backdropLabel}
          disabled={busy}
          onPress={dismiss}
          style={[StyleSheet.absoluteFill, styles.backdrop]}
        />
        <View
          aria-modal
          testID={panel.testID}
          onAccessibilityEscape={dismiss}
          style={[styles.panel, panel.style]}
        >
          {panel.children}
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  overlay: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { outlineWidth: 0 },
  panel: {
    width: '100%',
    alignSelf: 'center',
    flexShrink: 1,
    overflow: 'hidden',
    ...bottomDrawerShape,
  },
});
