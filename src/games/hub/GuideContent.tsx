/*
 * Shows a study guide for a set of library entries as up to three cards: notes, key sentences and
 * words. The merging, duplicate removal and limits happen in gatherGuide, and a card whose list is
 * empty is left out. Sentence and word tiles share one audio controller: a press starts playback
 * by item id, and the controller's state for that id decides how the tile looks. The only state
 * held here is whether the notes are unfolded.
 */
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PlaybackGlyph } from '../../design/playback';
import type { GameKeySentence, GameLibraryEntry } from '../api/knowledgeRecords';
import { isAvailable } from '../audio/gamePlayer';
import { useGameAudioController } from '../audio/useGameAudio';
import { AText } from '../kit/AText';
import { TextLink, Tile } from '../kit/buttons';
import { layout, useCoursePalette } from '../kit/look';
import { ACard, IconBox } from '../kit/surfaces';
import { gatherGuide, meaningIllustration, noteText } from './guideRules';

export function GuideContent({ entries }: { readonly entries: readonly GameLibraryEntry[] }) {
  const palette = useCoursePalette();
  const controller = useGameAudioController();
  // Folded, the card shows just the first note. The toggle appears from two notes on; with four it
  // reads 展开 4 条学习提示.
  const [expanded, setExpanded] = useState(false);
  // Notes come back without duplicates, which lets the note text serve as the React key below.
  const { notes, sentences, words } = gatherGuide(entries);

  // Builds the props that sentence and word tiles both spread, so the two kinds react alike. Items
  // whose audio is not available get a disabled tile, and a null text leaves the label with just
  // the verb.
  const playing = ({ id, text, audio }: GameKeySentence) => ({
    tone: controller.state(id, 1) === 'playing' ? ('selected' as const) : ('plain' as const),
    accessibilityLabel: `播放 ${text ?? ''}`,
    disabled: !isAvailable(audio),
    // The id and the 1 match those in the state lookups, so change them together or a tile may no
    // longer reflect its own playback. The void drops the call's result, because the press handler
    // returns nothing.
    onPress: () => void controller.play(id, audio, 1),
  });

  // Shared by both lists; a missing meaning renders an empty text element, not a placeholder.
  const meaning = (text: string | null | undefined) => (
    <AText size={11} weight="600" color={palette.pathLabel}>
      {text}
    </AText>
  );

  return (
    <View style={layout.stack}>
      {notes.length > 0 && (
        <ACard style={styles.card}>
          <View style={layout.row}>
            <IconBox size={28}>
              <Lightbulb size={16} color={palette.primary} />
            </IconBox>
            <AText size={14} accessibilityRole="header" style={layout.fill}>
              核心语法与语序秘诀
            </AText>
          </View>
          {(expanded ? notes : notes.slice(0, 1)).map((note) => (
            <AText key={note} size={13} weight="500">
              {noteText(note)}
            </AText>
          ))}
          {notes.length > 1 && (
            <TextLink
              title={expanded ? '收起学习提示' : `展开 ${notes.length} 条学习提示`}
              onPress={() => setExpanded(!expanded)}
            />
          )}
        </ACard>
      )}
      {sentences.length > 0 && (
        <ACard style={styles.card}>
          <AText size={14} accessibilityRole="header">
            本单元必背交际句（点击听发音）
          </AText>
          {sentences.map((sentence) => (
            <Tile key={sentence.id} {...playing(sentence)} style={layout.row}>
              <PlaybackGlyph
                iconOnly
                state={controller.state(sentence.id, 1)}
                size={20}
                color={palette.primary}
              />
              <View style={layout.fill}>
                <AText size={16}>{sentence.text}</AText>
                <AText size={11} weight="600" color={palette.primary}>
                  {sentence.pronunciation}
                </AText>
                {meaning(sentence.meaning)}
              </View>
            </Tile>
          ))}
        </ACard>
      )}
      {words.length > 0 && (
        <ACard style={styles.card}>
          <AText size={14} accessibilityRole="header">
            高频生词速览
          </AText>
          <View style={styles.words}>
            {words.map((word) => (
              <Tile key={word.id} {...playing(word)} style={[layout.row, styles.word]}>
                <AText size={20} allowFontScaling={false}>
                  {meaningIllustration(word.meaning)}
                </AText>
                <View style={layout.fill}>
                  <AText size={14}>{word.text}</AText>
                  {meaning(word.meaning)}
                </View>
              </Tile>
            ))}
          </View>
        </ACard>
      )}
    </View>
  );
}

/**
 * Two words at 48.5% fill 97% of a line, and space-between turns the remaining 3% into the column
 * gap. A wider tile or an added column gap could push the second word onto its own line. Six words
 * make three lines.
 */
const styles = StyleSheet.create({
  card: { padding: 14, gap: 10 },
  words: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  word: { width: '48.5%', paddingHorizontal: 8 },
});
