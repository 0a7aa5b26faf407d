import { httpClient } from '../../core/http/httpClient';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { type DailySentence, dailyResponseSchema } from './dailyRecords';
import { shanghaiDate } from './learningDay';

/** Turns the keys of an answer from snake_case into camelCase, at every depth. */
export function dailyFromWire(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(dailyFromWire);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, member]) => [
      key.replace(/_([a-z])/g, (_, letter: string) => letter.toUpperCase()),
      dailyFromWire(member),
    ]),
  );
}

/** The sentence is the same for everybody, so its key carries no account. */
export const dailySentenceKey = (language: LanguageCode, day = shanghaiDate()) =>
  ['daily-sentence', language, day] as const;

export const dailyApi = {
  async today(language: LanguageCode, signal?: AbortSignal): Promise<DailySentence> {
    const { data } = await httpClient.get('/api/v1/content/daily-sentence', {
      query: { language },
      signal,
    });
    return dailyResponseSchema.parse(dailyFromWire(data));
  },
};
