import type { QueryClient } from '@tanstack/react-query';
import { createRequestId } from '../../core/http/requestId';
import { createStore } from '../../core/state/store';
import type { FavoriteMutation } from '../../translation/jobs/FavoriteMutation';
import { translationKeys } from '../../translation/jobs/translationKeys';
import type { SharedPlayer } from '../../translation/speech/sharedPlayer';
import { speechAddress } from '../../translation/speech/speechAddress';
import type { ImageFlow } from './imageFlow';
import { type ImageSide, type ImageTranslationRecord, imageKeys } from './imageRecords';
import { imageTranslationApi as api } from './imageTranslationApi';

interface Ports {
  readonly owner: string;
  readonly flow: Pick<ImageFlow, 'isCurrent' | 'receive'>;
  readonly queries: QueryClient;
  readonly favorites: FavoriteMutation;
  readonly player: SharedPlayer;
}

interface ResultActionsState {
  /** "region:side" of every bookmark being written. */
  readonly saving: readonly string[];
  /** The side whose speech is being asked for again. */
  readonly retrying: ImageSide | null;
}

/** Bookmarks and speech of one shown record. Both reject only while it is still shown. */
export function createResultActions(id: string | null, ports: Ports) {
  const { flow, queries, favorites, player } = ports;
  const { getSnapshot, subscribe, update } = createStore<ResultActionsState>({
    saving: [],
    retrying: null,
  });
  const keys = imageKeys(ports.owner);
  const retryKeys = new Map<ImageSide, string>();
  let shown = true;

  const isCurrent = () => shown && flow.isCurrent();
  const cached = () => queries.getQueryData<ImageTranslationRecord>(keys.result(id));
  const patch = (change: (record: ImageTranslationRecord) => Partial<ImageTranslationRecord>) =>
    queries.setQueryData<ImageTranslationRecord>(
      keys.result(id),
      (record) => record && { ...record, ...change(record) },
    );
  /** An answer from before a write would bring the old state back. */
  const cancelReads = () => queries.cancelQueries({ queryKey: keys.results });

  async function writeBookmark(recordId: string, side: ImageSide, regionId: string): Promise<void> {
    const field = `${side}_bookmark_id` as const;
    const regionOf = (record: ImageTranslationRecord | undefined) =>
      record?.regions.find((region) => region.id === regionId);
    await cancelReads();
    const region = regionOf(cached());
    if (!isCurrent() || !region) return;
    const wanted = !region[field];
    const answer = await favorites.run(
      `${recordId}:${regionId}:${side}`,
      wanted,
      () => api.bookmark(recordId, regionId, side, wanted),
      async () => {
        const now = regionOf(await api.result(recordId));
        if (!now) throw new Error('Region unavailable');
        return { id: now[field], bookmarked: Boolean(now[field]) };
      },
    );
    if (isCurrent()) await cancelReads();
    if (!isCurrent()) return;
    const change = { [field]: answer.bookmarked ? answer.id : null };
    patch(({ regions }) => ({
      regions: regions.map((each) => (each.id === regionId ? { ...each, ...change } : each)),
    }));
    for (const queryKey of [keys.results, translationKeys.bookmarks, keys.history]) {
      void queries.invalidateQueries({ queryKey });
    }
  }

  async function retrySpeech(jobId: string, side: ImageSide): Promise<void> {
    const key = retryKeys.get(side) ?? createRequestId();
    retryKeys.set(side, key);
    update({ retrying: side });
    try {
      const job = await api.retryAudio(jobId, side, key);
      if (!isCurrent()) return;
      retryKeys.delete(side);
      await flow.receive(job);
      const { source_audio, target_audio } = job;
      if (isCurrent()) patch(() => ({ source_audio, target_audio }));
    } catch (failure) {
      if (isCurrent()) throw failure;
    } finally {
      update({ retrying: null });
    }
  }

  return {
    getSnapshot,
    subscribe,
    isCurrent,
    activate(): void {
      shown = true;
    },
    dispose(): void {
      shown = false;
      player.release();
    },

    async toggleBookmark(side: ImageSide, regionId: string): Promise<void> {
      const mark = `${regionId}:${side}`;
      if (!id || getSnapshot().saving.includes(mark)) return;
      update({ saving: [...getSnapshot().saving, mark] });
      try {
        await writeBookmark(id, side, regionId);
      } catch (failure) {
        if (isCurrent()) throw failure;
      } finally {
        update({ saving: getSnapshot().saving.filter((other) => other !== mark) });
      }
    },

    async pressAudio(side: ImageSide): Promise<void> {
      const record = cached();
      const audio = record?.[`${side}_audio`];
      if (!record || !audio || getSnapshot().retrying || player.getSnapshot().fetching) return;
      if (audio.status === 'failed' && audio.retryable) await retrySpeech(record.job_id, side);
      if (audio.status !== 'ready') return;
      const { speech_id: speechId = null, audio_url: audioUrl = null } = audio;
      await player.press(side, speechAddress({ speechId, audioUrl }));
    },
  };
}
