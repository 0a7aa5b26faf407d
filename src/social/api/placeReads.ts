// The partner filter and the dates service look places up alike, each below its own path.
import { z } from 'zod';
import { answerOf, pathSegment } from '../../core/http/checked';
import { rowsOf } from '../../core/http/shapeParts';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { standardLao } from '../../core/i18n/laoSpelling';
import { type DatePlace, datePlaceSchema } from '../dates/datePlace';
import { type Signal, socialRead } from './socialRequests';

/**
 * The returned functions close over `base` and never use `this`, so they can be handed on as bare
 * functions.
 */
export function placeReads(base: string) {
  return {
    // The query is put into standard Lao spelling before it is sent. Unreadable rows are left out
    // of the result, but an answer with none readable is refused with the message below.
    async search(q: string, language: LanguageCode, signal?: Signal): Promise<DatePlace[]> {
      const data = await socialRead(`${base}/search`, signal, { q: standardLao(q), language });
      const found = z.object({ items: rowsOf(datePlaceSchema) });
      return answerOf(found, { data }, '地点结果暂不可用，请重试。').items;
    },

    async place(placeId: string, language: LanguageCode, signal?: Signal): Promise<DatePlace> {
      const data = await socialRead(`${base}/${pathSegment(placeId)}`, signal, { language });
      // A well-formed place with another id fails too, so a caller never receives a place it did
      // not ask for.
      const asked = z.object({ place: datePlaceSchema.refine(({ id }) => id === placeId) });
      return answerOf(asked, { data }, '地点资料暂不可用，请重试。').place;
    },
  };
}
