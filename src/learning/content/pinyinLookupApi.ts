import { httpClient } from '../../core/http/httpClient';
import type { LearningMaterial } from '../data/material';
import { isPinyinPage } from './lessonShapes';

export type PinyinGroup = 'initial' | 'final' | 'tone';

export interface PinyinLookupItem {
  readonly contentId: string;
  readonly material: LearningMaterial;
  /** The lessons that teach it. */
  readonly lessons: readonly {
    readonly courseId: string;
    readonly lessonId: string;
    readonly title: string;
  }[];
}

export interface PinyinLookupPage {
  readonly items: readonly PinyinLookupItem[];
  readonly nextCursor: string | null;
}

/** One page of the initials, finals or tones that match a text. The server chooses its size. */
export async function getPinyin(
  group: PinyinGroup,
  q: string,
  cursor?: string | null,
): Promise<PinyinLookupPage> {
  const options = { query: { group, q, cursor }, validate: isPinyinPage };
  return (await httpClient.get<PinyinLookupPage>('/api/v1/content/pinyin', options)).data;
}
