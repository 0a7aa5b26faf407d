import { pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { randomUuid } from '../../platform/crypto';
import type { LifecycleCommandRecord } from './lifecycleJournal';
import {
  type DateCaseRecord,
  type DateLifecycleView,
  type FulfilmentHistory,
  isCaseList,
  isHistory,
  isNoticeList,
  isView,
  type LifecycleNotice,
} from './lifecycleRecords';

const DATES = '/api/v1/social/dates';

const read = async <Answer>(path: string, options: HttpCallOptions) =>
  (await httpClient.get<Answer>(path, options)).data;

export const lifecycleApi = {
  view: async (dateId: string) =>
    read<DateLifecycleView>(`${DATES}/${pathSegment(dateId)}/lifecycle`, { validate: isView }),

  cases: (dateId?: string) =>
    read<{ readonly items: readonly DateCaseRecord[] }>('/api/v1/trust/dates/cases', {
      query: { date_id: dateId },
      validate: isCaseList,
    }),

  history: () => read<FulfilmentHistory>(`${DATES}/history`, { validate: isHistory }),

  notices: () =>
    read<{ readonly items: readonly LifecycleNotice[] }>(`${DATES}/lifecycle-notifications`, {
      validate: isNoticeList,
    }),

  async command({ path, body, key }: LifecycleCommandRecord): Promise<unknown> {
    return (await httpClient.post(path, body, { headers: { 'Idempotency-Key': key } })).data;
  },

  newKey: () => randomUuid(),
};
