import { UnknownError } from '../../core/errors/appError';
import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { dailyFromWire } from '../data/dailyApi';
import {
  type DecompositionNode,
  type DecompositionTarget,
  decompositionSchema,
} from './decompositionTree';

async function request({ contentId, daily, lesson }: DecompositionTarget, signal?: AbortSignal) {
  if (!daily) {
    const path = `/api/v1/content/knowledge/${pathSegment(contentId)}/decomposition`;
    return (await httpClient.get(path, { query: lesson, signal })).data;
  }
  const { data } = await httpClient.get('/api/v1/content/daily-sentence/decomposition', {
    query: { sentence_id: contentId, revision_id: daily.revisionId, date: daily.date },
    signal,
  });
  return dailyFromWire(data);
}

/** The tree of the very item that was asked for; of a daily sentence, of the revision on its card. */
export async function readDecomposition(
  target: DecompositionTarget,
  signal?: AbortSignal,
): Promise<DecompositionNode> {
  const root = decompositionSchema.safeParse(await request(target, signal)).data;
  const isAsked =
    root?.id === target.contentId && (!target.daily || root.revisionId === target.daily.revisionId);
  if (root?.material && isAsked) return root;
  throw new UnknownError('Invalid decomposition response', { code: 'INVALID_RESPONSE_SHAPE' });
}
