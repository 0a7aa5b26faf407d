import { UnknownError } from '../../core/errors/appError';
import { answerOf } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { readCachedContent } from '../../learning/content/readCachedContent';
import {
  type HanziEntry,
  hanziDetailSchema,
  type PinyinMatchPage,
  pinyinMatchPageSchema,
  type RadicalCatalogItem,
  type RadicalCharacterPage,
  radicalCatalogSchema,
  radicalCharacterPageSchema,
} from './hanziRecords';

const read = (path: string, options: HttpCallOptions) =>
  httpClient.get(`/api/v1/content/chinese-dictionary/${path}`, {
    ...options,
    strictEnvelope: true,
  });

export async function searchHanziPinyin(
  pinyin: string,
  offset = 0,
  signal?: AbortSignal,
): Promise<PinyinMatchPage> {
  const answer = await read('search', { query: { pinyin, offset, limit: 20 }, signal });
  const asked = pinyinMatchPageSchema.refine((page) => page.offset === offset);
  return answerOf(asked, answer, 'Invalid pinyin page');
}

function withOwnGraphics(entry: HanziEntry): HanziEntry {
  if (!entry.references) return entry;
  const references = entry.references.map(({ graphics, ...reference }) => ({
    ...reference,
    graphics: graphics?.character === entry.character ? graphics : null,
  }));
  return { ...entry, references };
}

/** While the network fails, gives the stored copy, which has no sounds and a `retainedReadError`. */
export function lookupHanzi(text: string, signal?: AbortSignal): Promise<HanziEntry> {
  const character = text.trim();
  return readCachedContent(`hanzi:${character}`, async () => {
    const answer = await read('lookup', { query: { character }, signal });
    const entry = answerOf(hanziDetailSchema, answer, 'Invalid Hanzi response');
    if (entry.character === character) return withOwnGraphics(entry);
    throw new UnknownError('Invalid Hanzi response', { code: 'INVALID_RESPONSE_SHAPE' });
  });
}

export async function listHanziRadicals(signal?: AbortSignal): Promise<RadicalCatalogItem[]> {
  const answer = await read('radicals', { signal });
  return answerOf(radicalCatalogSchema, answer, 'Invalid radical response').items;
}

export async function listHanziByRadical(
  radical: string,
  strokeCount: number | undefined,
  offset: number,
  signal?: AbortSignal,
): Promise<RadicalCharacterPage> {
  const query = { radical, strokeCount, offset, limit: 60 };
  const fits = (item: RadicalCharacterPage['items'][number]) =>
    item.radical === radical && (strokeCount === undefined || item.strokeCount === strokeCount);
  const asked = radicalCharacterPageSchema.refine(
    (page) => page.offset === offset && page.items.every(fits),
  );
  return answerOf(asked, await read('by-radical', { query, signal }), 'Invalid radical page');
}
