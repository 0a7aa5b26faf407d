import { type DimensionValue, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import type { PinyinToneReading } from './pinyinTableApi';
import { readingLabel } from './readingLabel';
import { tableCopy } from './tableCopy';
import { TableText, useTablePalette } from './tableParts';
import { isReference } from './tableView';

const TONE_MARKS = ['—', '／', 'ˇ', '＼'];

interface ToneCardProps {
  readonly reading: PinyinToneReading;
  readonly width: DimensionValue;
  readonly readingSize: number;
  readonly selected: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
}

export function ToneCard({ reading, width, readingSize, selected, ...press }: ToneCardProps) {
  const palette = useTablePalette();
  const { text, pick } = useText();
  const { tone, examples, audio } = reading;
  const label = readingLabel(reading.pinyin);
  const accent = selected ? 'primary' : 'secondary';
  const note = (words: string) => (
    <TableText size={11} center ink="muted">
      {words}
    </TableText>
  );
  return (
    <PlaybackPressable
      {...press}
      role="button"
      aria-label={`${label} ${tone} ${pick(tableCopy.tone)}`}
      aria-selected={selected}
      testID={`pinyin-tone-${tone}`}
      style={[
        styles.card,
        {
          width,
          backgroundColor: selected ? palette.selectedTone : palette.low,
          borderColor: selected ? palette.selection : palette.outline,
        },
      ]}
    >
      <View style={styles.body}>
        <TableText size={readingSize} center bold ink={selected ? 'primary' : 'ink'}>
          {label}
        </TableText>
        {examples.length > 0 ? (
          <TableText size={15} center>
            {examples.map(({ character }) => character).join('、')}
          </TableText>
        ) : (
          note(pick(tableCopy.noExamples))
        )}
        {examples.some(isReference) && note(pick(tableCopy.referenceExamples))}
      </View>
      <View
        style={[styles.foot, { borderColor: selected ? palette.selectedDivider : palette.outline }]}
      >
        <TableText size={12} ink={accent}>
          {text(`${tone}声`, `${tone} ສຽງ`)}
        </TableText>
        <TableText size={12} ink={accent}>
          {TONE_MARKS[tone - 1] ?? ''}
        </TableText>
      </View>
      {audio.status !== 'available' && note(pick(tableCopy.noSound))}
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: 4, paddingVertical: 8, borderWidth: 1, borderRadius: 12 },
  body: { flexGrow: 1, gap: 2, paddingBottom: 8 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 4,
    paddingTop: 6,
    borderTopWidth: 1,
  },
});
