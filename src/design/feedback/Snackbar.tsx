/*
 * Draws a message card with an optional action and an optional close button, and holds no state of
 * its own: the caller decides what is shown, how high it may grow and when it is busy. The layout
 * rule in stacksAction puts the action beside the message or below it. A message too long for the
 * given height scrolls inside the card, so the buttons can stay within reach.
 */
import X from 'lucide-react-native/icons/x';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../theme/ThemeProvider';
import { DISABLED_STATE, SHAPE, SPACING, TOUCH_TARGET } from '../tokens';
import { AppText } from '../typography/AppText';
import { useFontScale } from '../typography/useFontScale';
import { feedbackCopy } from './feedbackCopy';
import {
  SNACKBAR_MAX_WIDTH,
  SNACKBAR_MIN_HEIGHT,
  SNACKBAR_PADDING,
  stacksAction,
} from './snackbarLayout';

/**
 * Counted twice against maxHeight, once for the top and once for the bottom: a limit of 200 leaves
 * 188 for the message and action. The card's style must use this same constant, or the inner limit
 * would no longer match the space.
 */
const PADDING_VERTICAL = 6;

type SnackbarProps = {
  message: string;
  /** The action button needs both, a label and something to do. */
  actionLabel?: string | undefined;
  onAction?: (() => void) | undefined;
  /**
   * Without this handler no close button is drawn.
   */
  onClose?: (() => void) | undefined;
  /** The action is running: both buttons rest. */
  busy?: boolean | undefined;
  /**
   * Affects only the colour of the action's label: 'dating' gives it the colour of the message
   * text, and the default the theme's inversePrimary.
   */
  context?: 'default' | 'dating' | undefined;
  /**
   * The limit for the whole card, vertical padding included. When it is undefined the card grows
   * with its message.
   */
  maxHeight?: number | undefined;
  testID?: string | undefined;
  messageTestID?: string | undefined;
};

export function Snackbar({
  message,
  actionLabel,
  onAction,
  onClose,
  busy = false,
  context = 'default',
  maxHeight,
  testID,
  messageTestID,
}: SnackbarProps) {
  const { colors } = useTheme();
  const { lang } = useI18n();
  const { width } = useWindowDimensions();
  const fontScale = useFontScale();
  const { inverseSurface, onInverse } = colors.semantic.ui;
  // Depends on window width, font scale and the label, so the action may move below the message
  // when a person enlarges the text.
  const stacked = stacksAction(width, fontScale, actionLabel);
  // The scroll area needs a limit of its own: the card's would only cut a long message off.
  const innerLimit =
    maxHeight === undefined ? null : { maxHeight: maxHeight - 2 * PADDING_VERTICAL };

  // The close button lies outside the body, so it keeps its place at the side whether or not the
  // action is stacked. Taps are handled inside the scroll area even with the keyboard open, and
  // the message is a polite live region, so a screen reader announces it without cutting off other
  // speech.
  return (
    <View testID={testID} style={[styles.card, { backgroundColor: inverseSurface, maxHeight }]}>
      <View style={[styles.body, stacked ? styles.stackedBody : styles.rowBody, innerLimit]}>
        <ScrollView
          testID="feedback-message-scroll"
          style={[stacked ? styles.stackedScroll : styles.rowScroll, innerLimit]}
          contentContainerStyle={styles.message}
          keyboardShouldPersistTaps="handled"
        >
          <AppText
            testID={messageTestID}
            m3Role="bodyMedium"
            style={{ color: onInverse }}
            accessibilityLiveRegion="polite"
          >
            {message}
          </AppText>
        </ScrollView>
        {actionLabel && onAction ? (
          <Pressable
            testID="feedback-action"
            role="button"
            aria-label={actionLabel}
            aria-busy={busy}
            aria-disabled={busy}
            disabled={busy}
            onPress={onAction}
            style={({ pressed }) => [
              styles.button,
              styles.action,
              pressed && { backgroundColor: onInverse },
              busy && styles.resting,
            ]}
          >
            {({ pressed }) => {
              // Pressing swaps the colours: the button's background becomes onInverse, so the
              // label must take the card's colour to stay readable.
              const color = context === 'dating' ? onInverse : colors.inversePrimary;
              return (
                <AppText m3Role="labelLarge" style={{ color: pressed ? inverseSurface : color }}>
                  {actionLabel}
                </AppText>
              );
            }}
          </Pressable>
        ) : null}
      </View>
      {onClose ? (
        <Pressable
          testID="feedback-close"
          role="button"
          aria-label={feedbackCopy[lang].close}
          aria-disabled={busy}
          disabled={busy}
          onPress={onClose}
          style={[styles.button, busy && styles.resting]}
        >
          <View aria-hidden>
            <X size={20} color={onInverse} />
          </View>
        </Pressable>
      ) : null}
    </View>
  );
}

/**
 * In a row the message takes the width that the action leaves. Stacked, it takes only the height
 * it needs and shrinks when space is short, so a long message scrolls and the action stays
 * visible. The zero minWidth lets the text become narrower than its content. Both buttons keep the
 * minimum touch size.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: SNACKBAR_MAX_WIDTH,
    minHeight: SNACKBAR_MIN_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SNACKBAR_PADDING,
    paddingVertical: PADDING_VERTICAL,
    borderRadius: SHAPE.md,
    elevation: 3,
  },
  body: { flex: 1, minWidth: 0, gap: SPACING.sm },
  rowBody: { flexDirection: 'row', alignItems: 'center' },
  stackedBody: { alignItems: 'stretch' },
  rowScroll: { flex: 1, minWidth: 0 },
  stackedScroll: { flexGrow: 0, flexShrink: 1, minWidth: 0 },
  message: { paddingVertical: SPACING.sm },
  button: {
    minWidth: TOUCH_TARGET.minimum,
    minHeight: TOUCH_TARGET.minimum,
    alignItems: 'center',
    justifyContent: 'center',
  },
  action: {
    maxWidth: '100%',
    flexShrink: 1,
    alignSelf: 'flex-end',
    padding: SPACING.sm,
    borderRadius: SHAPE.sm,
  },
  resting: { opacity: DISABLED_STATE.contentOpacity },
});
