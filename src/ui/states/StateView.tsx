/*
 * Explains an area without content. `statePresentation` first chooses between the network page, an
 * offline notice and the ordinary view, from the kind, the error, the intents and the
 * connectivity. The ordinary view stacks progress or a symbol, a headline, a description, a word
 * for slow loading and at most one button. Loading passes through two stages: the headline alone,
 * then the progress indicator once the feedback hook allows it.
 */
import { StyleSheet, View } from 'react-native';
import { useNetworkState } from '../../core/network/useNetworkState';
import { feedbackCopy } from '../../design/feedback/feedbackCopy';
import { useOperationFeedback } from '../../design/feedback/useOperationFeedback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useKitText } from '../../design/typography/useKitText';
import { AppButton } from '../button/AppButton';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../symbols/symbolData';
import type { InlineAction } from './InlineFeedback';
import { NetworkErrorPage } from './NetworkErrorPage';
import { ProgressIndicator } from './ProgressIndicator';
import { STATE_COPY } from './stateCopy';
import { errorDescription, STATE_SYMBOLS, type StateKind, statePresentation } from './stateRules';

export interface StateViewProps {
  kind: StateKind;
  title?: string | undefined;
  /** Without it the `error` speaks. */
  description?: string | undefined;
  error?: unknown;
  /**
   * Not enough for a button by itself: `retryIntent` must be given too, and the kind must be
   * `error`.
   */
  onRetry?: (() => unknown) | undefined;
  retryLabel?: string | undefined;
  /**
   * Asks for a retry button; without it a failed read recovers by itself. `user-action`: the person
   * did something that failed. `navigation`: the button leads elsewhere.
   */
  retryIntent?: 'user-action' | 'navigation' | (string & {}) | undefined;
  /** One button, for every kind but `loading` and `error`. */
  action?: InlineAction | undefined;
  /**
   * Smaller padding and symbol, and the area no longer stretches to fill its parent.
   */
  compact?: boolean | undefined;
  hideIcon?: boolean | undefined;
  testID?: string | undefined;
  symbol?: MaterialSymbolName | undefined;
  /** Anything but `read` keeps loading while the phone is offline. */
  loadingIntent?: 'read' | (string & {}) | undefined;
  fetching?: boolean | undefined;
}

/** Says in the middle of an area why its content is not there. */
export function StateView(props: StateViewProps) {
  const { kind, title, error, fetching, retryIntent, compact = false, symbol } = props;
  const { testID = `state-view-${kind}`, loadingIntent = 'read' } = props;
  const { colors } = useTheme();
  const { lang } = useKitText(undefined, title);
  const offline = useNetworkState().connectivity === 'offline';
  // Serves twice: for the choice of presentation here and for the error's description below.
  const state = { kind, error, fetching, loadingIntent, retryIntent };
  const presentation = statePresentation(state, offline);
  const loading = presentation === 'loading';
  // Only an explicit `false` stops the feedback; a caller that leaves `fetching` out is taken to
  // be loading. An offline notice stops it as well, since `loading` follows the presentation and
  // not the kind.
  const { showIndicator, slow } = useOperationFeedback(loading && fetching !== false);

  const copy = STATE_COPY[lang];
  const area = [styles.area, compact ? styles.compact : styles.filling];

  // Placed after the hooks, whose order must not depend on the network. The page has its own
  // layout, texts and test id, so `title`, `testID` and `compact` do not reach it.
  if (presentation === 'network-page') return <NetworkErrorPage language={lang} />;
  if (presentation === 'offline-notice') {
    return (
      <View style={area} testID={testID}>
        <AppText center m3Role="titleMedium">
          {copy.offlineTitle}
        </AppText>
        <AppText center m3Role="bodyMedium" colorVariant="secondary">
          {copy.offlineBody}
        </AppText>
      </View>
    );
  }

  // Every `StateKind` is also a key of the copy, which is what makes this lookup compile.
  const headline = title ?? copy[kind];
  // An empty string from the caller is kept, because `??` replaces only null and undefined.
  // Passing '' therefore silences the error's own text, and the empty line is not drawn.
  const description = props.description ?? errorDescription(state, lang);
  // Follows the kind alone: it colours the symbol and headline and picks the button's test id,
  // even when no `error` value was given.
  const failed = kind === 'error';
  const button = buttonOf(props, copy.retry);
  return (
    <View style={area} testID={testID}>
      {kind === 'loading' ? (
        showIndicator ? (
          <ProgressIndicator label={headline} />
        ) : (
          <AppText center aria-live="polite" aria-busy m3Role="titleMedium">
            {headline}
          </AppText>
        )
      ) : (
        <>
          {!props.hideIcon && (
            <MaterialSymbol
              name={symbol ?? STATE_SYMBOLS[kind]}
              size={compact ? 32 : 48}
              color={failed ? colors.status.error.text : colors.onSurfaceVariant}
            />
          )}
          <AppText
            center
            aria-live="polite"
            m3Role="titleMedium"
            style={{ color: failed ? colors.status.error.text : colors.onSurface }}
          >
            {headline}
          </AppText>
        </>
      )}
      {description !== '' && (
        <AppText center m3Role="bodyMedium" colorVariant="secondary">
          {description}
        </AppText>
      )}
      {slow && (
        <AppText center m3Role="bodyMedium" colorVariant="secondary">
          {feedbackCopy[lang].slow}
        </AppText>
      )}
      {button && (
        <AppButton
          variant="text"
          title={button.label}
          onPress={button.onPress}
          style={styles.button}
          testID={failed ? 'state-view-retry' : 'state-view-action'}
        />
      )}
    </View>
  );
}

/**
 * The two sources of a button never mix: `error` ignores `action`, and the other kinds ignore
 * `onRetry`. For `error` with `onRetry` but no `retryIntent` the answer is undefined, so no button
 * is drawn. An own `retryLabel` goes before the standard word.
 */
function buttonOf(props: StateViewProps, retry: string): InlineAction | undefined {
  const { kind, retryIntent, retryLabel = retry, onRetry, action } = props;
  if (kind === 'loading') return undefined;
  if (kind !== 'error') return action;
  return retryIntent && onRetry ? { label: retryLabel, onPress: onRetry } : undefined;
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  filling: { flex: 1, paddingHorizontal: 24, paddingVertical: 32 },
  compact: { paddingHorizontal: 16, paddingVertical: 24 },
  button: { alignSelf: 'center', marginTop: 8 },
});
