import { z } from 'zod';
import { answerChecker, pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { contentAudioSchema } from '../../learning/data/material';

// Lenient: only what the screen could not be drawn from fails the read.

const ROOT = '/api/v1/content/pinyin-table/finals';

const answerOf = answerChecker('Invalid pinyin table response');

const optionalText = z.string().nullish();

const sound = {
  revisionId: optionalText,
  audio: contentAudioSchema.catch({ status: 'unavailable' }),
};

const finalName = {
  value: z.string(),
  label: z.string(),
  /** "single", "nasal", or anything else for a compound final. */
  finalType: optionalText,
};

const summarySchema = z.object({ contentId: z.string(), ...finalName });

const exampleSchema = z.object({
  character: z.string(),
  source: optionalText,
  version: optionalText,
  license: optionalText,
});

const readingSchema = z.object({
  tone: z.number(),
  /** Letters and the tone's digit. */
  pinyin: z.string(),
  contentId: optionalText,
  ...sound,
  examples: z.array(exampleSchema).catch([]),
});

const syllableSchema = z.object({
  /** The syllable without its tone. */
  base: z.string(),
  initial: optionalText,
  /** "zero_initial" for y and w; any other text says that ü has lost its dots. */
  spellingNote: optionalText,
  tones: z.array(readingSchema),
});

const detailSchema = z.object({
  final: z.object({
    ...finalName,
    mouthShape: optionalText,
    pronunciationTips: optionalText,
    ...sound,
  }),
  syllables: z.array(syllableSchema),
});

export type PinyinFinalSummary = z.infer<typeof summarySchema>;
export type PinyinExample = z.infer<typeof exampleSchema>;
export type PinyinToneReading = z.infer<typeof readingSchema>;
export type PinyinSyllable = z.infer<typeof syllableSchema>;
export type PinyinFinalDetail = z.infer<typeof detailSchema>;
export type PinyinFinal = PinyinFinalDetail['final'];

const listSchema = z.object({ items: z.array(summarySchema) });

export const pinyinTableApi = {
  async finals(signal: AbortSignal): Promise<PinyinFinalSummary[]> {
    return answerOf(listSchema, await httpClient.get(ROOT, { signal })).items;
  },

  async detail(contentId: string, signal: AbortSignal): Promise<PinyinFinalDetail> {
    const path = `${ROOT}/${pathSegment(contentId)}`;
    return answerOf(detailSchema, await httpClient.get(path, { signal }));
  },
};
