import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import type { DateSlotQuota } from '../../social/dates/dateRecords';
import { AppPressable } from '../../ui';
import type { DatesViewer } from '../common/flowContract';
import { levelName } from '../common/quota';
import { DateText } from '../page/DateText';
import { genderWord, years } from '../page/pageRules';
import { Glyph, Row } from '../page/surfaces';
import { createCopy as copy } from './createCopy';
import { isQuotaFull } from './draftChoices';
import { Caption, useFormTones } from './formPieces';

export interface Composer {
  readonly level?: DateSlotQuota | undefined;
  readonly viewer?: DatesViewer | undefined;
  readonly onViewMyDates?: (() => void) | undefined;
}

const identityLine = ({ name, gender, age }: DatesViewer, isLao: boolean) =>
  [name, genderWord(gender, isLao), typeof age === 'number' && years(age, isLao)]
    .filter(Boolean)
    .join(' · ');

/** Who composes, and how many of their slots are taken. */
export function QuotaStrip({ level, viewer, onViewMyDates }: Composer) {
  const { pick, isLao } = useText();
  const { soft } = useFormTones();
  const [explained, setExplained] = useState(false);
  const isFull = isQuotaFull(level);
  return (
    <View style={[styles.strip, { backgroundColor: soft }]}>
      {viewer && (
        <DateText size={13} weight={600}>
          {identityLine(viewer, isLao)}
        </DateText>
      )}
      {level ? (
        <Row wrap spread gap={4}>
          <Row gap={4} style={styles.shrinking}>
            <Glyph name="verified" variant="rounded500Filled" size={16} tone="coral" />
            <DateText size={12} weight={700}>
              {pick(levelName(level.name))}
            </DateText>
          </Row>
          {isFull ? (
            <AppPressable
              role="button"
              aria-label={pick(copy.explainQuota)}
              aria-expanded={explained}
              accessibilityHint={pick(copy.quota(level))}
              hitSlop={8}
              onPress={() => setExplained(!explained)}
              style={styles.link}
            >
              <DateText size={12} weight={600} tone="coral">
                {pick(copy.quota(level))}
              </DateText>
              <Glyph name="info" size={16} tone="coral" />
            </AppPressable>
          ) : (
            <Caption>{pick(copy.quota(level))}</Caption>
          )}
        </Row>
      ) : (
        <Row gap={4}>
          <Glyph name="info" size={16} tone="tertiaryText" />
          <Caption>{pick(copy.quotaUnknown)}</Caption>
        </Row>
      )}
      {isFull && explained && (
        <>
          <Caption>{pick(copy.quotaRule)}</Caption>
          {onViewMyDates && (
            <AppPressable
              role="link"
              hitSlop={8}
              onPress={() => onViewMyDates()}
              style={styles.link}
            >
              <DateText size={13} weight={600} tone="coral">
                {pick(copy.myDates)}
              </DateText>
              <Glyph name="chevron_right" size={16} tone="coral" />
            </AppPressable>
          )}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { gap: 4, paddingHorizontal: 16, paddingVertical: 12 },
  shrinking: { flexShrink: 1 },
  link: {
    minHeight: 32,
    maxWidth: '100%',
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 8,
  },
});
