import { z } from 'zod';
import { answerOf } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { itemsOf, listOf, maybeText, pageAt } from '../../core/http/shapeParts';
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

const pinyinPage = itemsOf<PinyinLookupItem>(pinyinItem).extend({ nextCursor: maybeText });

/** One page of the initials, finals or tones that match a text. The server chooses its size. */
export async function getPinyin(group: PinyinGroup, q: string, cursor?: string | null) {
  const query = { group, q, cursor };
  const answer = await httpClient.get('/api/v1/content/pinyin', { query });
  return answerOf(pageAt(cursor, pinyinPage), answer);
}
