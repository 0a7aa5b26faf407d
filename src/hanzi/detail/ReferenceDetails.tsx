import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { readingLabel } from '../../pinyin/table/readingLabel';
import { openUrl } from '../../platform/links';
import { AppButton, AppCard } from '../../ui';
import type { HanziReference } from '../data/hanziRecords';
import { HanziText } from '../views/HanziText';
import { detailCopy } from './detailCopy';

interface ReferenceDetailsProps {
  readonly reference: HanziReference;
  readonly showReadings?: boolean;
  readonly showDefinitions?: boolean;
  readonly compact?: boolean;
}

export function ReferenceDetails({
  reference,
  showReadings = true,
  showDefinitions = true,
  compact = false,
}: ReferenceDetailsProps) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick } = useText();
  const feedback = useFeedback();
  const [licenceOpen, setLicenceOpen] = useState(false);
  const { readings, meanings, definitionEn, decomposition, sourceUrl } = reference;

  async function openSource(): Promise<void> {
    if (!/^https?:\/\//.test(sourceUrl)) feedback.error(pick(detailCopy.noLink));
    else await openUrl(sourceUrl).catch(() => feedback.error(pick(detailCopy.noBrowser)));
  }

  return (
    <AppCard
      testID={`dictionary-reference-${reference.id}`}
      contentInset={compact ? 12 : 16}
      {...(compact && { variant: 'filled', surfaceColor: palette.subtle })}
      style={compact ? styles.compact : styles.roomy}
    >
      <HanziText size={13} color={palette.secondary}>
        {pick(detailCopy.source)}
      </HanziText>
      {showReadings && readings.length > 0 && (
        <>
          <HanziText weight="700">{pick(detailCopy.referenceReadings)}</HanziText>
          <HanziText>{readings.map(readingLabel).join(' / ')}</HanziText>
          <HanziText color={palette.secondary}>{pick(detailCopy.referenceSilent)}</HanziText>
        </>
      )}
      {showDefinitions && meanings.length > 0 && (
        <>
          <HanziText weight="700">{pick(detailCopy.meanings)}</HanziText>
          {meanings.map(({ definition, senseOrder }) => (
            <HanziText key={`${senseOrder}:${definition}`}>{definition}</HanziText>
          ))}
        </>
      )}
      {showDefinitions && definitionEn ? (
        <>
          <HanziText weight="700">{pick(detailCopy.english)}</HanziText>
          <HanziText selectable>{definitionEn}</HanziText>
        </>
      ) : null}
      {decomposition ? (
        <HanziText>{`${pick(detailCopy.decomposition)}: ${decomposition}`}</HanziText>
      ) : null}
      <AppButton
        title={`${pick(detailCopy.licence)} · ${reference.licenseName}`}
        variant="text"
        size="small"
        style={styles.link}
        selected={licenceOpen}
        onPress={() => setLicenceOpen(!licenceOpen)}
      />
      {licenceOpen && (
        <>
          <HanziText size={13} selectable>{`Make Me a Hanzi · ${reference.version}`}</HanziText>
          <AppButton
            title={pick(detailCopy.openSource)}
            variant="text"
            size="small"
            style={styles.link}
            onPress={openSource}
          />
          {Object.entries(reference.licenseTexts).map(([key, paragraph]) => (
            <HanziText key={key} size={12} color={palette.secondary} selectable>
              {paragraph}
            </HanziText>
          ))}
        </>
      )}
    </AppCard>
  );
}

const styles = StyleSheet.create({
  compact: { gap: 8, borderRadius: 12 },
  roomy: { gap: 12 },
  link: { marginLeft: -16 },
});
