import Volume2 from 'lucide-react-native/icons/volume-2';
import { memo, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { textsFor } from '../../core/i18n/useText';
import { PlaybackGlyph } from '../../design/playback';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { AText } from '../../games/kit/AText';
import { useCoursePalette } from '../../games/kit/look';
import { AppPressable, LaoText, normalizeLaoText } from '../../ui';
import type { LetterAudioState } from '../letters/letterPlayer';
import type { AlphabetLetter } from '../letters/letterRecords';
import { tableCopy } from './tableCopy';

interface AlphabetLetterCardProps {
  readonly item: AlphabetLetter;
  readonly cardWidth: number;
  readonly reducedMotion: boolean;
  readonly lao: boolean;
  readonly category: string;
  readonly selected: boolean;
  readonly highlighted: boolean;
  readonly audioState: LetterAudioState;
  readonly onPlay: (id: string) => void;
  readonly onPressIn: (id: string) => void;
  readonly onPressOut: (id: string) => void;
}

const EASING = Easing.out(Easing.cubic);

export const AlphabetLetterCard = memo(function AlphabetLetterCard(props: AlphabetLetterCardProps) {
  const { item, reducedMotion, selected, audioState } = props;
  const palette = useCoursePalette();
  const { pick } = textsFor(props.lao ? 'lo' : 'zh');
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (reducedMotion) scale.setValue(1);
    return () => scale.stopAnimation();
  }, [reducedMotion, scale]);

  function scaleTo(toValue: number, duration: number): void {
    if (reducedMotion) return;
    Animated.timing(scale, { ...BACKGROUND_ANIMATION, toValue, duration, easing: EASING }).start();
  }

  const busy = audioState === 'loading' || audioState === 'buffering';
  const status = busy ? tableCopy.loading : audioState === 'playing' && tableCopy.playing;
  const action = pick(item.noAudio ? tableCopy.unavailable : tableCopy.play);
  const borderColor = props.highlighted ? palette.primary : palette.outline;
  return (
    <Animated.View style={{ width: props.cardWidth, transform: [{ scale }] }}>
      <AppPressable
        role="button"
        accessibilityLabel={`${item.unicodeChar} ${action}`}
        accessibilityHint={[item.name, status && pick(status)].filter(Boolean).join(' · ')}
        aria-selected={selected}
        aria-busy={busy}
        disabled={item.noAudio}
        feedback="none"
        interactionSound={false}
        onPress={() => props.onPlay(item.id)}
        onPressIn={() => {
          props.onPressIn(item.id);
          scaleTo(0.95, 80);
        }}
        onPressOut={() => {
          props.onPressOut(item.id);
          scaleTo(1, 150);
        }}
        style={[styles.card, { backgroundColor: palette.surface, borderColor }]}
      >
        <View style={styles.top}>
          <View style={[styles.badge, { backgroundColor: palette.input }]}>
            <AText size={10} weight="600" color={palette.pathLabel}>
              {props.category}
            </AText>
          </View>
          {item.noAudio ? null : selected ? (
            <PlaybackGlyph
              state={audioState}
              size={13}
              color={palette.primary}
              idleIcon="volume"
              action="replay"
              testID={`alphabet-audio-${item.id}`}
            />
          ) : (
            <Volume2 size={13} color={palette.muted} />
          )}
        </View>
        <LaoText variant="laoHero" center style={[styles.letter, { color: palette.ink }]}>
          {normalizeLaoText(item.unicodeChar)}
        </LaoText>
        <AText center size={14} weight="600" color={palette.link}>
          {item.ipaPhonetic ? `/${item.ipaPhonetic}/` : '—'}
        </AText>
        <AText center numberOfLines={1} weight="400" color={palette.pathLabel}>
          {item.name || '—'}
        </AText>
      </AppPressable>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    minHeight: 150,
    justifyContent: 'space-between',
    padding: 8,
    borderWidth: 2,
    borderRadius: 16,
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 2 },
  badge: { flexShrink: 1, paddingHorizontal: 4, paddingVertical: 1, borderRadius: 6 },
  letter: { fontSize: 32, lineHeight: 50 },
});
