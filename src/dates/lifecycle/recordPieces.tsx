// The cards, entries and lines of the life-cycle and notification pages.
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import type { AppTextProps } from '../../design/typography/AppText';
import { AppButton, AppText } from '../../ui';
import { useDateTones } from '../page/DateText';
import { WarmCard } from '../page/surfaces';

export function RecordCard({ children, testID }: { children: ReactNode; testID?: string }) {
  const { hairline } = useDateTones();
  return (
    <WarmCard testID={testID} style={[styles.card, { borderColor: hairline }]}>
      {children}
    </WarmCard>
  );
}

/** One of several entries in a card, below a rule line. */
export function RecordEntry({ children }: { children: ReactNode }) {
  const { hairline } = useDateTones();
  return <View style={[styles.entry, { borderTopColor: hairline }]}>{children}</View>;
}

export const Line = (props: AppTextProps) => (
  <AppText variant="bodySmall" isLao={useText().isLao} {...props} />
);

export const Aside = (props: AppTextProps) => <Line colorVariant="secondary" {...props} />;

export const Heading = (props: AppTextProps) => <Line bold role="heading" {...props} />;

interface RecordButtonProps {
  readonly title: string;
  readonly primary?: boolean;
  readonly disabled: boolean;
  readonly onPress: () => unknown;
}

/** The page tells of progress and failure, so the button does not wait for what it starts. */
export function RecordButton({ primary = false, onPress, ...button }: RecordButtonProps) {
  return (
    <AppButton
      {...button}
      variant={primary ? 'primary' : 'secondary'}
      context={primary ? 'dating' : undefined}
      onPress={() => void onPress()}
    />
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, gap: 10 },
  entry: { borderTopWidth: 1, marginTop: 2, paddingTop: 12, gap: 8 },
});
