import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { minutesAndSeconds } from '../../core/i18n/twoDigits';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { confirmationPhase } from '../../social/dates/confirmation';
import { dateTitleLabel } from '../../social/dates/dateLabels';
import type { DateListing } from '../../social/dates/dateRecords';
import type { DatesCoreModel } from '../common/flowContract';
import { deadlineText } from '../common/timeTexts';
import { useDateClock } from '../common/useDateClock';
import { SecondaryButton } from './buttons';
import { DateText, useDateTones } from './DateText';
import { noticeCopy as copy } from './noticeCopy';

interface PanelProps {
  readonly headline: string;
  readonly children: ReactNode;
  readonly testID: string;
}

function Panel({ headline, children, testID }: PanelProps) {
  const { surfaceContainerLow } = useTheme().colors;
  const { hairline } = useDateTones();
  return (
    <View
      testID={testID}
      style={[styles.panel, { backgroundColor: surfaceContainerLow, borderColor: hairline }]}
    >
      <DateText aria-live="polite" weight={700}>
        {headline}
      </DateText>
      {children}
    </View>
  );
}

const Caption = ({ children }: { readonly children: string }) => (
  <DateText size={12} lineHeight={18} tone="secondaryText">
    {children}
  </DateText>
);

interface NoticeProps {
  readonly value: Pick<DateListing, 'confirmation' | 'serverOffsetMs'>;
  readonly timeZone: string;
}

/** The countdown to the final confirmation's deadline. It has its own clock: nothing else ticks. */
export function DatesConfirmationNotice({ value, timeZone }: NoticeProps) {
  const { pick, isLao } = useText();
  const deadline = value.confirmation?.deadlineAt ?? Number.NaN;
  const deadlineOnPhone = deadline - (value.serverOffsetMs ?? 0);
  const now = useDateClock([deadlineOnPhone], 1000);
  const phase = confirmationPhase(value, now);
  if (phase === 'legacy') return null;
  return (
    <Panel testID="dates-confirmation-notice" headline={pick(copy[phase])}>
      {phase === 'pending' && (
        <>
          <DateText size={24} weight={700} tone="coral" tabular>
            {pick(copy.remaining) +
              minutesAndSeconds(Math.max(0, Math.ceil((deadlineOnPhone - now) / 1000)))}
          </DateText>
          <Caption>{pick(copy.deadline) + deadlineText(deadline, timeZone, isLao)}</Caption>
        </>
      )}
      <Caption>{pick(phase === 'unknown' ? copy.refreshFirst : copy.noPenalty)}</Caption>
    </Panel>
  );
}

interface RecoveryProps {
  readonly value: NonNullable<DatesCoreModel['confirmationRecovery']>;
  readonly onRecover?: (() => void) | undefined;
}

function recoveryHeadline({ state, attending }: RecoveryProps['value'], canRecover: boolean) {
  if (state === 'sending') return copy.sending;
  if (state !== 'succeeded') return copy.outcomeUnknown;
  if (!canRecover) return copy.refreshing;
  return attending ? copy.attended : copy.declined;
}

/** Lets a person finish a decision whose outcome the phone has not seen yet. */
export function DatesConfirmationRecovery({ value, onRecover }: RecoveryProps) {
  const { pick, isLao } = useText();
  const succeeded = value.state === 'succeeded';
  return (
    <Panel
      testID="dates-confirmation-recovery"
      headline={pick(recoveryHeadline(value, Boolean(onRecover)))}
    >
      <DateText>{`${dateTitleLabel(value.title, isLao)} · ${pick(value.attending ? copy.attending : copy.declining)}`}</DateText>
      <Caption>{pick(succeeded ? copy.reloadOnly : copy.decisionKept)}</Caption>
      <SecondaryButton
        title={pick(succeeded ? copy.reload : copy.recover)}
        disabled={value.state === 'sending'}
        onPress={onRecover}
      />
    </Panel>
  );
}

const styles = StyleSheet.create({
  panel: { borderRadius: 16, borderWidth: 1, padding: 16, gap: 6 },
});
