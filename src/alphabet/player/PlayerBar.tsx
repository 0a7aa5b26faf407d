/*
 * Draws the bar for playing the whole list: status, time, the play button, a progress track and,
 * while the run is waiting, a button to skip. What it shows is worked out by barOf from the view
 * on each render, so the bar itself keeps no state. Presses go straight to the callbacks on the
 * view and not through onAction.
 */
import SkipForward from 'lucide-react-native/icons/skip-forward';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { PlaybackGlyph } from '../../design/playback';
import { AppPressable } from '../../ui';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { DialogueText } from './DialogueText';
import type { DialoguePlayerView } from './dialogueRecords';
import { playerCopy, wordsFor } from './playerCopy';
import { barOf } from './playerRules';

interface Props {
  readonly view: DialoguePlayerView;
  /**
   * Chooses the heading through wordsFor, and is handed to barOf as well so that its texts can
   * match.
   */
  readonly expressionMode: boolean;
  readonly language: LanguageCode;
}

/**
 * DialogueScreen mounts this only when there are lines and the view has onPlayAll. The skip button
 * needs both a waiting run and an onSkipQueue, so a view without that callback does not offer it.
 */
export function PlayerBar({ view, expressionMode, language }: Props) {
  const { pick } = textsFor(language);
  const colors = useScenarioDialogueColors();
  // Busy and starting are separate on purpose of use: busy is just announced on the play button,
  // while starting disables it. A run that is busy but no longer starting can therefore still be
  // pressed.
  const bar = barOf(view, expressionMode, language);
  return (
    <View testID="dialogue-player" style={[styles.bar, { borderTopColor: colors.outlineVariant }]}>
      <View style={styles.row}>
        <View style={[styles.speaker, { backgroundColor: colors.surfaceContainer }]}>
          <Volume2 size={18} color={colors.primary} />
        </View>
        <View style={styles.words}>
          <DialogueText bold color={colors.onSurface}>
            {pick(wordsFor(expressionMode).bar)}
          </DialogueText>
          <View style={styles.facts}>
            <DialogueText variant="caption" colorVariant="secondary" aria-live="polite">
              {bar.status}
            </DialogueText>
            <DialogueText variant="caption" colorVariant="secondary" isNum>
              {bar.time}
            </DialogueText>
          </View>
        </View>
        <PlaybackPressable
          role="button"
          accessibilityLabel={bar.label}
          aria-busy={bar.busy}
          disabled={bar.starting}
          testID="dialogue-play-all"
          onPress={() => view.onPlayAll?.()}
          style={[styles.play, { backgroundColor: colors.primary }]}
        >
          <PlaybackGlyph iconOnly state={bar.glyph} color={colors.onPrimary} />
        </PlaybackPressable>
      </View>
      <View style={[styles.track, { backgroundColor: colors.outlineVariant }]}>
        <View
          style={[styles.track, { width: `${bar.share * 100}%`, backgroundColor: colors.primary }]}
        />
      </View>
      {bar.waiting && view.onSkipQueue && (
        <AppPressable
          role="button"
          accessibilityLabel={pick(playerCopy.skip)}
          onPress={() => view.onSkipQueue?.()}
          style={styles.skip}
        >
          <SkipForward size={18} color={colors.outline} />
          <DialogueText medium color={colors.outline}>
            {pick(playerCopy.skip)}
          </DialogueText>
        </AppPressable>
      )}
    </View>
  );
}

/**
 * The const assertion keeps the values as literal types. Without it they would widen to string
 * once spread below, and the style types would not accept them.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The track style is used twice, for the groove and for the filled part within it, so both keep
 * the same height and rounding. The filled part adds a width from bar.share, a fraction: 0.25
 * becomes 25%. In play and speaker the radius is half the side, which makes them circles, so
 * change size and radius together.
 */
const styles = StyleSheet.create({
  bar: {
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  speaker: { ...centred, width: 36, height: 36, borderRadius: 18 },
  words: { flex: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8 },
  play: { ...centred, width: 46, height: 46, borderRadius: 23 },
  track: { height: 4, borderRadius: 2 },
  skip: {
    ...centred,
    minHeight: 44,
    alignSelf: 'flex-end',
    flexDirection: 'row',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 12,
  },
});
