/*
 * Draws one half of a pair, either what was sent or its translation: a language tag, the action
 * buttons, the text and a note on its speech. Both halves run through the same components, and
 * `factsOf` picks the fields of the side in question, so the rest seldom asks which side it is. A
 * translation that is not there yet is replaced by a progress line or a retry. Nothing is stored
 * here; presses go to the callbacks in `PairActions` with the entry and, where it matters, the
 * side.
 */
import Copy from 'lucide-react-native/icons/copy';
import { StyleSheet, View } from 'react-native';
import { type LanguageCode, oppositeLanguage } from '../../../core/i18n/languageProfile';
import { PlaybackGlyph, playbackLabel } from '../../../design/playback';
import { isWaitingState, type PlaybackDisplayState } from '../../../design/playback/playbackState';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { FavoriteButton } from '../../../ui/favorite/FavoriteButton';
import { PlaybackPressable } from '../../../ui/pressable/PlaybackPressable';
import { DelayedActivityIndicator } from '../../../ui/states/DelayedActivityIndicator';
import { LaoText } from '../../../ui/symbols/LaoText';
import { RoundButton } from '../../common/RoundButton';
import { audioOf, sideKey } from '../../jobs/jobRules';
import type { TranslationSide } from '../../jobs/translationTypes';
import { conversationCopy } from '../conversationCopy';
import type { ConversationEntry } from '../conversationEntry';
import { Line, Retry } from './PairNotes';
import type { PairActions } from './viewProps';

/**
 * Kept flat, because the memo in `TranslationPair` compares these one by one. Busy flags without a
 * prefix belong to the translation, those with `source` to what was sent.
 */
export interface PairProps extends PairActions {
  readonly entry: ConversationEntry;
  /** Of the interface. */
  readonly language: LanguageCode;
  /**
   * Multiplied into the entry's font size by hand, as the text itself has system scaling off.
   */
  readonly textScale: number;
  /**
   * A side key made by `sideKey`, not an entry id; the history passes null when neither half owns
   * the playback.
   */
  readonly playbackOwnerId: string | null;
  readonly playbackState: PlaybackDisplayState;
  readonly favoriteBusy: boolean;
  readonly sourceFavoriteBusy: boolean;
  readonly audioBusy: boolean;
  readonly sourceAudioBusy: boolean;
  /**
   * True as soon as any pair in the list is selected, not just this one.
   */
  readonly selectionMode: boolean;
  readonly selected: boolean;
  readonly deleting: boolean;
}

interface HalfProps {
  readonly pair: PairProps;
  readonly side: TranslationSide;
}

/**
 * With the slop on both sides, a button of 30 can be touched over 30 + 2 × 6 = 42.
 */
const ACTION_SIZE = 30;
/**
 * The gap between buttons is twice this, so neighbouring touch areas meet without overlapping.
 * Change them together.
 */
const ACTION_SLOP = 6;

/**
 * Used only for the visible tag, which stays the same in both interface languages.
 */
const languageTag = (language: string) => (language === 'lo' ? 'lao' : 'zh');

/**
 * An entry stores just its target language, so the source's language is the opposite one.
 * `sourceBookmarked` may be absent, which counts as not saved.
 */
function factsOf({ pair, side }: HalfProps) {
  const { entry } = pair;
  const isSource = side === 'source';
  return {
    text: isSource ? entry.source : entry.translation,
    textLanguage: isSource ? oppositeLanguage(entry.target) : entry.target,
    speech: isSource ? entry.sourceAudioStatus : entry.audioStatus,
    saved: isSource ? (entry.sourceBookmarked ?? false) : entry.bookmarked,
    favoriteBusy: isSource ? pair.sourceFavoriteBusy : pair.favoriteBusy,
    audioBusy: isSource ? pair.sourceAudioBusy : pair.audioBusy,
  };
}

/**
 * The order of the checks matters: work in progress comes before availability, so a half whose
 * speech is being made shows that and not 'unavailable'.
 */
