import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { DateDraft } from '../../social/dates/dateDraft';
import { dateBillLabel, dateConditionLabel, dateTitleLabel } from '../../social/dates/dateLabels';
import type { DateSlotQuota } from '../../social/dates/dateRecords';
import { AppPressable } from '../../ui';
import { DateText } from '../page/DateText';
import { years } from '../page/pageRules';
import { Glyph, Hairline, Pill, Row, WarmCard } from '../page/surfaces';
import { similarCopy as copy, createCopy } from './createCopy';
import { hasPoint } from './draftChoices';
import { Caption } from './formPieces';

interface DatesSimilarContentProps {
  readonly draft: DateDraft;
  readonly level: DateSlotQuota | undefined;
  readonly timePicker: ReactNode;
  readonly onChoosePlace: () => void;
  readonly onEdit: () => void;
}

/** What a new date takes over from a cancelled one, and what must be chosen again. */
export function DatesSimilarContent(props: DatesSimilarContentProps) {
  const { draft, level, timePicker, onChoosePlace, onEdit } = props;
  const { pick, isLao } = useText();
  const { tint, tintOutline } = useTheme().colors.semantic.stitchDatesSimilar;
  const venue = hasPoint(draft) ? draft.venue : `${pick(copy.oldVenue)} ${draft.venue}`;
  // A point without a name cannot be published, so the row goes on asking.
  const place = (hasPoint(draft) && draft.venue) || pick(copy.noPoint);
  const ages = years(`${draft.minAgeText}–${draft.maxAgeText}`, isLao);
  const conditions: readonly (readonly [TextPair, string])[] = [
    [copy.wished, `${dateConditionLabel(draft, isLao)} · ${ages}`],
    [copy.quota, pick(level ? createCopy.quota(level) : copy.quotaLater)],
    [copy.applicationLimit, pick(copy.asConfigured)],
  ];
  return (
    <View style={styles.cards}>
      <View
        style={[
          styles.tinted,
          styles.outlined,
          { backgroundColor: tint, borderColor: tintOutline },
        ]}
      >
        <Row wrap>
          <Pill tone="accent">{pick(copy.newDate)}</Pill>
          <Caption>{pick(copy.staysCancelled)}</Caption>
        </Row>
        <DateText role="heading" size={22} lineHeight={27.5} weight={700}>
          {dateTitleLabel(draft.activity, isLao)}
        </DateText>
        <DateText tone="secondaryText">
          {[draft.format, venue, dateBillLabel(draft.bill, isLao)].filter(Boolean).join(' · ')}
        </DateText>
      </View>

      <WarmCard style={styles.card}>
        <DateText size={15} lineHeight={20} weight={700}>
          {pick(copy.timeAgain)}
        </DateText>
        {timePicker}
        <View>
          <Hairline />
          <AppPressable
            role="button"
            aria-label={pick(copy.placeAgain)}
            accessibilityHint={place}
            onPress={() => onChoosePlace()}
            style={styles.place}
          >
            <Glyph name="location_on" size={20} tone="coral" />
            <DateText
              weight={500}
              style={styles.fill}
            >{`${pick(copy.publicPlace)} · ${place}`}</DateText>
            <Glyph name="chevron_right" tone="tertiaryText" />
          </AppPressable>
        </View>
      </WarmCard>

      <WarmCard style={styles.card}>
        {conditions.map(([label, value]) => (
          <Row key={label[0]} wrap spread gap={4}>
            <DateText tone="tertiaryText">{pick(label)}</DateText>
            <DateText weight={700}>{value}</DateText>
          </Row>
        ))}
        <View>
          <Hairline />
          <SummaryLink label={pick(copy.edit)} onPress={onEdit} />
        </View>
      </WarmCard>

      <Row style={[styles.tinted, styles.note, { backgroundColor: tint }]}>
        <Glyph name="info" size={20} tone="coral" />
        <View style={styles.fill}>
          <DateText weight={700}>{pick(copy.countedAnew)}</DateText>
          <DateText size={12} tone="secondaryText">
            {pick(copy.checkedAnew)}
          </DateText>
        </View>
      </Row>
    </View>
  );
}

/** Leads from the summary to the form, and back. */
export function SummaryLink({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <AppPressable role="button" aria-label={label} onPress={() => onPress()} style={styles.link}>
      <DateText weight={600} tone="coral">{`${label} →`}</DateText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 14 },
  card: { gap: 12, paddingBottom: 4 },
  tinted: { gap: 10, borderRadius: 16, padding: 16 },
  outlined: { borderWidth: 1 },
  note: { alignItems: 'flex-start' },
  fill: { flex: 1 },
  place: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 6 },
  link: {
    minHeight: 48,
    alignSelf: 'flex-start',
    maxWidth: '100%',
    justifyContent: 'center',
    borderRadius: 8,
  },
});
