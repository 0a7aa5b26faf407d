/*
 * Turns the player's view into what a line and the player bar show, with no state of its own.
 * lineStateOf judges one line, while barOf judges the run through the list, which is active while
 * queueIndex is defined. In the bar a waiting reason overrides the audio state.
 */
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { minutesAndSeconds, twoDigits } from '../../core/i18n/twoDigits';
import { textsFor } from '../../core/i18n/useText';
import type { DialogueLineItem, DialoguePlayerView } from './dialogueRecords';
import { type LineState, playerCopy, wordsFor } from './playerCopy';

export function formatTime(seconds: number): string {
  // Fractions are cut, so 59.9 counts as 59; NaN, infinite and negative values count as 0.
  return minutesAndSeconds(Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0);
}

export function lineStateOf(line: DialogueLineItem, view: DialoguePlayerView): LineState {
  if (!line.hasAudio) return 'unavailable';
  // For the line that holds the player, failure and loading win over buffering, and buffering over
  // paused, so a paused line that still buffers reads as buffering.
  if (line.id === view.activeAudioId) {
    if (view.audioState === 'error' || view.audioState === 'loading') return view.audioState;
    if (view.audioBuffering) return 'buffering';
    if (view.audioState === 'paused') return 'paused';
  }
  return line.id === view.playingId ? 'playing' : 'idle';
}

function statusOf(view: DialoguePlayerView, language: LanguageCode): string {
  const { pick } = textsFor(language);
  const { queueIndex, queueWaitingReason: reason, list } = view;
  const unit = pick(playerCopy.lines);
  if (queueIndex === undefined) return `${list.length} ${unit}`;
  // The index counts from 0: with queueIndex 2 in a list of 12, the reader sees the third of 12.
  if (!reason) return `${twoDigits(queueIndex + 1)}/${twoDigits(list.length)} ${unit}`;
  if (reason === 'unavailable') return pick(playerCopy.mute);
  return pick(reason === 'expired' ? playerCopy.expired : playerCopy.failed);
}

/** What the player bar shows. A single line that plays is none of its business. */
export function barOf(view: DialoguePlayerView, expressionMode: boolean, language: LanguageCode) {
  const words = wordsFor(expressionMode);
  const active = view.queueIndex !== undefined;
  const waiting = active && Boolean(view.queueWaitingReason);
  const underWay = active && !waiting;
  // Without a run, or while one waits, the audio state may belong to a single line, so the bar
  // falls back to idle.
  const state = (underWay && view.audioState) || 'idle';
  const buffering = underWay && view.audioBuffering;
  const starting = underWay && view.starting === true;
  const seconds = (value = 0) => (underWay ? Math.max(0, value) : 0);
  const elapsed = seconds(view.audioCurrentTimeSeconds);
  const duration = seconds(view.audioDurationSeconds);

  // While starting, a playing, loading or buffering state keeps the start label; a paused state is
  // tested earlier and still reads as resume.
  let label = words.start;
  if (waiting) label = playerCopy.retry;
  else if (state === 'paused') label = words.resume;
  else if (!starting && (state === 'playing' || state === 'loading' || buffering))
    label = words.pause;

  // The share runs from 0 to 1: 30 of 120 seconds gives 0.25, an elapsed time past the end stays
  // at 1, and an unknown duration gives 0 instead of a division by zero.
  return {
    waiting,
    starting,
    busy: active && view.audioState === 'loading',
    glyph: waiting ? 'error' : buffering ? 'buffering' : state,
    label: textsFor(language).pick(label),
    status: statusOf(view, language),
    time: `${formatTime(elapsed)} / ${formatTime(duration)}`,
    share: duration > 0 ? Math.min(1, elapsed / duration) : 0,
  } as const;
}
