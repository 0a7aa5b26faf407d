import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { hasLao } from '../../design/typography/scripts';
import type { DictionaryEntryRecord } from '../../learning/data/contentRecords';
import { InkText } from '../common/InkText';
import { useLearningView } from './LearningParts';

/** An entry's readings and senses; a preview has the first sense only, without examples. */
export function EntryMeanings({
  entry,
  preview,
}: {
  entry: DictionaryEntryRecord;
  preview?: boolean;
}) {
  const { copy } = useLearningView();
  const { colors } = useTheme();
  const { pronunciations = [], senses = [] } = entry.snapshot;
  return (
    <>
      {pronunciations.map(({ text, language }) => (
        <InkText key={text} colorVariant="secondary" isLao={language === 'lo'}>
          {text}
        </InkText>
      ))}
      {senses.length === 0 && <InkText colorVariant="secondary">{copy.noDefinition}</InkText>}
      {(preview ? senses.slice(0, 1) : senses).map(
        ({ sense_id, definitions = [], translations = [], examples = [] }) => (
          <View key={sense_id} style={[styles.sense, { borderColor: colors.outlineVariant }]}>
            {[...definitions, ...translations].map(({ text, language }) => (
              <InkText key={text} variant="h4" isLao={language === 'lo' || hasLao(text)}>
                {text}
              </InkText>
            ))}
            {!preview &&
              examples.map(({ source_text, target_text }) => (
                <Example key={source_text}>
                  <InkText colorVariant="secondary">{source_text}</InkText>
                  {target_text ? <InkText>{target_text}</InkText> : null}
                </Example>
              ))}
          </View>
        ),
      )}
    </>
  );
}

export function Example({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return <View style={[styles.example, { borderColor: colors.primary }]}>{children}</View>;
}

const styles = StyleSheet.create({
  sense: { gap: 8, paddingTop: 10, borderTopWidth: StyleSheet.hairlineWidth },
  example: { borderLeftWidth: 2, paddingLeft: 10, gap: 2 },
});
