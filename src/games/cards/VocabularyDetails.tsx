import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../core/i18n/useText';
import { PlaybackGlyph } from '../../design/playback';
import { useFontScale } from '../../design/typography/useFontScale';
import type { GameVocabularyCard, GameWordPart } from '../api/knowledgeRecords';
import type { GameLanguage } from '../api/questionRecords';
import { type Clip, isAvailable } from '../audio/gamePlayer';
import { SpeakerButton } from '../audio/SpeakerButton';
import type { GameAudioController } from '../audio/useGameAudio';
import { AText } from '../kit/AText';
import { Tile } from '../kit/buttons';
import { layout, useCoursePalette } from '../kit/look';
import { tileWidth, useMeasuredWidth } from '../kit/useMeasuredWidth';
import { exampleClipId, partClipId } from './itemClips';

interface Props {
  readonly card: GameVocabularyCard;
  /** The learned language is Lao. */
  readonly lao: boolean;
  readonly locale: GameLanguage;
  readonly showPhonetics: boolean;
  readonly controller: GameAudioController;
}

/** What a word's card holds below its divider: parts, mapping and example. */
export function VocabularyDetails({ card, lao, locale, showPhonetics, controller }: Props) {
  const palette = useCoursePalette();
  const { text } = textsFor(locale);
  const [row, onLayout] = useMeasuredWidth(76);
  const width = useFontScale() > 1.25 ? '100%' : tileWidth(row, 2, 8);
  const { breakdown, mapping, example } = card;
  const panel = [layout.panel, { backgroundColor: palette.canvas }];

  const silence = (id: string, audio: Clip) =>
    (!isAvailable(audio) || controller.failed(id)) && (
      <AText size={10} weight="600" color={palette.onError}>
        {text('音频暂不可用', 'ສຽງຍັງບໍ່ພ້ອມ')}
      </AText>
    );

  function partTile(part: GameWordPart, index: number) {
    const id = partClipId(part.id);
    const state = controller.state(id, 1);
    const sounding = state === 'playing' || state === 'buffering';
    const facts = [showPhonetics && part.pronunciation, part.meaning];
    return (
      <Tile
        key={`${index}:${id}`}
        tone={sounding ? 'selected' : 'plain'}
        accessibilityLabel={text('播放词素 ', 'ຟັງ ') + (part.text ?? '')}
        aria-busy={state === 'buffering'}
        aria-selected={sounding}
        disabled={!isAvailable(part.audio)}
        style={{ width }}
        onPress={() => void controller.play(id, part.audio, 1, true)}
      >
        <View style={layout.row}>
          <AText size={18} isLao={lao}>
            {part.text}
          </AText>
          {sounding && <PlaybackGlyph iconOnly state={state} size={14} color={palette.primary} />}
        </View>
        <AText center size={11} weight="600" color={palette.pathLabel}>
          {facts.filter(Boolean).join(' · ')}
        </AText>
        {silence(id, part.audio)}
      </Tile>
    );
  }

  const exampleId = exampleClipId(example?.contentId);
  return (
    <View style={[styles.details, { borderColor: palette.divider }]}>
      <AText size={11} color={palette.muted}>
        {text('字形与词素拆解（点击可单读）', 'ຮູບຄຳແລະສ່ວນປະກອບ (ແຕະເພື່ອຟັງ)')}
      </AText>
      {breakdown.mode === 'whole_word' ? (
        <AText weight="500">{breakdown.note}</AText>
      ) : (
        <View style={styles.grid} onLayout={onLayout}>
          {breakdown.parts.map(partTile)}
        </View>
      )}
      {mapping && (
        <View style={panel}>
          <AText center size={28}>
            {mapping.targetText}
          </AText>
          <AText center weight="500">
            {mapping.explanation}
          </AText>
        </View>
      )}
      {example && (
        <View style={panel}>
          <View style={layout.row}>
            <View style={layout.fill}>
              <AText size={11} color={palette.muted}>
                {text('情景地道例句', 'ຕົວຢ່າງການໃຊ້')}
              </AText>
              <AText size={16} isLao={lao}>
                {example.text}
              </AText>
              {showPhonetics && Boolean(example.pronunciation) && (
                <AText size={11} weight="600" color={palette.primary}>
                  {example.pronunciation}
                </AText>
              )}
              <AText weight="500" color={palette.pathLabel}>
                {example.meaning}
              </AText>
            </View>
            <SpeakerButton
              size={36}
              label={text('播放例句', 'ຟັງຕົວຢ່າງ')}
              state={controller.state(exampleId, 1)}
              disabled={!isAvailable(example.audio)}
              onPress={() => void controller.play(exampleId, example.audio, 1, true)}
            />
          </View>
          {silence(exampleId, example.audio)}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  details: { borderTopWidth: 1, paddingTop: 14, gap: 10 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
