/*
 * Works out which audio the present step of an attempt needs and downloads it ahead of play.
 * gameAudioPreloadUrls picks the clips by phase and reduces them to distinct, fresh web addresses.
 * The preloader takes such a list through setSources and keeps one entry per address; pump starts
 * the waiting ones up to the limit, and runs again after each download settles.
 */
import type { GameAttempt } from '../api/attemptRecords';
import type { GameKnowledgeItem, GameStudyMaterial } from '../api/knowledgeRecords';
import { type Clip, freshUrlOf } from './gamePlayer';

function clipsOf({ audio, details }: GameKnowledgeItem): Clip[] {
  const card = details?.vocabularyCard;
  const parts = card?.breakdown?.mode === 'parts' ? card.breakdown.parts : [];
  return [audio, ...parts.map((part) => part.audio), card?.example?.audio];
}

function itemsOf(material: GameStudyMaterial): GameKnowledgeItem[] {
  if (material.itemType === 'dialogue') return material.lines.map((line) => line.material);
  return material.itemType === 'content' ? [material.material] : [];
}

function wantedClips(
  attempt: GameAttempt,
  withKnowledge: boolean,
  page?: GameStudyMaterial[],
): Clip[] {
  const { phase, knowledge, question, study } = attempt;
  // The result follows the order of knowledge, not that of the ids passed in.
  const known = (ids: string[] | null | undefined) =>
    knowledge.filter(({ id }) => ids?.includes(id)).flatMap(clipsOf);
  if (phase === 'teaching') {
    if (study?.teaching)
      return (page ?? study.teaching.materials).flatMap(itemsOf).flatMap(clipsOf);
    // Without teaching materials just the next unlearned item counts: of items 1, 2 and 3 with 1
    // learned, the clips of 2 are wanted.
    const next = knowledge.find(({ id }) => !attempt.learnedKnowledgeIds.includes(id));
    return next ? clipsOf(next) : [];
  }
  if (phase === 'review') return known(attempt.review?.knowledgeIds);
  if (!question || phase === 'completed' || phase === 'ended') return [];
  const { comprehensionAudio, readingPassage, options, left, right, tokens } = question;
  const lists = [comprehensionAudio, readingPassage?.lines, options, left, right, tokens];
  return [
    question.audio,
    question.promptAudio,
    question.cloze?.audio,
    ...lists.flatMap((list) => list?.map(({ audio }) => audio) ?? []),
    ...(withKnowledge ? known(question.knowledgeIds) : []),
  ];
}

/** The clips of the present step, in the order in which the learner will meet them. */
export function gameAudioPreloadUrls(
  attempt: GameAttempt | undefined,
  includeKnowledge = false,
  teachingMaterials?: GameStudyMaterial[],
): string[] {
  if (!attempt || attempt.replacementAttemptId) return [];
  const clips = wantedClips(attempt, includeKnowledge, teachingMaterials);
  const urls = clips.flatMap((clip) => freshUrlOf(clip) ?? []);
  // A Set keeps the first place of a repeat, so a, b, a becomes a, b.
  return [...new Set(urls.filter((url) => /^https?:\/\//i.test(url)))];
}

interface Retained {
  release(): void;
}

/**
 * An entry stays in the map while its load runs, even once aborted, so that the same address is
 * not loaded twice at once.
 */
interface Download {
  readonly abort: AbortController;
  running: boolean;
  file?: Retained;
}

export function createGameAudioPreloader(
  load: (url: string, signal: AbortSignal) => Promise<Retained>,
  limit = 2,
) {
  const entries = new Map<string, Download>();
  let wanted = new Set<string>();
  let running = 0;

  async function download(url: string) {
    const entry: Download = { abort: new AbortController(), running: true };
    const { signal } = entry.abort;
    entries.set(url, entry);
    running += 1;
    // A clip that is not preloaded is loaded when it is played.
    const file = await load(url, signal).catch(() => null);
    running -= 1;
    entry.running = false;
    // Reads the signal of this entry, not the wanted set: an address dropped and wanted again
    // still loses this file, and pump loads it anew. A failed load that was not aborted keeps its
    // entry without a file, so it is not retried until the address has left the list.
    if (signal.aborted) {
      file?.release();
      entries.delete(url);
    } else if (file) entry.file = file;
    pump();
  }

  function pump() {
    // download runs up to its await at once, so the count and the entry are already in place when
    // the next address is checked.
    for (const url of wanted) if (running < limit && !entries.has(url)) void download(url);
  }

  return {
    setSources(urls: readonly string[]) {
      wanted = new Set(urls);
      for (const [url, entry] of entries) {
        if (wanted.has(url)) continue;
        entry.abort.abort();
        entry.file?.release();
        // A running entry is left for download to remove when its load settles.
        if (!entry.running) entries.delete(url);
      }
      pump();
    },
  };
}
