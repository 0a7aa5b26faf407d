import { z } from 'zod';
import { fittingOf } from '../../core/http/shapeParts';
import { contentAudioSchema, languageSchema, meaningSchema } from '../data/material';

/** What is to be taken apart. A plain value, since it is part of a query key. */
export interface DecompositionTarget {
  readonly contentId: string;
  /** Only for the daily sentence. */
  readonly daily?: { readonly revisionId: string; readonly date: string };
  /** Query parameters that a lesson wants sent along. */
  readonly lesson?: Readonly<Record<string, string | null | undefined>>;
}

const materialSchema = z.object({
  type: z.enum(['lo_sentence', 'lo_word', 'lo_syllable', 'lo_letter']),
  language: z.literal('lo'),
  display: z.string(),
  phonetic: z.string().nullable(),
  romanization: z.string().nullable(),
  name: z.string().nullable(),
  meanings: fittingOf(meaningSchema),
  translations: fittingOf(z.object({ language: languageSchema, text: z.string() })).optional(),
  audio: contentAudioSchema,
});

export type DecompositionMaterial = z.infer<typeof materialSchema>;
export type DecompositionLevel = DecompositionMaterial['type'];

export interface DecompositionNode {
  readonly id: string;
  readonly revisionId: string | null;
  /** Null when the part has no content that can be shown. */
  readonly material: DecompositionMaterial | null;
  readonly children: readonly DecompositionChild[];
}

export interface DecompositionChild {
  /** From 1. */
  readonly position: number;
  /** The form that the part takes inside its parent. */
  readonly surfaceForm: string | null;
  readonly node: DecompositionNode;
}

export const decompositionSchema: z.ZodType<DecompositionNode> = z.object({
  id: z.guid(),
  revisionId: z.guid().nullable(),
  material: materialSchema.nullable().catch(null),
  children: z.array(
    z.object({
      position: z.int().min(1),
      surfaceForm: z.string().nullable(),
      node: z.lazy(() => decompositionSchema),
    }),
  ),
});
