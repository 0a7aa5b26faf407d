import { useState } from 'react';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { useQuery, useQueryClient } from '../../../core/query';
import { useStartupReadOnly } from '../../../startup/presentation/readOnly';
import { dailyApi, dailySentenceKey } from '../../data/dailyApi';
import type { DailySentence } from '../../data/dailyRecords';
import { shanghaiDate } from '../../data/learningDay';
import { useDayChange } from '../../data/useDayChange';
import { RESULT_CHANGES, useFocusRead } from '../../data/useFocusRead';

const SENTENCE_TURNS_AFTER_MS = 50;

/** The sentence of the language that was read last, whatever its day. */
function newestSentence(client: ReturnType<typeof useQueryClient>, language: LanguageCode) {
  const [newest] = client
    .getQueryCache()
    .findAll({ queryKey: ['daily-sentence', language] })
    .filter(({ state }) => state.data !== undefined)
    .sort((one, other) => other.state.dataUpdatedAt - one.state.dataUpdatedAt);
  return newest?.state.data as DailySentence | undefined;
}

export interface DailySentenceRead {
  /** Until the day's own sentence has arrived, the last one. */
  readonly data: DailySentence | undefined;
  readonly error: unknown;
  readonly isPending: boolean;
  readonly isFetching: boolean;
  readonly refetch: () => Promise<unknown>;
}

export function useDailySentence(language: LanguageCode): DailySentenceRead {
  const client = useQueryClient();
  const readOnly = useStartupReadOnly();
  const [day, setDay] = useState(() => shanghaiDate());
  const queryKey = dailySentenceKey(language, day);
  const query = useQuery({
    queryKey,
    queryFn: ({ signal }) => dailyApi.today(language, signal),
    enabled: !readOnly,
    staleTime: 0,
    retry: 1,
    notifyOnChangeProps: RESULT_CHANGES,
  });
  useDayChange(SENTENCE_TURNS_AFTER_MS, setDay);
  // On a new day the new key loads by itself.
  useFocusRead(queryKey, (options) => shanghaiDate() === day && query.refetch(options), !readOnly);

  // Not the library's placeholder, which goes as soon as the new day's read fails.
  const data = query.data ?? newestSentence(client, language);
  const { error, isFetching, refetch } = query;
  return { data, error, isFetching, refetch, isPending: query.isPending && !data };
}
