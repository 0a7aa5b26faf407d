import type { ReactNode } from 'react';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { Button } from './Button';
import { Card } from './layout';
import { Text } from './Text';
import { useSocialText } from './useSocialText';

export function Busy() {
  return <ReadFeedback pending />;
}

interface EmptyProps {
  readonly text?: string | undefined;
  readonly action?: ReactNode;
}

export function Empty({ text, action }: EmptyProps) {
  const t = useSocialText();
  return (
    <Card>
      <Text colorVariant="secondary">{text ?? t('这里还没有内容。', 'ຍັງບໍ່ມີເນື້ອຫາ.')}</Text>
      {action}
    </Card>
  );
}

interface MoreProps {
  readonly hasMore: boolean | undefined;
  readonly busy?: boolean | undefined;
  readonly onPress: () => unknown;
}

export function More({ hasMore, busy, onPress }: MoreProps) {
  const t = useSocialText();
  if (!hasMore) return null;
  return (
    <Button variant="secondary" title={t('加载更多', 'ໂຫຼດເພີ່ມ')} loading={busy} onPress={onPress} />
  );
}
