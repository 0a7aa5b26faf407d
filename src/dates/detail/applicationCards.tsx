import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { DateText } from '../page/DateText';
import { Band, Glyph, Hairline, Pill, Row, WarmCard } from '../page/surfaces';
import { applicationsCopy as copy } from './detailCopy';
import { Initial } from './Initial';

interface OverviewProps {
  readonly status: string;
  readonly title: string;
  readonly format: string;
}

export function DatesApplicationsOverview({ status, title, format }: OverviewProps) {
  const { pick } = useText();
  return (
    <WarmCard testID="dates-applications-overview" style={styles.overview}>
      <Band radius={16}>
        <DateText size={12} weight={700} tone="coral">
          {status}
        </DateText>
        <Pill tone="surface">{format}</Pill>
      </Band>
      <View style={styles.words}>
        <DateText role="heading" size={18} weight={700}>
          {title}
        </DateText>
        <DateText size={12} tone="secondaryText">
          {pick(copy.privacy)}
        </DateText>
      </View>
    </WarmCard>
  );
}

interface ApplicantCardProps {
  readonly id: string;
  readonly name: string;
  readonly personLabel: string;
  readonly reliability?: string | undefined;
  readonly children: ReactNode;
}

export function DatesApplicantCard(props: ApplicantCardProps) {
  const { id, name, personLabel, reliability, children } = props;
  const { surface, metadata, muted, divider } = useTheme().colors.semantic.stitchDatesApplications;
  const testID = `dates-applicant-${id}`;
  const facts = personLabel.startsWith(`${name} · `) ? personLabel.slice(name.length) : '';
  return (
    <WarmCard testID={testID} style={[styles.applicant, { backgroundColor: surface }]}>
      <Row gap={12}>
        <Initial name={name} testID={`${testID}-avatar`} />
        <View style={styles.person}>
          <DateText size={16} weight={700}>
            {facts ? name : personLabel}
            {facts ? (
              <DateText size={12} weight={500} medium color={metadata}>
                {facts}
              </DateText>
            ) : null}
          </DateText>
          {reliability ? (
            <Row gap={4} testID={`${testID}-reliability`}>
              <Glyph name="verified_user" size={14} color={muted} />
              <DateText size={12} color={muted}>
                {reliability}
              </DateText>
            </Row>
          ) : null}
        </View>
      </Row>
      <Hairline color={divider} />
      {children}
    </WarmCard>
  );
}

const styles = StyleSheet.create({
  overview: { padding: 0 },
  words: { padding: 16, gap: 4 },
  applicant: { gap: 16 },
  person: { flex: 1, gap: 2 },
});
