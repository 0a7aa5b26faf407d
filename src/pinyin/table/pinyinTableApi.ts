import { z } from 'zod';
import { answerChecker, pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { fittingOf, maybeText, rowsOf } from '../../core/http/shapeParts';
import { contentAudioSchema } from '../../learning/data/material';

// Lenient: only what the screen could not be drawn from fails the read.

const ROOT = '/api/v1/content/pinyin-table/finals';

const answerOf = answerChecker('Invalid pinyin table response');

const sound = { revisionId: maybeText, audio: contentAudioSchema };

const finalName = {
  value: z.string(),
  label: z.string(),
  /** "single", "nasal", or anything else for a compound final. */
  finalType: maybeText,
};

const summarySchema = z.object({ contentId: z.string(), ...finalName });

const exampleSchema = z.object({
  character: z.string(),
  source: maybeText,
  version: maybeText,
  license: maybeText,
});

const readingSchema = z.object({
  tone: z.number(),
  /** Letters and the tone's digit. */
  pinyin: z.string(),
  contentId: maybeText,
  ...sound,
  examples: fittingOf(exampleSchema).catch([]),
});

const syllableSchema = z.object({
  /** The syllable without its tone. */
  base: z.string(),
  initial: maybeText,
  /** "zero_initial" for y and w; any other text says that ü has lost its dots. */
  spellingNote: maybeText,
  tones: fittingOf(readingSchema),
});

const detailSchema = z.object({
  final: z.object({
    ...finalName,
    mouthShape: maybeText,
    pronunciationTips: maybeText,
    ...sound,
  }),
  syllables: rowsOf(syllableSchema),
});

export type PinyinFinalSummary = z.infer<typeof summarySchema>;
export type PinyinExample = z.infer<typeof exampleSchema>;
export type PinyinToneReading = z.infer<typeof readingSchema>;
export type PinyinSyllable = z.infer<typeof syllableSchema>;
export type PinyinFinalDetail = z.infer<typeof detailSchema>;
export type PinyinFinal = PinyinFinalDetail['final'];

const listSchema = z.object({ items: rowsOf(summarySchema) });

export const pinyinTableApi = {
  async finals(signal: AbortSignal): Promise<PinyinFinalSummary[]> {
    return answerOf(listSchema, await httpClient.get(ROOT, { signal })).items;
  },

  async detail(contentId: string, signal: AbortSignal): Promise<PinyinFinalDetail> {
    const path = `${ROOT}/${pathSegment(contentId)}`;
    return answerOf(detailSchema, await httpClient.get(path, { signal }));
  },
};
