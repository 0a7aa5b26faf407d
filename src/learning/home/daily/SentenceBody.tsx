import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../../core/i18n/context';
import { MainTabIcon } from '../../../design/icons/MainTabIcon';
import { PlaybackContent } from '../../../design/playback/PlaybackContent';
import {
  isWaitingState,
  type PlaybackDisplayState,
  playbackLabel,
  playbackSnapshot,
} from '../../../design/playback/playbackState';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { useStartupReadOnly } from '../../../startup/presentation/readOnly';
import { AppButton } from '../../../ui/button/AppButton';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import { PlaybackPressable } from '../../../ui/pressable/PlaybackPressable';
import { isLinkExpired, playbackOf } from '../../data/audioLink';
import type { DailySentence } from '../../data/dailyRecords';
import { mainTranslation } from '../../data/materialTexts';
import { useScreenPlayer } from '../../data/useScreenPlayer';
import { DecompositionModal } from '../../decomposition/DecompositionModal';
import { useDecompositionGesture } from '../../decomposition/useDecompositionGesture';
import { HomeText } from '../HomeText';
import { dailyCopy } from './dailyCopy';
import { SentenceBookmark } from './SentenceBookmark';

interface SentenceBodyProps {
  readonly sentence: NonNullable<DailySentence['sentence']>;
  readonly date: string;
  readonly refresh: () => void;
  readonly refreshing: boolean;
}

export function SentenceBody({ sentence, date, refresh, refreshing }: SentenceBodyProps) {
  const palette = useTheme().colors.semantic.learningHome;
  const { lang } = useI18n();
  const copy = dailyCopy[lang];
  const { id, revisionId, material } = sentence;
  const readOnly = useStartupReadOnly();
  const decomposable = material.type === 'lo_sentence' && !readOnly;
  const [sheetOpen, setSheetOpen] = useState(false);
  const gesture = useDecompositionGesture(
    `${date}:${id}:${revisionId}`,
    decomposable && !sheetOpen,
  );
  const player = useScreenPlayer();
  const link = playbackOf(material.audio);
  const translation = mainTranslation(material);

  function open(): void {
    gesture.cancel();
    player.release();
    setSheetOpen(true);
  }

  function play(): void {
    gesture.cancel();
    if (player.state === 'playing') player.pause();
    else if (!link) return;
    else if (isLinkExpired(link)) refresh();
    else if (player.state === 'paused') player.resume();
    else void player.load(link.url);
  }

  function reload(): void {
    player.release();
    refresh();
  }

  function soundState(): PlaybackDisplayState {
    if (!link) return 'unavailable';
    return isLinkExpired(link) ? 'error' : playbackSnapshot(player);
  }

  const display = (
    <AppText
      bold
      testID="daily-sentence-text"
      style={[styles.sentence, { color: palette.dailyInk }]}
    >
      {material.display}
    </AppText>
  );

  return (
    <>
      <View style={styles.heading}>
        <View style={styles.besideBookmark}>
          <View style={[styles.label, { backgroundColor: palette.dailyPill }]}>
            <HomeText
              role="heading"
              bold
              maxFontSizeMultiplier={1.4}
              size={12}
              color={palette.greenInk}
            >
              {copy.label}
            </HomeText>
          </View>
        </View>
        <SentenceBookmark contentId={id} />
      </View>
      {decomposable ? (
        <AppPressable
          role="button"
          aria-label={material.display}
          accessibilityHint={copy.decomposeHint}
          feedback="none"
          onPressIn={() => gesture.pressIn(id)}
          onPress={() => gesture.press(id, open)}
          onLongPress={() => gesture.longPress(open)}
          onTouchCancel={gesture.cancel}
          style={styles.pressable}
        >
          {display}
        </AppPressable>
      ) : (
        display
      )}
      {translation ? (
        <AppText m3Role="bodyMedium" style={{ color: palette.dailySecondary }}>
          {translation}
        </AppText>
      ) : null}
      <View style={styles.footer}>
        <PlayButton state={soundState()} held={refreshing} onPress={play} />
        {decomposable && (
          <AppPressable
            role="button"
            aria-label={copy.decompose}
            hitSlop={4}
            onPress={open}
            style={[styles.pill, { backgroundColor: palette.dailyPill }]}
          >
            <MainTabIcon name="grid" size={16} color={palette.greenInk} />
            <HomeText bold size={13} color={palette.greenInk}>
              {copy.decompose}
            </HomeText>
            <MainTabIcon name="chevronDown" size={14} color={palette.greenInk} />
          </AppPressable>
        )}
      </View>
      {player.error ? (
        <View style={styles.failure}>
          <AppText role="alert" m3Role="bodySmall" colorVariant="error">
            {copy.playbackFailed}
          </AppText>
          <AppButton variant="ghost" title={copy.reload} onPress={reload} />
        </View>
      ) : null}
      {sheetOpen && (
        <DecompositionModal
          target={{ contentId: id, daily: { revisionId, date } }}
          onClose={() => setSheetOpen(false)}
          onRefreshSource={refresh}
        />
      )}
    </>
  );
}

interface PlayButtonProps {
  readonly state: PlaybackDisplayState;
  /** A new link is on its way. */
  readonly held: boolean;
  readonly onPress: () => void;
}

function PlayButton({ state, held, onPress }: PlayButtonProps) {
  const { greenInk, onAccent } = useTheme().colors.semantic.mainTabs;
  const { lang } = useI18n();
  const idle = lang === 'zh' ? '播放发音' : undefined;
  const busy = isWaitingState(state);
  const silent = state === 'unavailable';
  return (
    <PlaybackPressable
      role="button"
      aria-label={playbackLabel(state, lang, { idle })}
      aria-busy={busy}
      testID="daily-sentence-play"
      disabled={silent || held || busy}
      hitSlop={4}
      onPress={onPress}
      style={[styles.pill, { backgroundColor: greenInk }, silent && styles.silent]}
    >
      <PlaybackContent
        presentation={{ state, idleLabel: idle }}
        appearance="mainTabs"
        color={onAccent}
        fontSize={13}
        size={18}
      />
    </PlaybackPressable>
  );
}

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'space-between',
    gap: 8,
    marginTop: -8,
    marginRight: -8,
    marginBottom: -4,
  },
  besideBookmark: { flexShrink: 1, minHeight: 48, justifyContent: 'center' },
  label: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 14 },
  pressable: { borderRadius: 8, userSelect: 'none' },
  sentence: { fontSize: 24, lineHeight: 38 },
  footer: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 40,
    maxWidth: '100%',
    paddingHorizontal: 12,
    borderRadius: 999,
  },
  silent: { opacity: 0.55 },
  failure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
});
