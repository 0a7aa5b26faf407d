import { type TextPair, useText } from '../../core/i18n/useText';
import { useLoadingDelay } from '../../design/playback/useLoadingDelay';
import { AppText, type AppTextProps } from '../../design/typography/AppText';

/** Every scroll records a position, and most are sent within a moment. */
const PATIENCE_MS = 1500;

interface Props extends Omit<AppTextProps, 'children'> {
  readonly pending: boolean;
  readonly children: TextPair;
}

/** Says that records still wait. Its line is always there, so that nothing moves. */
export function PendingNote({ pending, children, ...text }: Props) {
  const { pick, isLao } = useText();
  const shown = useLoadingDelay(pending, PATIENCE_MS);
  return (
    <AppText {...text} isLao={isLao} aria-live="polite">
      {shown ? pick(children) : '\u00a0'}
    </AppText>
  );
}
