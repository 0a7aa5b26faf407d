/*
 * Shows one pinyin item with its meanings in the current language and a button for its sample
 * sound. The card has no player: it compares `itemKey` with the host's `playingKey` to learn
 * whether the shared `audioState` concerns it, and sends a press up through `onPlay`. The only
 * state it keeps is the expiry stamp of a link that was found expired at a press.
 */
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { type TextPair, useText } from '../../core/i18n/useText';
import type { PlaybackDisplayState } from '../../design/playback/playbackState';
import type { PlainMaterial } from '../../learning/content/lessonRecords';
import { isLinkExpired, playbackOf } from '../../learning/data/audioLink';
import type { KeyedSound } from '../../learning/data/keyedPlayer';
import { AppButton, AppCard, AppText } from '../../ui';

const COPY = {
  syllable: ['完整音节', 'ພະຍາງ'],
  element: ['拼音', 'ພິນອິນ'],
  listen: ['听示范', 'ຟັງສຽງ'],
  pause: ['暂停', 'ຢຸດຊົ່ວຄາວ'],
  retry: ['重试播放', 'ລອງຫຼິ້ນອີກ'],
  expired: ['音频链接已过期，请刷新课时。', 'ລິ້ງສຽງໝົດອາຍຸ ກະລຸນາໂຫຼດບົດຮຽນໃໝ່'],
  unavailable: ['示范音频暂不可用', 'ສຽງຕົວຢ່າງຍັງບໍ່ພ້ອມ'],
  failed: ['播放失败，可以重试；这不代表你答错了。', 'ຫຼິ້ນສຽງບໍ່ສຳເລັດ ກະລຸນາລອງໃໝ່'],
} satisfies Record<string, TextPair>;

/**
 * Other states, loading included, fall back to `COPY.listen`.
 */
const TITLES: Partial<Record<PlaybackDisplayState, TextPair>> = {
  playing: COPY.pause,
  error: COPY.retry,
};

/** Beyond it, a long syllable would break into two lines. */
const LARGEST_SCALE = 1.25;

interface PinyinSoundCardProps<Material extends PlainMaterial> extends KeyedSound {
  readonly material: Material;
  readonly itemKey: string;
  /** Asks the host, which owns the one player of all its cards, to start or pause this sound. */
  readonly onPlay: (material: Material, itemKey: string) => void;
}

/** An initial, a final, a tone or a syllable, with its sound. */
export function PinyinSoundCard<Material extends PlainMaterial>({
  material,
  itemKey,
  onPlay,
  playingKey,
  audioState,
}: PinyinSoundCardProps<Material>) {
  const { lang } = useI18n();
  const { pick, isLao } = useText();
  // The passing of time causes no render, so a press that finds the link expired stores its stamp
  // here to redraw the card. The initial `undefined` is distinct from `null`, so a link with a
  // null expiry would not match before any press.
  const [expiredStamp, setExpiredStamp] = useState<string | null>();
  const { type, display, romanization, meanings } = material;
  const link = playbackOf(material.audio);
  // A function and not a value, so that a press checks the link again instead of relying on the
  // last render.
  const hasRunOut = () => link !== null && isLinkExpired(link, { unreadableExpires: true });
  // The stamp condemns one link, not the card. If a link stamped T1 was refused and a refresh
  // brings T2, the stamps differ, and the card can play again without a reset as long as T2 has
  // not run out.
  const expired = link !== null && (link.expiresAt === expiredStamp || hasRunOut());
  const playable = link !== null && !expired;
  const active = playingKey === itemKey;
  const state = active ? audioState : 'idle';
  // This looks at the shared player, whichever card is loading. While card A loads, card B counts
  // as `idle` but its button is disabled, and only A shows the loading sign.
  const loading = audioState === 'loading';

  function press(): void {
    // An expired link is not passed to the host: the press only records the stamp, and the card
    // then shows `COPY.expired` with its button disabled.
    if (hasRunOut()) setExpiredStamp(link?.expiresAt);
    else if (playable && !loading) onPlay(material, itemKey);
  }

  const silence = expired ? COPY.expired : COPY.unavailable;
  // A missing or expired link outranks a playback error. For a playable card without an error
  // `note` is false, and no line is drawn.
  const note = playable ? state === 'error' && COPY.failed : silence;
  return (
    <AppCard variant="outlined" testID={`pinyin-sound-${itemKey}`} style={styles.card}>
      <AppText variant="caption" colorVariant="secondary" isLao={isLao}>
        {pick(type === 'zh_syllable' ? COPY.syllable : COPY.element)}
      </AppText>
      <AppText bold center maxFontSizeMultiplier={LARGEST_SCALE} style={styles.display}>
        {display}
      </AppText>
      {Boolean(romanization) && romanization !== display && (
        <AppText center colorVariant="secondary">
          {romanization}
        </AppText>
      )}
      {meanings
        .filter(({ language }) => language === lang)
        .map(({ definition }) => (
          <AppText key={definition} center>
            {definition}
          </AppText>
        ))}
      <AppButton
        title={pick(TITLES[state] ?? COPY.listen)}
        context="learning"
        leadingIcon={<Volume2 size={20} />}
        playback={{
          state: playable ? state : 'unavailable',
          restartOnResume: true,
          objectLabel: display,
          idleLabel: isLao ? undefined : '播放发音',
        }}
        disabled={!playable || (loading && !active)}
        loading={loading && active}
        onPress={press}
        style={styles.button}
      />
      {note && (
        <AppText variant="caption" colorVariant="secondary" isLao={isLao} aria-live="polite">
          {pick(note)}
        </AppText>
      )}
    </AppCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  display: { fontSize: 64, lineHeight: 84 },
  button: { alignSelf: 'stretch', marginTop: 8 },
});
