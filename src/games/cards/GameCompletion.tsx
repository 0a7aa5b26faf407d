/*
 * Draws the end of a lesson in two independent parts. GameCompletion turns the summary's numbers
 * into a badge, a heading, a sentence and three tiles, and has no behaviour beyond that.
 * GameWordRecap lists the learned words as buttons that play their sound again. Its rows share a
 * single audio controller, which tells each row whether its own clip is the one now loaded.
 */
import BookOpenCheck from 'lucide-react-native/icons/book-open-check';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../core/i18n/useText';
import { PlaybackGlyph } from '../../design/playback';
import { AppPressable } from '../../ui/pressable/AppPressable';
import type { GameSummary } from '../api/attemptRecords';
import type { GameKnowledgeItem } from '../api/knowledgeRecords';
import type { GameLanguage } from '../api/questionRecords';
import { isAvailable } from '../audio/gamePlayer';
import { useGameAudioController } from '../audio/useGameAudio';
import { ArgonReveal } from '../kit/ArgonReveal';
import { AText } from '../kit/AText';
import { layout, toneStyle, useCoursePalette } from '../kit/look';
import { ACard, GameCard, IconBox } from '../kit/surfaces';

/**
 * These figures may be missing; each is then shown as 0, while a real 0 is kept as it is.
 */
type Props = Pick<GameSummary, 'knowledgeCount' | 'answered' | 'corrected' | 'accuracy'> & {
  readonly locale: GameLanguage;
};

export function GameCompletion({ knowledgeCount, answered, corrected, accuracy, locale }: Props) {
  const palette = useCoursePalette();
  const { text } = textsFor(locale);
  // The order matters, since the tile at index 0 gets the selected look. Each label is also the
  // key of its tile, so the three must differ in every language. The accuracy is printed without
  // rounding: 87.5 reads "87.5%".
  const figures: [figure: ReactNode, label: string][] = [
    [knowledgeCount ?? 0, text('已学知识点', 'ຄວາມຮູ້ທີ່ຮຽນ')],
    [`${accuracy ?? 0}%`, text('答题准确率', 'ຄວາມຖືກຕ້ອງ')],
    [answered ?? 0, text('作答题数', 'ຈຳນວນຂໍ້ທີ່ຕອບ')],
  ];
  return (
    <ArgonReveal style={styles.whole}>
      <IconBox size={96} style={[styles.award, toneStyle(palette, 'filled')]}>
        <BookOpenCheck size={48} color={palette.onPrimary} />
        <View style={[styles.ribbon, { backgroundColor: palette.pathDone }]}>
          <AText size={11}>完成</AText>
        </View>
      </IconBox>
      <AText center size={24} accessibilityRole="header">
        {text('ເກັ່ງຫຼາຍ! 课时完成', 'ເກັ່ງຫຼາຍ! ຮຽນສຳເລັດ')}
      </AText>
      <AText center weight="600" color={palette.pathLabel}>
        {`已学习 ${knowledgeCount ?? 0} 个知识点 · 作答 ${answered ?? 0} 题 · 巩固 ${corrected ?? 0} 项`}
      </AText>
      <View style={styles.figures}>
        {figures.map(([figure, label], index) => (
          <ACard key={label} style={[styles.figure, index === 0 && toneStyle(palette, 'selected')]}>
            <AText size={20} color={index === 0 ? palette.primary : palette.ink}>
              {figure}
            </AText>
            <AText center size={11} weight="700" color={palette.pathLabel}>
              {label}
            </AText>
          </ACard>
        ))}
      </View>
    </ArgonReveal>
  );
}

export function GameWordRecap({ items }: { readonly items: readonly GameKnowledgeItem[] }) {
  const palette = useCoursePalette();
  // One controller for the whole list means that starting a word replaces the one before it, and a
  // second press on a playing word pauses it. As no resolver is given, a word plays only while its
  // link is fresh.
  const controller = useGameAudioController();
  // Must follow the two hooks above, which have to run even when the list is empty.
  if (items.length === 0) return null;
  // A row is disabled and its glyph dimmed by the same availability test that play makes itself.
  // The rate passed to play and to state must be equal, here 1, because the controller answers
  // idle for any other rate and the glyph would never change.
  return (
    <GameCard style={styles.recap}>
      <View style={layout.spread}>
        <AText>{`本课学习词汇 (${items.length})`}</AText>
        <AText size={11} color={palette.primary}>
          点击复听发音
        </AText>
      </View>
      {items.map(({ id, text, pronunciation, meaning, audio }) => (
        <AppPressable
          key={id}
          accessibilityRole="button"
          accessibilityLabel={`复听 ${text ?? ''}`}
          disabled={!isAvailable(audio)}
          style={[layout.panel, layout.row, { backgroundColor: palette.canvas }]}
          onPress={() => void controller.play(id, audio, 1)}
        >
          <View style={[layout.wrap, layout.fill]}>
            <AText size={16}>{text}</AText>
            {Boolean(pronunciation) && (
              <AText size={11} weight="600" color={palette.primary}>{`/${pronunciation}/`}</AText>
            )}
            <AText weight="600" color={palette.pathLabel}>
              {meaning}
            </AText>
          </View>
          <PlaybackGlyph
            iconOnly
            size={18}
            state={controller.state(id, 1)}
            color={isAvailable(audio) ? palette.primary : palette.onDisabled}
          />
        </AppPressable>
      ))}
    </GameCard>
  );
}

/**
 * The ribbon is placed absolutely, and its negative offsets push it past the top right corner of
 * the badge. The tiles grow from a minimum width of 88 and wrap: three of them with two gaps of 8
 * need 280, and in less room the last moves to a new row.
 */
const styles = StyleSheet.create({
  whole: { alignItems: 'center', gap: 12, paddingTop: 24 },
  award: { borderBottomWidth: 6 },
  ribbon: {
    position: 'absolute',
    top: -8,
    right: -14,
    borderRadius: 999,
    paddingHorizontal: 8,
    paddingVertical: 2,
  },
  figures: { alignSelf: 'stretch', flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  figure: { flexGrow: 1, minWidth: 88, alignItems: 'center', padding: 10 },
  recap: { padding: 16, gap: 8 },
});
