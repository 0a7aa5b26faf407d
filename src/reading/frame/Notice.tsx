/*
 * Shows the state of a read or a command in place of content: waiting, failed with an optional
 * retry, or a plain text. `ReadNotice` picks among these from a read's own fields and hands the
 * drawing to `Notice`.
 */
import { View } from 'react-native';
import { isReadWaiting } from '../../core/network/readErrors';
import { DelayedActivityIndicator } from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { Copy, ReadingButton } from './controls';
import { styles } from './styles';
import { useView } from './useView';

interface NoticeProps {
  text?: string;
  loading?: boolean;
  /** Only for what nothing retries by itself. */
  retry?: (() => unknown) | undefined;
  /** It is about a command, not about a read. */
  operation?: boolean;
  /**
   * Without `operation` the general load failure text replaces `text`; with it, `text` itself is
   * shown as the error.
   */
  error?: boolean;
  readError?: unknown;
  fetching?: boolean;
}

export function Notice({
  text,
  loading,
  retry,
  operation,
  error,
  readError,
  fetching,
}: NoticeProps) {
  const { copy, colors } = useView();
  // A waiting read is drawn by `ReadFeedback` alone, so `text` and `retry` have no effect here. A
  // waiting command goes on below and keeps its text beside the spinner.
  if (loading && !operation) return <ReadFeedback pending error={readError} fetching={fetching} />;
  return (
    <View style={styles.notice}>
      {loading && <DelayedActivityIndicator color={colors.context.learning.icon} />}
      <Copy
        center
        aria-live="polite"
        accessibilityRole={error ? 'alert' : undefined}
        colorVariant={error ? 'error' : 'secondary'}
      >
        {error && !operation ? copy.loadFailed : text}
      </Copy>
      {retry && (
        <ReadingButton variant="secondary" title={copy.retry} onPress={() => void retry()} />
      )}
    </View>
  );
}

interface Read {
  readonly isPending: boolean;
  readonly isFetching: boolean;
  readonly error: unknown;
  readonly refetch: () => unknown;
}

/** For a read that has brought nothing to show: it waits, it has failed, or it says `empty`. */
export function ReadNotice({ read, empty = '' }: { read: Read; empty?: string }) {
  // Waiting is checked before the error, so a read that still counts as waiting shows its error
  // without a retry button.
  if (isReadWaiting(read))
    return <Notice loading readError={read.error} fetching={read.isFetching} />;
  return read.error ? <Notice error retry={read.refetch} /> : <Notice text={empty} />;
}
