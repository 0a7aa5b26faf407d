/*
 * Plays a dialogue made of several clips and tells its parent when it has been heard. The dialogue
 * player holds the position, the heard and failed flags and the playback state; the component
 * reads them through `useStore` and combines them with the availability of the clips.
 * `slowEnabled` chooses between two layouts, a simple button and a card with a speed switch. Both
 * start the same player, so readiness is worked out the same way for either.
 */
import Play from 'lucide-react-native/icons/play';
import Turtle from 'lucide-react-native/icons/turtle';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from '../../../core/state/useController';
import { PlaybackGlyph } from '../../../design/playback';
import { playbackOf } from '../../../learning/data/audioLink';
import { AppButton } from '../../../ui/button/AppButton';
import type { GameDialogueSegment, GameLanguage } from '../../api/questionRecords';
import { createDialoguePlayer } from '../../audio/dialoguePlayer';
import { isAvailable } from '../../audio/gamePlayer';
import { useGamePlayer } from '../../audio/useGameAudio';
import { AText } from '../../kit/AText';
import { AButton } from '../../kit/buttons';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard, APill } from '../../kit/surfaces';
import { Hint } from '../notes';

interface Props {
  readonly segments: readonly GameDialogueSegment[];
  readonly locale: GameLanguage;
  readonly disabled: boolean;
  readonly onReadyChange: (ready: boolean) => void;
  readonly slowEnabled: boolean;
  readonly footer?: ReactNode;
}

/**
 * Fixed bar heights in percent of the 26-high strip, so 50 gives a bar of 13. They are decoration
 * and don't follow the sound; the index serves as key because some heights repeat.
 */
const BARS = [45, 80, 60, 100, 50, 90, 70, 40, 85, 95, 55, 75, 60, 85, 50, 65].map(
  (height, key) => ({ height, key }),
);

export function GameComprehensionAudio({
  segments,
  locale,
  disabled,
  onReadyChange,
  slowEnabled,
  footer,
}: Props) {
  const palette = useCoursePalette();
  const copy = gameRendererCopy[locale];
  const player = useGamePlayer(createDialoguePlayer);
  const { position, heard, failed, state } = useStore(player);
  const [slow, setSlow] = useState(false);
  // One clip that can't be played makes the whole dialogue unavailable, and so does an empty list.
  const unavailable = segments.length === 0 || segments.some(({ audio }) => !isAvailable(audio));
  // Sums up the clips as text, such as `a:<url>|b:<status>`, with the status standing in where
  // there is no URL. The reset effect depends on this string, so a new array with the same clips
  // doesn't throw away what was heard.
  const signature = segments
    .map(({ id, audio }) => `${id}:${playbackOf(audio)?.url ?? audio.status}`)
    .join('|');
  // A failure or a missing clip takes readiness back even after the dialogue was heard.
  const ready = heard && !failed && !unavailable;
  // Position is null when no segment is current, so index 0 has to be told apart from it by an
  // explicit null check.
  const label = position === null ? undefined : segments[position]?.label;

  // biome-ignore lint/correctness/useExhaustiveDependencies: other clips have to be heard anew.
  useEffect(() => player.reset(), [player, signature]);
  // Reports the first value, normally false, as well as later changes. The callback should keep
  // its identity between renders, as a state setter does, or the effect runs again each time.
  useEffect(() => onReadyChange(ready), [onReadyChange, ready]);

  // Being false when nothing is wrong, this lets the simple layout fall through to its "listen
  // first" hint with `||`.
  const trouble = (unavailable || failed) && (
    <Hint aria-live="polite">{copy.audioUnavailable}</Hint>
  );

  // This layout plays at normal speed and doesn't show `footer`.
  if (!slowEnabled) {
    return (
      <View style={layout.tight}>
        {!unavailable && (
          <AppButton
            variant="secondary"
            fullWidth={false}
            title={copy.playDialogue}
            disabled={disabled}
            playback={{ state, media: 'audio', idleLabel: copy.playDialogue }}
            onPress={() => player.play(segments, false, false)}
          />
        )}
        {position !== null && (
          <Hint aria-live="polite">{`${copy.audio} ${position + 1}/${segments.length} · ${label}`}</Hint>
        )}
        {trouble || (!heard && <Hint>{copy.listenDialogueFirst}</Hint>)}
      </View>
    );
  }

  const off = disabled || unavailable;
  const playing = state === 'playing';
  const ink = off ? palette.onDisabled : palette.onPrimary;
  return (
    <ACard style={styles.card}>
      <View style={layout.spread}>
        <View style={[layout.shrink, styles.tag]}>
          <APill>情景对话录音</APill>
          <AText>听对话，抓取关键信息</AText>
        </View>
        <AButton
          secondary
          selected={slow}
          disabled={off}
          onPress={() => {
            // Switching the speed also starts playback. `slow` keeps its old value within this
            // handler, so the player is given `!slow`: the first press passes true, matching the
            // state about to be set.
            setSlow(!slow);
            player.play(segments, !slow, true);
          }}
        >
          <Turtle size={16} color={palette.pathLabel} />
          <AText size={11}>{slow ? '0.65x 慢速' : '1.0x 常速'}</AText>
        </AButton>
      </View>
      <View style={[layout.panel, layout.row, { backgroundColor: palette.canvas }]}>
        <AButton
          label="播放对话录音"
          disabled={off}
          style={styles.play}
          onPress={() => player.play(segments, slow, true)}
        >
          {playing ? (
            <PlaybackGlyph state="playing" size={24} color={ink} />
          ) : (
            <Play size={24} color={ink} fill={ink} />
          )}
        </AButton>
        <View style={[layout.fill, styles.tag]}>
          <View style={layout.spread}>
            <AText size={11}>{label ?? `${segments.length} 段对话`}</AText>
            <AText size={11} color={palette.primary}>
              {playing ? '播放中…' : '点击播放'}
            </AText>
          </View>
          <View aria-hidden style={[styles.bars, { opacity: playing ? 1 : 0.35 }]}>
            {BARS.map(({ height, key }) => (
              <View
                key={key}
                style={[styles.bar, { height: `${height}%`, backgroundColor: palette.primary }]}
              />
            ))}
          </View>
        </View>
      </View>
      {footer}
      {trouble}
    </ACard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 12 },
  tag: { gap: 4 },
  play: { width: 56, height: 56 },
  bars: { height: 26, flexDirection: 'row', alignItems: 'center', gap: 4 },
  bar: { flex: 1, borderRadius: 4 },
});
