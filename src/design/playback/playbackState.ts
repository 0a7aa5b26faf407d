/*
 * Turns what a feature or player says about playback into one picture and one label. State texts
 * are first reduced to a small set of display states, and `glyphKind` and `playbackLabel` then
 * choose by that state and the feature's options. The two choose separately, so a new option
 * usually has to be handled in both. Nothing here keeps state: the length of a wait and reduced
 * motion come in as flags.
 */
import type { PlaybackSnapshot } from '../../core/audio/playbackRules';

export type PlaybackDisplayState =
  | 'idle'
  | 'loading'
  | 'buffering'
  | 'generating'
  | 'playing'
  | 'paused'
  | 'ended'
  | 'error'
  | 'unavailable';

/**
 * 'pending' is a wait still too short to show, 'spinner' one that has lasted, and 'bars' the
 * picture of playing audio while motion is allowed.
 */
export type PlaybackGlyphKind =
  'play' | 'volume' | 'pause' | 'stop' | 'replay' | 'unavailable' | 'spinner' | 'pending' | 'bars';

/**
 * These names are picture kinds too, so `glyphKind` can return an action unchanged.
 */
type PlaybackAction = 'pause' | 'stop' | 'replay';
type PlaybackMedia = 'audio' | 'stroke';

/** What a feature tells its play control. */
export interface PlaybackPresentation {
  /** One of the display states, or a state text of the feature that `playbackState` knows. */
  readonly state: string | null | undefined;
  readonly idleLabel?: string | undefined;
  readonly objectLabel?: string | undefined;
  readonly iconOnly?: boolean | undefined;
  /**
   * Used only where `media` is not 'audio', since audio shows 'volume' when idle. It also stands
   * for a paused control that does not restart.
   */
  readonly idleIcon?: PlaybackGlyphKind | undefined;
  /** What a press does while playing. */
  readonly action?: PlaybackAction | undefined;
  readonly media?: PlaybackMedia | undefined;
  /** A press while paused starts from the beginning. */
  readonly restartOnResume?: boolean | undefined;
  readonly cancelLoading?: boolean | undefined;
  readonly pauseBuffering?: boolean | undefined;
  readonly color?: string | undefined;
  readonly size?: number | undefined;
}

/** Milliseconds. */
export const PLAYBACK_MOTION = {
  pressIn: 90,
  pressOut: 120,
  transition: 180,
  spin: 800,
  wave: 800,
  stagger: 160,
} as const;

/**
 * Where a press acts on the playback, the words name the press and not the state: `playing` holds
 * the words for pausing, `ended` those for playing again. `playbackLabel` borrows entries across
 * states for that reason.
 */
const zh = {
  idle: '播放音频',
  loading: '正在加载',
  buffering: '正在缓冲',
  generating: '正在生成',
  playing: '暂停播放',
  paused: '继续播放',
  ended: '重新播放',
  error: '重试播放',
  unavailable: '暂无音频',
  stop: '停止播放',
  cancel: '取消加载',
  retryGeneration: '重试生成',
};

/**
 * Typed after `zh`, so a key missing in one language fails to compile.
 */
const lo: typeof zh = {
  idle: 'ຫຼິ້ນສຽງ',
  loading: 'ກຳລັງໂຫຼດ',
  buffering: 'ກຳລັງໂຫຼດ',
  generating: 'ກຳລັງສ້າງ',
  playing: 'ຢຸດຊົ່ວຄາວ',
  paused: 'ຫຼິ້ນຕໍ່',
  ended: 'ຫຼິ້ນອີກ',
  error: 'ລອງອີກຄັ້ງ',
  unavailable: 'ບໍ່ມີສຽງ',
  stop: 'ຢຸດຫຼິ້ນ',
  cancel: 'ຍົກເລີກໂຫຼດ',
  retryGeneration: 'ລອງສ້າງໃໝ່',
};

export const PLAYBACK_COPY = { zh, lo };

const NO_STROKES = { zh: '暂缺笔顺', lo: 'ຍັງບໍ່ພ້ອມ' };

/**
 * A Map finds only what is listed, whereas an object would also answer to inherited names such as
 * 'constructor'. The last four entries are texts of features that share a display state with
 * others.
 */
