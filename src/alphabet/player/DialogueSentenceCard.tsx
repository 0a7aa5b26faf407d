/*
 * Draws one sentence of a dialogue as a card or a chat bubble, with its speaker, translation,
 * phonetic text and buttons. The playback state of the line drives nearly all of its looks: the
 * status word, border, fill, glyph, hint and whether the play button can be pressed. The card
 * keeps no playback state of its own and asks for changes through onPlay and onKnowledge. The
 * sentence text and the decompose button lead to the same decompose function, which first cancels
 * the gesture.
 */
import Layers from 'lucide-react-native/icons/layers';
import type { ReactNode } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { twoDigits } from '../../core/i18n/twoDigits';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { PlaybackGlyph } from '../../design/playback';
import { useFontScale } from '../../design/typography/useFontScale';
import { useDecompositionGesture } from '../../learning/decomposition/useDecompositionGesture';
import { AppPressable, LaoText } from '../../ui';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { useHighlight, useSlowLoading } from './cardMotion';
import { DialogueText } from './DialogueText';
import { cardCopy, type LineState, lineActions, lineStatuses } from './playerCopy';

interface DialogueSentenceCardProps {
  readonly id: string;
  /**
   * Counts from zero; the number on the card and in the spoken status is one higher, so index 0
   * reads as 01 on the card.
   */
  readonly index: number;
  readonly role: string;
  /**
   * Placed on the outer side of the role with a dot between them, so the dot changes sides when
   * the line is on the right.
   */
  readonly roleMarker?: string | undefined;
  readonly right?: boolean;
  readonly original: string;
  /**
   * Missing and empty are treated alike: both show the untranslated text while translations are
   * switched on.
   */
  readonly translation?: string | undefined;
  readonly phonetic?: string | undefined;
  readonly showTranslation: boolean;
  readonly state: LineState;
  readonly language: LanguageCode;
  readonly reducedMotion: boolean;
  readonly onPlay: () => void;
  /** Asks for the sentence's decomposition. */
  readonly onKnowledge?: (() => void) | undefined;
  /**
   * Drawn last in the row of buttons, as it is handed in; the card adds no press handling to it.
   */
  readonly favorite?: ReactNode;
  readonly onLayout?: (event: LayoutChangeEvent) => void;
  /** The look of a chat bubble. */
  readonly conversation?: boolean;
}

/**
 * Takes the whole props of the card but reads just a few. A state without an entry in lineStatuses
 * shows no status, and the role then has the full width. The spoken label puts the line number
 * before the status, because a live announcement of the status word alone would not tell which
 * line it belongs to.
 */
function Speaker({ role, roleMarker, right, state, index, language }: DialogueSentenceCardProps) {
  const colors = useScenarioDialogueColors();
  const pair = lineStatuses[state];
  const status = pair && textsFor(language).pick(pair);
  return (
    <View style={[styles.speaker, right && styles.mirrored]}>
      {roleMarker ? (
        <DialogueText variant="caption" bold color={colors.outline}>
          {right ? `· ${roleMarker}` : `${roleMarker} ·`}
        </DialogueText>
      ) : null}
      <DialogueText
        variant="caption"
        medium
        colorVariant="secondary"
        style={[styles.fill, right && styles.atRight]}
      >
        {role}
      </DialogueText>
      {status && (
        <DialogueText
          variant="caption"
          aria-live="polite"
          accessibilityLabel={`${index + 1} ${status}`}
          color={state === 'error' ? colors.error : colors.outline}
          style={styles.status}
        >
          {status}
        </DialogueText>
      )}
    </View>
  );
}

