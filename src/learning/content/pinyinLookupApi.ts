import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { listOf, maybeText } from '../../core/http/shapeParts';
import { plainMaterial } from './lessonRecords';

export type PinyinGroup = 'initial' | 'final' | 'tone';

const pinyinItem = z.object({
  material: plainMaterial,
  lessons: listOf({ title: maybeText }),
});

export interface PinyinLookupItem extends z.infer<typeof pinyinItem> {
  readonly contentId: string;
  /** The lessons that teach it. */
  readonly lessons: {
    readonly courseId: string;
    readonly lessonId: string;
    readonly title?: string | null;
  }[];
}

const isPinyinPage = fits(z.object({ items: z.array(pinyinItem) }));

interface PinyinLookupPage {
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
