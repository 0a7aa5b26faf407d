import { z } from 'zod';
import { fittingOf } from '../../core/http/shapeParts';
import { material } from './material';

const dailyWordSchema = z.object({
  id: z.guid(),
  revisionId: z.guid().nullable(),
  position: z.int(),
  surfaceForm: z.string().nullable(),
  material: material.nullable(),
});

export const dailyResponseSchema = z.object({
  date: z.string(),
  sentence: z
    .object({ id: z.guid(), revisionId: z.guid(), material, words: fittingOf(dailyWordSchema) })
    .nullable(),
});

export type DailySentence = z.infer<typeof dailyResponseSchema>;
export type DailySentenceWord = z.infer<typeof dailyWordSchema>;
