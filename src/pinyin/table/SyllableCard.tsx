import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useText } from '../../core/i18n/useText';
import { PlaybackContent, playbackLabel } from '../../design/playback';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { soundKey } from './pinyinTable';
import type { PinyinFinal, PinyinSyllable } from './pinyinTableApi';
import { ToneCard } from './ToneCard';
import { tableCopy } from './tableCopy';
import { TableCard, TableText, useTablePalette } from './tableParts';
import { dataCredit, soundState, spellingNotes, type TableLayout } from './tableView';
import type { PinyinTable } from './usePinyinTable';

interface SyllableCardProps {
  readonly table: PinyinTable;
  readonly final: PinyinFinal;
  readonly syllable: PinyinSyllable;
  readonly layout: TableLayout;
}

/** The chosen syllable in its tones. */
export function SyllableCard({ table, final, syllable, layout }: SyllableCardProps) {
  const palette = useTablePalette();
  const { lang } = useI18n();
  const { pick, isLao } = useText();
  const { base, initial, tones } = syllable;
  const chosen = tones.find(({ tone }) => tone === table.tone);
  const state = soundState(table, soundKey(base, table.tone));
  const idleLabel = isLao ? undefined : '播放音节';
  const credit = dataCredit(syllable);
  return (
    <TableCard testID="pinyin-table-current">
      <View style={styles.head}>
        <View style={styles.naming}>
          <TableText size={12} ink="muted" role="heading">
            {pick(tableCopy.current)}
          </TableText>
          <TableText size={32} bold>
            {base}
          </TableText>
          <TableText size={13} ink="secondary">
            {`${initial || pick(tableCopy.zeroInitial)} + ${final.value}`}
          </TableText>
        </View>
        <PlaybackPressable
          role="button"
          aria-label={playbackLabel(state, lang, { idle: idleLabel })}
          disabled={table.fetchingAudio || !chosen?.contentId}
          testID="pinyin-table-syllable-audio"
          onPress={() => chosen && void table.play(chosen)}
          style={[
            styles.sound,
            !isLao && styles.inset,
            { backgroundColor: palette.selection },
            !chosen?.contentId && styles.mute,
          ]}
        >
          <PlaybackContent
            presentation={{ state, idleLabel }}
            color={palette.onPrimary}
            fontSize={14}
            size={18}
            testID="pinyin-table-syllable-feedback"
          />
        </PlaybackPressable>
      </View>
      <View style={styles.tones}>
        {tones.map((reading) => (
          <ToneCard
            key={reading.tone}
            reading={reading}
            width={layout.toneCardWidth}
            readingSize={layout.readingSize(base)}
            selected={reading.tone === table.tone}
            disabled={table.fetchingAudio}
            onPress={() => void table.play(reading)}
          />
        ))}
      </View>
      {spellingNotes(syllable, final)
        .map(pick)
        .map((note) => (
          <TableText key={note} size={13} ink="secondary">
            {note}
          </TableText>
        ))}
      {credit && (
        <TableText size={11} ink="muted">
          {credit}
        </TableText>
      )}
    </TableCard>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
  },
  naming: { flexShrink: 1 },
  sound: { minHeight: 48, justifyContent: 'center', borderRadius: 24 },
  /** Lao labels keep room enough at their sides, and more would not fit in large text. */
  inset: { paddingHorizontal: 16 },
  mute: { opacity: 0.4 },
  tones: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
});
