import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useKitText } from '../../design/typography/useKitText';
import { DelayedActivityIndicator } from './DelayedActivityIndicator';
import { NetworkErrorPage } from './NetworkErrorPage';
import { STATE_COPY } from './stateCopy';
import { type ReadMode, readPresentation } from './stateRules';

interface ReadFeedbackProps {
  error?: unknown;
  /** The read has no result yet. */
  pending?: boolean | undefined;
  /** The read is running now. */
  fetching?: boolean | undefined;
  /** An earlier result is on screen. */
  hasContent?: boolean | undefined;
  mode?: ReadMode | undefined;
  skeleton?: ReactNode;
}

/** What one server read has to say while it loads or waits; other failures are the screen's. */
export function ReadFeedback({
  error,
  pending = false,
  fetching,
  hasContent = false,
  mode = 'spinner',
  skeleton,
}: ReadFeedbackProps) {
  const { colors } = useTheme();
  const { lang } = useKitText();
  const offline = useNetworkState().connectivity === 'offline';
  const read = { error, pending, fetching, hasContent, mode, hasSkeleton: Boolean(skeleton) };
  const copy = STATE_COPY[lang];
  switch (readPresentation(read, offline)) {
    case null:
      return null;
    case 'network-page':
      return <NetworkErrorPage language={lang} />;
    case 'network-line':
      return (
        <View style={styles.line} testID="network-read-waiting">
          <AppText colorVariant="secondary">{copy.offlineTitle}</AppText>
        </View>
      );
    case 'skeleton':
      return skeleton;
    case 'spinner':
      return (
        <DelayedActivityIndicator
          networkRead
          accessible
          accessibilityRole="progressbar"
          accessibilityLabel={copy.readLoading}
          aria-busy
          // The phone's own spinner knows no `aria-busy`, the browser's no state.
          accessibilityState={BUSY}
          color={colors.onSurfaceVariant}
          style={hasContent ? styles.overContent : styles.alone}
          testID="read-loading"
        />
      );
  }
}

const BUSY = { busy: true };

const styles = StyleSheet.create({
  line: { paddingVertical: 8 },
  alone: { padding: 16 },
  // No height of its own: whatever is on screen must not move under a finger at every re-read.
  overContent: { padding: 4, marginVertical: -14 },
});
