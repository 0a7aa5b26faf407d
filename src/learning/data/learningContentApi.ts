import { pathSegment } from '../../core/http/checked';
import { pageAt } from '../../core/http/shapeParts';
import {
  type DictionaryDirection,
  type DictionaryEntryRecord,
  dictionaryEntryRecordSchema,
  dictionaryPageSchema,
  type KnowledgeRecord,
  knowledgeRecordSchema,
} from './contentRecords';
import { type Cursor, pageQuery, readChecked } from './learningApi';
import type { CursorPage } from './learningRecords';

const ROOT = '/api/v1/content';

export const learningContentApi = {
  async search(
    q: string,
    direction: DictionaryDirection,
    cursor?: Cursor,
    signal?: AbortSignal,
  ): Promise<CursorPage<DictionaryEntryRecord>> {
    const shape = pageAt(cursor, dictionaryPageSchema);
    const query = { q, direction, ...pageQuery(cursor) };
    const page = await readChecked(shape, `${ROOT}/dictionary/search`, { query, signal });
    return { items: page.items, nextCursor: page.next_cursor };
  },

  async entry(entryId: string, signal?: AbortSignal): Promise<DictionaryEntryRecord> {
    const path = `${ROOT}/dictionary/entries/${pathSegment(entryId)}`;
    return readChecked(dictionaryEntryRecordSchema, path, { signal });
  },

  async knowledge(contentId: string, signal?: AbortSignal): Promise<KnowledgeRecord> {
    const path = `${ROOT}/knowledge/${pathSegment(contentId)}`;
    return readChecked(knowledgeRecordSchema, path, { signal });
  },
};