const DISPLAY_STATES = new Map<string, PlaybackDisplayState>([
  ['idle', 'idle'],
  ['loading', 'loading'],
  ['buffering', 'buffering'],
  ['generating', 'generating'],
  ['playing', 'playing'],
  ['paused', 'paused'],
  ['ended', 'ended'],
  ['error', 'error'],
  ['unavailable', 'unavailable'],
  ['disabled', 'unavailable'],
  ['loadError', 'error'],
  ['generationError', 'error'],
  ['interrupted', 'ended'],
]);

export const playbackState = (state?: string | null): PlaybackDisplayState =>
  DISPLAY_STATES.get(state ?? '') ?? 'idle';

export function playbackSnapshot(
  playback: Pick<PlaybackSnapshot, 'state' | 'isBuffering'> & {
    readonly finishedSequence?: number | undefined;
  },
): PlaybackDisplayState {
  // The order decides: an error wins over a buffering flag that is still set, and buffering wins
  // over paused.
  if (playback.state === 'error') return 'error';
  if (playback.isBuffering) return 'buffering';
  // Only an idle player with a finished sequence counts as ended. A 'stopped' one with
  // `finishedSequence` 1 goes on to the lookup, which does not know that text and gives 'idle'.
  if (playback.state === 'idle' && (playback.finishedSequence ?? 0) > 0) return 'ended';
  return playbackState(playback.state);
}

type PlaybackLabelOptions = Partial<
  Pick<
    PlaybackPresentation,
    'restartOnResume' | 'cancelLoading' | 'pauseBuffering' | 'action' | 'media'
  >
> & { readonly idle?: string | undefined };

export function playbackLabel(
  stateText: string | null | undefined,
  language: 'zh' | 'lo',
  options: PlaybackLabelOptions = {},
): string {
  const copy = PLAYBACK_COPY[language];
  const state = playbackState(stateText);
  if (state === 'unavailable' && options.media === 'stroke') return NO_STROKES[language];
  // Unknown state texts end here too, because the lookup turns them into 'idle'.
  if (state === 'idle') return options.idle ?? copy.idle;
  // Compares the raw text, since 'generationError' and 'loadError' have both become 'error' in
  // `state`.
  if (stateText === 'generationError') return copy.retryGeneration;
  if (state === 'paused' && options.restartOnResume) return copy.ended;
  if (state === 'loading' && options.cancelLoading) return copy.cancel;
  // A press pauses here, so the label is the one used while playing.
  if (state === 'buffering' && options.pauseBuffering) return copy.playing;
  if (state === 'playing' && options.action === 'stop') return copy.stop;
  if (state === 'playing' && options.action === 'replay') return copy.ended;
  return copy[state];
}

/** What a screen reader calls a control that plays something. */
export function spokenPlayback(playback: PlaybackPresentation, language: 'zh' | 'lo'): string {
  // The label options call the idle text `idle`, so `idleLabel` is handed over under that name.
  const label = playbackLabel(playback.state, language, { ...playback, idle: playback.idleLabel });
  return playback.objectLabel ? `${label} · ${playback.objectLabel}` : label;
}

export const isWaitingState = (state: PlaybackDisplayState): boolean =>
  state === 'loading' || state === 'buffering' || state === 'generating';

interface GlyphCircumstances
  extends Pick<
    PlaybackPresentation,
    'iconOnly' | 'idleIcon' | 'action' | 'media' | 'restartOnResume'
  > {
  /** The wait has lasted long enough to be shown. */
  readonly showWait: boolean;
  readonly reducedMotion: boolean;
}

export function glyphKind(
  state: PlaybackDisplayState,
  { showWait, reducedMotion, iconOnly, action, ...options }: GlyphCircumstances,
): PlaybackGlyphKind {
  const { media = 'audio', idleIcon = 'play', restartOnResume } = options;
  // Waits are settled before the options are looked at, so no action or idle icon can replace the
  // spinner.
  if (isWaitingState(state)) return showWait ? 'spinner' : 'pending';
  if (state === 'unavailable') return 'unavailable';
  if (state === 'error' || state === 'ended') return 'replay';
  if (state === 'paused' && restartOnResume) return 'replay';
  if (state === 'playing') {
    // Bars need playing audio, a control with room for more than its icon, and motion allowed.
    // Audio with the action 'stop' therefore still shows 'bars', and only its label tells of
    // stopping; with `iconOnly` the picture itself becomes 'stop'.
    const still = iconOnly || media !== 'audio' || reducedMotion;
    return still ? (action ?? 'pause') : 'bars';
  }
  return media === 'audio' ? 'volume' : idleIcon;
}
