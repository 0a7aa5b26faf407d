import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useText } from '../../core/i18n/useText';
import { PlaybackGlyph } from '../../design/playback';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { pinyinDescription } from './pinyinDescription';
import type { PinyinFinal } from './pinyinTableApi';
import { tableCopy } from './tableCopy';
import { TableCard, TableText, useTablePalette } from './tableParts';
import { soundState, typeName } from './tableView';
import type { PinyinTable } from './usePinyinTable';

/** Shown in the Lao interface only. */
const IN_CHINESE = 'ຄຳອະທິບາຍພາສາຈີນ';

export function FinalCard({ table, final }: { table: PinyinTable; final: PinyinFinal }) {
  const palette = useTablePalette();
  const { lang } = useI18n();
  const { pick } = useText();
  const state = soundState(table, 'final');
  const whenSilent = state === 'paused' ? tableCopy.resumeFinal : tableCopy.playFinal;
  const descriptions = [final.mouthShape, final.pronunciationTips].flatMap(
    (text) => pinyinDescription(text, lang) ?? [],
  );
  return (
    <TableCard testID="pinyin-table-hero">
      <View style={styles.head}>
        <View style={[styles.letter, { backgroundColor: palette.selectedTone }]}>
          <TableText size={32} bold ink="primary">
            {final.label}
          </TableText>
        </View>
        <View style={styles.naming}>
          <TableText size={17} bold role="heading" style={styles.name}>
            {`${pick(typeName(final))} ${final.label}`}
          </TableText>
          <PlaybackPressable
            role="button"
            aria-label={pick(state === 'playing' ? tableCopy.pauseFinal : whenSilent)}
            disabled={table.fetchingAudio}
            testID="pinyin-table-final-audio"
            onPress={() => void table.play('final')}
            style={[
              styles.sound,
              { backgroundColor: palette.selection, boxShadow: `0 3px 8px ${palette.shadow}` },
            ]}
          >
            <PlaybackGlyph state={state} iconOnly size={22} color={palette.onPrimary} />
          </PlaybackPressable>
        </View>
      </View>
      <View style={[styles.notes, { borderColor: palette.outline }]}>
        <TableText size={13} bold ink="primary">
          {pick(final.finalType === 'single' ? tableCopy.basicSingle : typeName(final))}
        </TableText>
        {descriptions.map(({ text, original }) => (
          <View key={text}>
            {original && (
              <TableText size={12} ink="muted">
                {IN_CHINESE}
              </TableText>
            )}
            <TableText size={14} ink="secondary">
              {text}
            </TableText>
          </View>
        ))}
        {descriptions.length === 0 && (
          <TableText size={14} ink="muted">
            {pick(tableCopy.noDescription)}
          </TableText>
        )}
        {final.audio.status !== 'available' && (
          <TableText size={12} ink="muted">
            {pick(tableCopy.noFinalSound)}
          </TableText>
        )}
      </View>
    </TableCard>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  letter: {
    minWidth: 64,
    minHeight: 64,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 16,
  },
  // Goes under the letter box when large text has made that wide.
  naming: { flexGrow: 1, flexBasis: 170, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
  sound: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
  },
  notes: { gap: 6, paddingTop: 12, borderTopWidth: StyleSheet.hairlineWidth },
});