function buttonState(half: HalfProps): PlaybackDisplayState {
  const { entry, playbackOwnerId, playbackState } = half.pair;
  const { speech, audioBusy } = factsOf(half);
  // A busy request means different things by status: after 'failed' the speech is being generated
  // again, while with 'ready' it exists and is only being loaded.
  if (speech === 'loading' || (audioBusy && speech !== 'ready')) return 'generating';
  if (audioBusy) return 'loading';
  // A 'ready' status is not enough; the entry must also hold audio for this side.
  if (speech !== 'ready' || !audioOf(entry, half.side)) return 'unavailable';
  // The playback state is shared by the pair, so the half that does not own it must show 'idle'.
  return playbackOwnerId === sideKey(entry.id, half.side) ? playbackState : 'idle';
}

/**
 * `onSelect` is undefined when the pair cannot be selected, and is kept out of `half` because only
 * the text uses it.
 */
export function PairHalf({
  onSelect,
  ...half
}: HalfProps & { onSelect: (() => void) | undefined }) {
  const palette = useTheme().colors.semantic.stitchConversation;
  const { pair, side } = half;
  const { text, textLanguage } = factsOf(half);
  const copy = conversationCopy[pair.language];
  const translated = pair.entry.status === 'translated';
  // What was sent can be shown and copied at once; the other half needs a finished translation.
  const hasText = translated || side === 'source';
  return (
    <View style={styles.half}>
      <View style={styles.toolbar}>
        <View style={[styles.tag, { backgroundColor: palette[`${side}Badge`] }]}>
          <AppText
            variant="caption"
            isLao={pair.language === 'lo'}
            style={{ color: side === 'source' ? palette.secondary : palette.primary }}
          >
            {`${copy[side].tag} · ${languageTag(textLanguage)}`}
          </AppText>
        </View>
        {hasText && <Actions {...half} />}
      </View>
      {hasText ? (
        <EntryText
          value={text}
          language={textLanguage}
          scale={pair.textScale}
          translated={side === 'target'}
          onSelect={onSelect}
          selectLabel={copy.selectHint}
        />
      ) : (
        <Untranslated {...pair} />
      )}
      {translated && <SpeechNote {...half} />}
    </View>
  );
}

/**
 * Playing and copying are offered whenever there is text, saving only once the entry is
 * translated.
 */
function Actions(half: HalfProps) {
  const palette = useTheme().colors.semantic.stitchConversation;
  const { pair, side } = half;
  const { entry, language, selectionMode } = pair;
  const { text, saved, favoriteBusy } = factsOf(half);
  const copy = conversationCopy[language][side];
  // The three states in which a press could not start or stop anything disable the button; 'idle'
  // and the playing states leave it active.
  const state = buttonState(half);
  // Opacity alone would leave the buttons pressable. `TranslationPair` turns off pointer events on
  // both halves during selection, so keep the two in step.
  return (
    // They keep their room while hidden, so that selecting moves nothing.
    <View style={[styles.actions, selectionMode && styles.hidden]}>
      <ConversationPlaybackButton
        label={copy.speech}
        state={state}
        language={language}
        disabled={state === 'unavailable' || state === 'generating' || state === 'loading'}
        onPress={() => pair.onPlay(entry, side)}
      />
      <RoundButton
        label={copy.copy}
        size={ACTION_SIZE}
        hitSlop={ACTION_SLOP}
        onPress={() => pair.onCopy(text)}
      >
        <Copy size={18} color={palette.muted} />
      </RoundButton>
      {entry.status === 'translated' && (
        <FavoriteButton
          iconOnly
          size={18}
          isLao={language === 'lo'}
          color={palette.muted}
          activeColor={palette.primary}
          selected={saved}
          busy={favoriteBusy}
          objectLabel={text}
          hitSlop={ACTION_SLOP}
          onPress={() => pair.onFavorite(entry, side)}
          style={styles.action}
        />
      )}
    </View>
  );
}

/**
 * `disabled` is passed in next to `state` and not derived from it, so the caller must keep them
 * consistent.
 */
interface PlaybackButtonProps {
  readonly label: string;
  readonly state: PlaybackDisplayState;
  readonly disabled: boolean;
  readonly language: LanguageCode;
  readonly onPress: () => void;
}

/**
 * The spoken label puts the playback state before the name of the action, as the glyph carries no
 * text of its own. `press` holds what is left, `disabled` and `onPress`.
 */