export function DialogueSentenceCard(props: DialogueSentenceCardProps) {
  const { id, original, state, onKnowledge, right = false, conversation = false } = props;
  const { pick } = textsFor(props.language);
  const colors = useScenarioDialogueColors();
  const fontScale = useFontScale();
  // A bubble gives up 6% of the width, so that left and right can be told apart, just where there
  // is room for it. A window 390 wide at font scale 1 qualifies; the same window at 1.3, or one
  // 350 wide, keeps full-width lines.
  const standsApart = useWindowDimensions().width >= 360 && fontScale < 1.3 && conversation;
  // Returns a function that takes a resting colour and a highlighted one. Its results can be
  // animated values, so they go to Animated.View and not to a plain View.
  const lit = useHighlight(state, props.reducedMotion);
  const slow = useSlowLoading(state);
  // The hook is called on each render, as hooks must be, and the flag tells it whether this line
  // can be decomposed at all.
  const gesture = useDecompositionGesture(id, Boolean(onKnowledge));

  // Shared by the press, the long press and the button. The gesture is cancelled before the
  // request goes out, so that a press still being tracked on the sentence does not outlive it.
  function decompose(): void {
    gesture.cancel();
    onKnowledge?.();
  }

  // A busy line and a mute one both disable the play button, but only busy is announced as such.
  // An error or a pause leaves it enabled, so the listener can press again.
  const busy = state === 'loading' || state === 'buffering';
  const mute = state === 'unavailable';
  const failed = state === 'error';
  // In a conversation the right-hand speaker gets a different fill; on plain cards the right side
  // uses the ordinary surface colour.
  const rightFill = conversation ? colors.surfaceContainer : colors.surface;
  const edge = busy || state === 'paused' ? colors.outline : colors.outlineVariant;
  // The error colour is chosen before the highlight, so a failed line keeps its red border
  // whatever the highlight is doing. The fill has no such exception.
  const look = {
    backgroundColor: lit(right ? rightFill : colors.neutral, colors.surfaceContainer),
    borderColor: failed ? colors.error : lit(edge, colors.primary),
  };
  // A mute line bypasses the highlight here, so its button stays neutral.
  const buttonFill = mute ? colors.neutral : lit(colors.surface, colors.primary);
  // Used in all states but playing, where the glyph takes the surface colour to stand out against
  // the highlighted button.
  const restingGlyph = mute ? colors.onSurfaceVariant : colors.primary;
  // Yields at most one hint. Mute and failed exclude each other, being two values of one state,
  // and the slow hint comes last. When none applies the value is falsy and the row is left out.
  // The hint for a mute line is not announced live, while the other two are.
  const hint =
    (mute && lineActions.unavailable) || (failed && cardCopy.failed) || (slow && cardCopy.slow);

  return (
    <View
      testID={`dialogue-line-${id}`}
      onLayout={props.onLayout}
      style={[styles.line, right && styles.rightLine, standsApart && styles.apart]}
    >
      <Speaker {...props} />
      <Animated.View
        style={[
          styles.card,
          conversation && [styles.bubble, right ? styles.rightTail : styles.leftTail],
          look,
        ]}
      >
        <View style={styles.sentence}>
          <View style={styles.fill}>
            <LaoText
              variant="laoTitle"
              bold
              testID={`dialogue-original-${id}`}
              {...(onKnowledge && {
                // These handlers are spread in only when onKnowledge exists, so that other
                // sentences remain plain text without press behaviour. The gesture gets the line's
                // id at press-in and again at press, and decides itself whether to run decompose.
                onPressIn: () => gesture.pressIn(id),
                onPress: () => gesture.press(id, decompose),
                onLongPress: () => gesture.longPress(decompose),
              })}
              style={{ color: colors.onSurface }}
            >
              {original}
            </LaoText>
          </View>
          {!conversation && (
            <DialogueText variant="caption" isNum colorVariant="secondary">
              {twoDigits(props.index + 1)}
            </DialogueText>
          )}
        </View>
        {props.showTranslation && (
          <DialogueText color={colors.onSurface}>
            {props.translation || pick(cardCopy.untranslated)}
          </DialogueText>
        )}
        {props.phonetic ? (
          <DialogueText variant="caption" colorVariant="secondary">
            {props.phonetic}
          </DialogueText>
        ) : null}
        <View style={[styles.actions, { borderTopColor: colors.outlineVariant }]}>
          <PlaybackPressable
            role="button"
            accessibilityLabel={`${original} ${pick(lineActions[state])}`}
            aria-busy={busy}
            disabled={busy || mute}
            testID={`dialogue-play-${id}`}
            onPress={props.onPlay}
            style={styles.button}
          >
            <Animated.View style={[styles.button, { backgroundColor: buttonFill }]}>
              <PlaybackGlyph
                iconOnly
                state={state}
                color={state === 'playing' ? colors.surface : restingGlyph}
              />
            </Animated.View>
          </PlaybackPressable>
          {onKnowledge && (
            <AppPressable
              role="button"
              accessibilityLabel={`${pick(cardCopy.decompose)} ${original}`}
              testID={`dialogue-decompose-${id}`}
              onPress={decompose}
              style={styles.button}
            >
              <Layers size={20} color={colors.primary} />
            </AppPressable>
          )}
          {props.favorite}
        </View>
        {hint && (
          <DialogueText
            variant="caption"
            colorVariant="secondary"
            color={failed ? colors.error : undefined}
            aria-live={mute ? 'off' : 'polite'}
            style={styles.hint}
          >
            {pick(hint)}
          </DialogueText>
        )}
      </Animated.View>
    </View>
  );
}

/**
 * Later entries override earlier ones, so bubble must follow card, and the tail must follow
 * bubble: the corner goes from 16 to 20 to 4. Below the 640 limit a line at 100% looks the same at
 * either alignment, so it is the 94% of apart that makes the sides visible there.
 */
const styles = StyleSheet.create({
  line: { width: '100%', maxWidth: 640, alignSelf: 'flex-start', gap: 4 },
  rightLine: { alignSelf: 'flex-end' },
  apart: { width: '94%' },
  speaker: { minHeight: 22, flexDirection: 'row', alignItems: 'center', gap: 4 },
  mirrored: { flexDirection: 'row-reverse' },
  fill: { flex: 1 },
  atRight: { textAlign: 'right' },
  status: { maxWidth: 100 },
  card: { gap: 2, padding: 14, paddingBottom: 4, borderWidth: 2, borderRadius: 16 },
  bubble: { borderWidth: 1, borderRadius: 20 },
  leftTail: { borderTopLeftRadius: 4 },
  rightTail: { borderTopRightRadius: 4 },
  sentence: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    justifyContent: 'flex-end',
    gap: 8,
    marginTop: 8,
    paddingTop: 4,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
  },
  hint: { paddingBottom: 8, textAlign: 'right' },
});
