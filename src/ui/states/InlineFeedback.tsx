/*
 * Draws a toned status line with an optional action button, and a banner that can fold that line
 * under a title. A press goes through `run`, which rests the button until the action settles and
 * stores whatever it threw beside the message of that moment. While the stored message equals the
 * current one, the line speaks the error's text in place of the message. The banner owns nothing
 * but its folded state and passes the rest on to the line.
 */
import { useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { toUserMessage } from '../../core/errors/messages';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { resolveTypographyStyle } from '../../design/typography/typeScale';
import { useKitText } from '../../design/typography/useKitText';
import { AppPressable } from '../pressable/AppPressable';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../symbols/symbolData';
import { useFirstLineInset } from './useFirstLineInset';

export interface InlineAction {
  readonly label: string;
  /** May return a promise, and may fail. */
  readonly onPress: () => unknown;
}

type InlineTone = 'error' | 'success' | 'info' | 'warn';

interface InlineFeedbackProps {
  /** Nothing is drawn without it. */
  message?: string | null | undefined;
  tone?: InlineTone | undefined;
  action?: InlineAction | undefined;
  /** The caller's own work runs: the button rests. */
  busy?: boolean | undefined;
  isLao?: boolean | undefined;
  testID?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/**
 * The `Record` over every tone makes a new tone fail to compile until it has a symbol here.
 */
const SYMBOLS: Readonly<Record<InlineTone, MaterialSymbolName>> = {
  success: 'check_circle',
  error: 'error_outline',
  info: 'info',
  warn: 'warning',
};

/**
 * Used for both the drawing and the inset, so the two cannot drift apart.
 */
const SYMBOL_SIZE = 18;

/** A status line whose button runs once at a time; when it fails, the line says why. */
export function InlineFeedback({
  message,
  tone = 'error',
  action,
  busy = false,
  isLao,
  testID,
  style,
}: InlineFeedbackProps) {
  const { colors } = useTheme();
  const { lang } = useKitText(undefined, message ?? '');
  const [running, setRunning] = useState(false);
  // The failure remembers which message it belongs to; `run` replaces or clears it.
  const [failure, setFailure] = useState<{ error: unknown; message: string }>();
  // Compared at every drawing, so a new message hides an old failure without an effect: a failure
  // stored under "A" is not shown once the message is "B".
  const failed = failure && failure.message === message;
  const shown = failed ? toUserMessage(failure.error, lang) : (message ?? '');
  // Measured on the text really shown, since an error's text may be in another script than the
  // message it replaces.
  const { lineHeight } = resolveTypographyStyle('bodyMedium', hasLao(shown) ? 'lo' : 'zh');
  const symbolInset = useFirstLineInset(lineHeight, SYMBOL_SIZE);
  // A second press of the same moment comes before any drawing.
  const inFlight = useRef(false);

  // Comes after every hook, so that a message appearing or vanishing does not change their order.
  // Below it `message` is known to be a non-empty string.
  if (!message) return null;

  const run = async (onPress: () => unknown) => {
    // The ref changes at once, while `running` is seen only at the next drawing; with the state
    // alone two quick presses would both pass.
    if (inFlight.current || busy) return;
    inFlight.current = true;
    setRunning(true);
    // The plain message is back while a retry runs.
    setFailure(undefined);
    try {
      // Takes a plain value as well as a promise; an action that throws before returning also ends
      // in the catch.
      await onPress();
    } catch (error) {
      // This is the message from the drawing that was pressed. If it changed during the wait, the
      // failure does not show on the newer one.
      setFailure({ error, message });
    } finally {
      // Runs after success and failure alike; without it the button would rest for good.
      inFlight.current = false;
      setRunning(false);
    }
  };

  const color = tone === 'error' ? colors.status.error.text : colors.onSurfaceVariant;
  const resting = busy || running;
  return (
    <View style={[styles.column, style]} testID={testID}>
      <View style={styles.row}>
        <MaterialSymbol
          name={SYMBOLS[tone]}
          size={SYMBOL_SIZE}
          color={color}
          style={{ marginTop: symbolInset }}
        />
        <AppText
          aria-live="polite"
          m3Role="bodyMedium"
          isLao={isLao}
          style={[styles.message, { color }]}
        >
          {shown}
        </AppText>
      </View>
      {action && (
        <AppPressable
          accessibilityRole="button"
          accessibilityLabel={action.label}
          aria-busy={resting}
          disabled={resting}
          onPress={() => {
            // Nothing needs to wait here: `run` catches what the action throws.
            void run(action.onPress);
          }}
          style={({ pressed }) => [
            styles.action,
            pressed && { backgroundColor: colors.surfaceContainerHigh },
          ]}
          testID={testID ? `${testID}-action` : 'inline-feedback-action'}
        >
          <AppText m3Role="labelLarge" isLao={isLao} style={{ color }}>
            {action.label}
          </AppText>
        </AppPressable>
      )}
    </View>
  );
}

interface FeedbackBannerProps extends InlineFeedbackProps {
  title?: string | undefined;
  /** Shows the title, which folds the message away. */
  collapsible?: boolean | undefined;
}

/**
 * Folding passes the title to the line in place of the message, so a folded banner shows the title
 * twice, and its action button stays. A failure text hides too, because its stored message no
 * longer matches, and it is back after unfolding.
 */
export function FeedbackBanner({
  title,
  collapsible = false,
  message,
  ...line
}: FeedbackBannerProps) {
  const [collapsed, setCollapsed] = useState(false);
  // Without a title there would be nothing to press, so the message then always stays open. A
  // title without `collapsible` is not drawn.
  const folds = collapsible && Boolean(title);
  return (
    <>
      {folds && (
        <AppPressable
          accessibilityRole="button"
          aria-expanded={!collapsed}
          onPress={() => setCollapsed(!collapsed)}
          style={styles.title}
        >
          <AppText m3Role="titleMedium">{title}</AppText>
        </AppPressable>
      )}
      <InlineFeedback {...line} message={folds && collapsed ? title : message} />
    </>
  );
}

const styles = StyleSheet.create({
  column: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  // An address too long for the line breaks; it must not widen the screen.
  message: { flex: 1, minWidth: 0 },
  action: {
    alignSelf: 'flex-end',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 48,
    minHeight: 48,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 8,
  },
  title: { justifyContent: 'center', minHeight: 48, paddingVertical: 8 },
});
