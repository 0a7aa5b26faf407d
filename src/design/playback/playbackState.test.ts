/*
 * Checks the pure rules behind a play control: which picture and label a state gets, how a player
 * snapshot maps to a display state, and how large the label box is. The tables pair an input with
 * its expected result, so a new state or option needs little more than a row.
 */
import { labelBoxHeight, labelBoxWidth } from './labelBox';
import {
  glyphKind,
  PLAYBACK_COPY,
  type PlaybackPresentation,
  playbackLabel,
  playbackSnapshot,
  playbackState,
} from './playbackState';

type Options = Partial<PlaybackPresentation>;

// Each row holds the state text, the options, the picture and the Chinese label. 'constructor' is
// there because a plain object would find that inherited name, where the lookup must fall back to
// idle.
test.each<[string | undefined, Options, string, string]>([
  [undefined, {}, 'volume', '播放音频'],
  ['ready', { media: 'stroke' }, 'play', '播放音频'],
  ['no such state', {}, 'volume', '播放音频'],
  ['constructor', {}, 'volume', '播放音频'],
  ['interrupted', {}, 'replay', '重新播放'],
  ['generationError', {}, 'replay', '重试生成'],
  ['loadError', {}, 'replay', '重试播放'],
  ['loading', { cancelLoading: true }, 'spinner', '取消加载'],
  ['buffering', { pauseBuffering: true }, 'spinner', '暂停播放'],
  ['playing', {}, 'bars', '暂停播放'],
  ['playing', { iconOnly: true }, 'pause', '暂停播放'],
  ['playing', { media: 'stroke', action: 'stop' }, 'stop', '停止播放'],
  ['playing', { iconOnly: true, action: 'replay' }, 'replay', '重新播放'],
  ['paused', {}, 'volume', '继续播放'],
  ['paused', { restartOnResume: true }, 'replay', '重新播放'],
  ['disabled', { media: 'stroke' }, 'unavailable', '暂缺笔顺'],
])('%s with %j shows %s and reads %s', (state, options, kind, label) => {
  // With a wait long enough to show and motion allowed, the rows can reach 'spinner' and 'bars'.
  const seen = { showWait: true, reducedMotion: false };
  expect(glyphKind(playbackState(state), { ...options, ...seen })).toBe(kind);
  expect(playbackLabel(state, 'zh', options)).toBe(label);
});

test('a short wait and reduced motion show nothing that moves', () => {
  expect(glyphKind('loading', { showWait: false, reducedMotion: false })).toBe('pending');
  expect(glyphKind('playing', { showWait: false, reducedMotion: true })).toBe('pause');
});

test.each([
  [{ state: 'idle', isBuffering: false, finishedSequence: 1 }, 'ended'],
  [{ state: 'stopped', isBuffering: false, finishedSequence: 1 }, 'idle'],
  [{ state: 'paused', isBuffering: true }, 'buffering'],
  [{ state: 'error', isBuffering: true }, 'error'],
] as const)('%j shows as %s', (playback, state) => {
  expect(playbackSnapshot(playback)).toBe(state);
});

test.each([
  ['Chinese with room', false, 57, 58, 20],
  ['Chinese in 40', false, 40, 58, 40],
  ['Lao with room', true, 0, 112, 24],
  ['Lao in 60', true, 60, 112, 72],
])('%s: the label box', (_name, isLao, measured, width, height) => {
  const look = { fontSize: 14, fontScale: 1, isLao, mainTabs: false };
  expect(labelBoxWidth(look)).toBe(width);
  expect(labelBoxHeight(look, measured)).toBe(height);
});

// The Chinese box is a little over four font sizes wide, so a fifth character would not fit on its
// line.
test('every label fits its box on one line', () => {
  for (const text of Object.values(PLAYBACK_COPY.zh)) expect(text).toHaveLength(4);
});
