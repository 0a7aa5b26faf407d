import { createLatest } from '../../core/async/latest';
import { isNotFound } from '../../core/errors/outcome';
import { retainedReadError } from '../../core/network/readErrors';
import { createStore } from '../../core/state/store';
import { playbackOf } from '../../learning/data/audioLink';
import type { HanziEntry, HanziReading } from '../data/hanziRecords';
import { isHanzi } from '../letters/hanLetters';
import { entryView, sharedText } from './entryView';

interface DetailPorts {
  lookup(character: string, signal: AbortSignal): Promise<HanziEntry>;
  readonly player: {
    load(url: string): unknown;
    pause(): unknown;
    release(): unknown;
    getSnapshot(): { readonly state: string };
  };
  copy(text: string): Promise<boolean>;
  share(text: string): Promise<void>;
}

export interface DetailState {
  readonly entry: HanziEntry | null;
  readonly failure: 'missing' | 'invalid' | 'network' | null;
  /** Why there is no entry, or only the stored copy of one, until a read succeeds. */
  readonly readError: unknown;
  readonly loading: boolean;
  readonly chosenLabel: string | null;
  /** The `syllableId` of the reading whose sound was started last. */
  readonly startedReading: string | null;
  readonly fetchingAudio: boolean;
  readonly audioFailed: boolean;
  readonly panel: 'practice' | 'bookmark' | null;
  readonly copied: boolean;
  readonly actionError: 'copy' | 'share' | null;
}

const BLANK: DetailState = {
  entry: null,
  failure: null,
  readError: null,
  loading: false,
  chosenLabel: null,
  startedReading: null,
  fetchingAudio: false,
  audioFailed: false,
  panel: null,
  copied: false,
  actionError: null,
};

export type CharacterDetail = ReturnType<typeof createCharacterDetail>;

/** Every result belongs to the visit in which it was asked for: from a `load` to a `leave`. */
export function createCharacterDetail(character: string, ports: DetailPorts) {
  const { getSnapshot, subscribe, update, set } = createStore(BLANK);
  const { player } = ports;
  const visits = createLatest();

  /** Within the visit: whatever else is on show stays. */
  async function read(): Promise<void> {
    const { signal, isCurrent } = visits.current();
    update({ loading: true, failure: null });
    try {
      const entry = await ports.lookup(character, signal);
      if (isCurrent())
        update({ entry, loading: false, readError: retainedReadError(entry) ?? null });
    } catch (readError) {
      if (!isCurrent()) return;
      const gone = isNotFound(readError);
      const failure = gone ? 'missing' : 'network';
      update({ failure, readError, loading: false, ...(gone && { entry: null }) });
    }
  }

  async function load(): Promise<void> {
    visits.begin();
    player.release();
    if (!isHanzi(character)) return set({ ...BLANK, failure: 'invalid' });
    set({ ...BLANK, readError: getSnapshot().readError });
    await read();
  }

  /** Sound addresses are short-lived, so every play looks the character up anew. */
  async function play({ syllableId, tone }: HanziReading): Promise<void> {
    const { fetchingAudio, loading, startedReading } = getSnapshot();
    if (fetchingAudio || loading) return;
    if (startedReading === syllableId && player.getSnapshot().state === 'playing') {
      player.pause();
      return;
    }
    const { signal, isCurrent } = visits.current();
    update({ fetchingAudio: true, audioFailed: false, startedReading: syllableId });
    player.release();
    try {
      const entry = await ports.lookup(character, signal);
      if (!isCurrent()) return;
      // The stored copy has no sounds: shown, it would disable the button that is to be pressed again.
      if (retainedReadError(entry)) return update({ audioFailed: true, fetchingAudio: false });
      const fresh = entry.readings.find(
        (one) => one.syllableId === syllableId && one.tone === tone,
      );
      const link = fresh && playbackOf(fresh.audio);
      // The practice panel silences the screen, also a sound that was still on its way.
      if (link && getSnapshot().panel !== 'practice') player.load(link.url);
      update({ entry, audioFailed: !link, fetchingAudio: false });
    } catch (failure) {
      if (!isCurrent()) return;
      update({
        ...(isNotFound(failure) ? { entry: null, failure: 'missing' } : { audioFailed: true }),
        fetchingAudio: false,
      });
    }
  }

  return {
    getSnapshot,
    subscribe,
    load,
    read,
    play,
    leave() {
      visits.cancel();
      player.release();
    },
    choose(chosenLabel: string) {
      player.release();
      update({ chosenLabel, startedReading: null, audioFailed: false });
    },
    show(panel: DetailState['panel']) {
      if (panel === 'practice') player.release();
      update({ panel });
    },
    async copy() {
      const { entry } = getSnapshot();
      if (!entry) return;
      const { isCurrent } = visits.current();
      update({ copied: false });
      const copied = await ports.copy(entryView(entry, null).meanings.join('\n'));
      if (isCurrent()) update({ copied, actionError: copied ? null : 'copy' });
    },
    async share() {
      const { entry } = getSnapshot();
      if (!entry) return;
      const { isCurrent } = visits.current();
      try {
        await ports.share(sharedText(entry));
        if (isCurrent()) update({ actionError: null });
      } catch {
        if (isCurrent()) update({ actionError: 'share' });
      }
    },
  };
}
