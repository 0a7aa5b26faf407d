// Reading, choosing and playing share one line of work: each ends the one before it. The sounds'
// addresses come with a final's detail and run out, so a press may read that detail again first.

import { createLatest } from '../../core/async/latest';
import type { PlaybackController } from '../../core/audio/playbackController';
import { createStore } from '../../core/state/store';
import { isLinkExpired, playbackOf } from '../../learning/data/audioLink';
import type { AudioPlayback } from '../../learning/data/material';
import type {
  PinyinFinalDetail,
  PinyinFinalSummary,
  PinyinToneReading,
  pinyinTableApi,
} from './pinyinTableApi';

export const DETAIL_MAX_AGE_MS = 300_000;
export const AUDIO_EXPIRY_MARGIN_MS = 5000;

type SoundTarget = 'final' | PinyinToneReading;

export interface PinyinTableState {
  readonly finals: readonly PinyinFinalSummary[];
  readonly detail: PinyinFinalDetail | null;
  readonly finalId: string | null;
  readonly base: string;
  readonly tone: number;
  readonly loading: boolean;
  readonly error: boolean;
  /** Why the table is missing, until a read succeeds. */
  readonly readError: unknown;
  /** The key of the sound that was started last. */
  readonly playing: string | null;
  readonly fetchingAudio: boolean;
  readonly audioIssue: 'missing' | 'network' | null;
}

interface PinyinTablePorts {
  readonly api: typeof pinyinTableApi;
  readonly player: Pick<PlaybackController, 'getSnapshot' | 'load' | 'play' | 'pause' | 'release'>;
  readonly now: () => number;
}

const UNREAD: PinyinTableState = {
  finals: [],
  detail: null,
  finalId: null,
  base: 'a',
  tone: 1,
  // Until a read has answered, the empty list must not pass for an empty table.
  loading: true,
  error: false,
  readError: null,
  playing: null,
  fetchingAudio: false,
  audioIssue: null,
};

export const soundKey = (base: string, tone: number): string => `${base}:${tone}`;

/** The final as a syllable of its own, where it is one. */
function defaultBase({ final, syllables }: PinyinFinalDetail): string {
  const bare = syllables.filter(({ initial }) => !initial);
  const chosen = bare.find(({ base }) => base === final.value) ?? bare[0] ?? syllables[0];
  return chosen?.base ?? final.value;
}

function linkOf(detail: PinyinFinalDetail, base: string, target: SoundTarget) {
  if (target === 'final') return playbackOf(detail.final.audio);
  const reading = detail.syllables
    .find((syllable) => syllable.base === base)
    ?.tones.find(
      ({ tone, contentId, revisionId }) =>
        tone === target.tone && contentId === target.contentId && revisionId === target.revisionId,
    );
  return playbackOf(reading?.audio);
}

export function createPinyinTable({ api, player, now }: PinyinTablePorts) {
  const { getSnapshot, subscribe, update, set } = createStore(UNREAD);
  let active = false;
  /** When the detail was read; null when its addresses are not to be trusted. */
  let readAt: number | null = null;
  const work = createLatest(() => active);

  const expired = (link: AudioPlayback) =>
    isLinkExpired(link, { marginMs: AUDIO_EXPIRY_MARGIN_MS, unreadableExpires: true }, now());

  function cancel(): void {
    work.cancel();
    player.release();
    update({ playing: null, fetchingAudio: false, audioIssue: null });
  }

  async function chooseFinal(finalId: string): Promise<void> {
    if (!active) return;
    cancel();
    update({ finalId, detail: null, error: false, loading: true, tone: 1 });
    const { signal, isCurrent } = work.current();
    try {
      const detail = await api.detail(finalId, signal);
      if (!isCurrent()) return;
      readAt = now();
      update({ detail, base: defaultBase(detail), loading: false, readError: null });
    } catch (readError) {
      if (isCurrent()) update({ error: true, readError, loading: false });
    }
  }

  async function refresh(): Promise<void> {
    if (!active) return;
    cancel();
    update({ loading: true, error: false });
    const { signal, isCurrent } = work.current();
    try {
      const finals = await api.finals(signal);
      if (!isCurrent()) return;
      const shown =
        finals.find(({ contentId }) => contentId === getSnapshot().finalId) ??
        finals.find(({ value }) => value === 'a') ??
        finals[0];
      update({ finals });
      if (shown) await chooseFinal(shown.contentId);
      else update({ detail: null, finalId: null, loading: false, readError: null });
    } catch (readError) {
      if (isCurrent()) update({ error: true, readError, loading: false });
    }
  }

  function mustReadAgain(link: AudioPlayback | null): boolean {
    if (readAt === null || now() - readAt >= DETAIL_MAX_AGE_MS) return true;
    return player.getSnapshot().state === 'error' || (link !== null && expired(link));
  }

  async function play(target: SoundTarget): Promise<void> {
    const { finalId, detail: held, base, playing } = getSnapshot();
    if (!active || !finalId || !held) return;
    const key = target === 'final' ? target : soundKey(base, target.tone);
    const sound = player.getSnapshot();
    if (key === playing && sound.state === 'playing') return player.pause();
    const paused = key === playing && sound.state === 'paused';
    const stale = mustReadAgain(linkOf(held, base, target));
    if (paused && !stale) return player.play();

    cancel();
    update({ playing: key, fetchingAudio: true, ...(target !== 'final' && { tone: target.tone }) });
    const { signal, isCurrent } = work.current();
    try {
      const detail = stale ? await api.detail(finalId, signal) : held;
      if (!isCurrent()) return;
      if (stale) {
        readAt = now();
        const kept = detail.syllables.some((syllable) => syllable.base === base);
        update({ detail, ...(!kept && { base: defaultBase(detail), tone: 1 }) });
      }
      const link = linkOf(detail, base, target);
      if (!link || expired(link)) return update({ audioIssue: 'missing', playing: null });
      const resumes = paused && detail.final.revisionId === held.final.revisionId;
      await player.load(link.url, resumes ? sound.currentTimeSeconds : 0);
    } catch {
      if (!isCurrent()) return;
      readAt = null;
      update({ audioIssue: 'network', playing: null });
    } finally {
      if (isCurrent()) update({ fetchingAudio: false });
    }
  }

  return {
    getSnapshot,
    subscribe,
    cancel,
    refresh,
    chooseFinal,
    play,
    chooseSyllable(base: string): void {
      cancel();
      update({ base, tone: 1 });
    },
    /** The screen is shown anew, with nothing chosen. */
    start(): void {
      active = true;
      set(UNREAD);
    },
    stop(): void {
      active = false;
      cancel();
    },
  };
}