function ConversationPlaybackButton({ label, state, language, ...press }: PlaybackButtonProps) {
  const { muted, primary } = useTheme().colors.semantic.stitchConversation;
  return (
    <PlaybackPressable
      {...press}
      role="button"
      aria-label={`${playbackLabel(state, language, { pauseBuffering: true })} · ${label}`}
      aria-busy={isWaitingState(state)}
      hitSlop={ACTION_SLOP}
      style={styles.action}
    >
      <PlaybackGlyph
        state={state}
        iconOnly
        idleIcon="volume"
        size={18}
        color={state === 'idle' || state === 'unavailable' ? muted : primary}
      />
    </PlaybackPressable>
  );
}

interface EntryTextProps {
  readonly value: string;
  readonly language: string;
  readonly scale: number;
  readonly translated: boolean;
  /**
   * Left undefined, it also removes the hint and the action from screen readers.
   */
  readonly onSelect: (() => void) | undefined;
  readonly selectLabel: string;
}

/**
 * Lao goes through its own text component and gets taller lines.
 */
function EntryText({ value, language, scale, translated, onSelect, selectLabel }: EntryTextProps) {
  const palette = useTheme().colors.semantic.stitchConversation;
  const isLao = language === 'lo';
  // At scale 1 a Lao translation has a line height of 18 × 1.45 = 26.1, rounded up to 27; a
  // Chinese source text has 16 × 1.375 = 22.
  const fontSize = (translated ? 18 : 16) * scale;
  const Text = isLao ? LaoText : AppText;
  // Text selection is off so that a long press reaches the card. Screen readers get the same thing
  // as a named action, since the card is not an accessible element outside selection mode.
  return (
    <Text
      allowFontScaling={false}
      selectable={false}
      {...(onSelect && {
        accessibilityHint: selectLabel,
        accessibilityActions: [{ name: 'longpress', label: selectLabel }],
        onAccessibilityAction: onSelect,
      })}
      style={{
        color: translated ? palette.heading : palette.sourceText,
        fontSize,
        fontWeight: translated && !isLao ? '600' : '500',
        lineHeight: Math.ceil(fontSize * (isLao ? 1.45 : 1.375)),
      }}
    >
      {value}
    </Text>
  );
}

/**
 * Shown in the lower half only. Apart from 'failed', a status that is not 'translated' appears as
 * still in progress.
 */
function Untranslated({ entry, language, onRetry }: PairProps) {
  const palette = useTheme().colors.semantic.stitchConversation;
  const copy = conversationCopy[language];
  if (entry.status === 'failed') {
    return (
      <>
        <Line text={copy.failed} failure />
        <Retry title={copy.retry} label={copy.retry} onPress={() => onRetry(entry)} />
      </>
    );
  }
  return (
    <View style={styles.pending}>
      <DelayedActivityIndicator size="small" color={palette.primary} />
      <Line text={copy.translating} />
    </View>
  );
}

/**
 * The wording is looked up by speech status; a status without a note draws nothing, not even the
 * retry.
 */
function SpeechNote(half: HalfProps) {
  const { entry, language, onRetryAudio } = half.pair;
  const { speech, audioBusy } = factsOf(half);
  const copy = conversationCopy[language][half.side];
  // Notes are kept for each side, so the same status can read differently above and below.
  const note = copy.notes[speech];
  if (!note) return null;
  // The retry also needs an `audioJobId`; without one, the failure is only reported. While the
  // request runs, the button stays but is disabled.
  return (
    <>
      <Line text={note} failure={speech === 'failed'} />
      {speech === 'failed' && entry.audioJobId && (
        <Retry
          title={copy.retrySpeech}
          label={copy.retrySpeechLabel}
          busy={audioBusy}
          onPress={() => onRetryAudio(entry, half.side)}
        />
      )}
    </>
  );
}

/**
 * The toolbar's minimum height equals the button size, so it keeps its height when the actions are
 * missing before the translation arrives.
 */
const styles = StyleSheet.create({
  half: { gap: 6, paddingHorizontal: 14, paddingTop: 8, paddingBottom: 12 },
  toolbar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: ACTION_SIZE,
  },
  tag: { flexShrink: 1, paddingHorizontal: 8, paddingVertical: 1, borderRadius: 8 },
  actions: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 2 * ACTION_SLOP,
    marginRight: -6,
  },
  hidden: { opacity: 0 },
  action: {
    width: ACTION_SIZE,
    height: ACTION_SIZE,
    minHeight: ACTION_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ACTION_SIZE / 2,
  },
  pending: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
