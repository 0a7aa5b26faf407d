import { z } from 'zod';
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
  timeZone: z.literal('Asia/Shanghai'),
  source: z.enum(['scheduled', 'rotation', 'empty']),
  sentence: z
    .object({ id: z.guid(), revisionId: z.guid(), material, words: z.array(dailyWordSchema) })
    .nullable(),
});

export type DailySentence = z.infer<typeof dailyResponseSchema>;
export type DailySentenceWord = z.infer<typeof dailyWordSchema>;
