import {
  KeyboardAvoidingView,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { FeedbackModal, type FeedbackModalProps } from './FeedbackModal';
import { bottomDrawerShape } from './sheetMotion';

interface HandMadeSheetProps
  extends Pick<
    FeedbackModalProps,
    'visible' | 'inline' | 'bottomInsetExtraPadding' | 'onEntered' | 'children'
  > {
  readonly close: () => void;
  /** Where the system's back does something else than close. */
  readonly back?: (() => void) | undefined;
  /** Nothing dismisses the sheet meanwhile. */
  readonly busy?: boolean | undefined;
  /** The theme's unless given. */
  readonly scrim?: string | undefined;
  /** Without one, a screen reader passes the backdrop by. */
  readonly backdropLabel?: string | undefined;
  readonly backdropTestID?: string | undefined;
  readonly testID?: string | undefined;
  /** Of the panel, with its background. */
  readonly style: StyleProp<ViewStyle>;
}

/** The frame of a bottom sheet that draws its own header. */
export function HandMadeSheet({
  close,
  back = close,
  busy = false,
  scrim,
  backdropLabel,
  backdropTestID,
  testID,
  style,
  children,
  ...modal
}: HandMadeSheetProps) {
  function stepBack(): void {
    if (!busy) back();
  }
  return (
    <FeedbackModal {...modal} transparent animationType="slide" onRequestClose={stepBack}>
      <KeyboardAvoidingView behavior="padding" style={[styles.overlay, { backgroundColor: scrim }]}>
        <Pressable
          role="button"
          aria-label={backdropLabel}
          aria-hidden={!backdropLabel}
          tabIndex={backdropLabel ? undefined : -1}
          testID={backdropTestID}
          disabled={busy}
          onPress={() => close()}
          style={[StyleSheet.absoluteFill, NO_FOCUS_RING]}
        />
        <View
          aria-modal
          testID={testID}
          onAccessibilityEscape={stepBack}
          style={[styles.panel, style]}
        >
          {children}
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  overlay: { flex: 1, justifyContent: 'flex-end' },
  panel: {
    width: '100%',
    alignSelf: 'center',
    flexShrink: 1,
    overflow: 'hidden',
    ...bottomDrawerShape,
  },
});
