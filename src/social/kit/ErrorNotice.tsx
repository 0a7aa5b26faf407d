import { toReadMessage } from '../../core/errors/messages';
import { useText } from '../../core/i18n/useText';
import { isNetworkReadError } from '../../core/network/readErrors';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { Button } from './Button';
import { Card } from './layout';
import { isCapabilityOff, operationMessage } from './operationMessage';
import { Text } from './Text';

interface ErrorNoticeProps {
  readonly error: unknown;
  /** Offered for operations only: reads recover by themselves. */
  readonly retry?: (() => unknown) | undefined;
  /** The failure is a write's, not a read's. */
  readonly operation?: boolean | undefined;
}

export function ErrorNotice({ error, retry, operation = false }: ErrorNoticeProps) {
  const { text, isLao } = useText();
  if (!error) return null;
  if (!operation) {
    if (isNetworkReadError(error)) return <ReadFeedback error={error} />;
    return <InlineFeedback message={toReadMessage(error, isLao ? 'lo' : 'zh')} />;
  }

  const message = operationMessage(error, text);
  const label = text('重试 / 刷新', 'ລອງໃໝ່ / ໂຫຼດໃໝ່');
  if (!isCapabilityOff(error)) {
    const action = retry && { label, onPress: retry };
    return <InlineFeedback message={message} action={action} />;
  }
  return (
    <Card>
      <Text role="alert" colorVariant="error">
        {message}
      </Text>
      {retry && <Button variant="secondary" title={label} onPress={retry} />}
    </Card>
  );
}
