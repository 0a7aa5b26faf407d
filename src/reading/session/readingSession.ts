// The process has one reading session, that of the signed-in learner of Lao. Every screen follows
// the same two models, so a command left by one is finished by whichever is opened next.
import { httpClient } from '../../core/http/httpClient';
import { createLogger } from '../../core/logging/logger';
import { randomUuid } from '../../platform/crypto';
import { registerAccountCleanup } from '../../startup/auth/accountCleanup';
import { getInstallationId } from '../../startup/device/deviceIdentity';
import type { SessionState } from '../../startup/session/sessionState';
import { readingApi } from '../api/readingApi';
import { readingReviewApi } from '../api/readingReviewApi';
import { createReadingModel, type ReadingModel } from '../outbox/readingModel';
import { createReadingRecoveryStore } from '../outbox/recoveryStore';
import { ReadingRecoveryConflict } from '../outbox/refusals';
import { createReviewModel, type ReviewModel } from '../outbox/reviewModel';

type OwnerState = Pick<SessionState, 'status' | 'subjectId' | 'learningDirection'>;

export interface SessionOwner {
  getSnapshot(): OwnerState;
  getGeneration(): number;
}

export interface ReadingSession {
  readonly model: ReadingModel;
  readonly reviewModel: ReviewModel;
  readonly deviceKey: string;
}

interface Identity {
  readonly owner: SessionOwner;
  readonly generation: number;
  readonly baseUrl: string;
}

const log = createLogger('reading-session');

let counter = 0;
let starting: (Identity & { readonly promise: Promise<ReadingSession> }) | null = null;
let current: (Identity & ReadingSession) | null = null;
let cleanup: Promise<unknown> = Promise.resolve();

export const learnsLao = ({ status, learningDirection }: OwnerState): boolean =>
  status === 'authenticated' && learningDirection?.learning_language === 'lo';

const identityOf = (owner: SessionOwner): Identity => ({
  owner,
  generation: owner.getGeneration(),
  baseUrl: httpClient.baseUrl,
});

const isSame = (a: Identity, b: Identity) =>
  a.owner === b.owner && a.generation === b.generation && a.baseUrl === b.baseUrl;

async function start(identity: Identity, userId: string): Promise<ReadingSession> {
  const { owner, baseUrl: apiBaseUrl } = identity;
  const noted = counter;
  const isCurrentSession = () =>
    counter === noted &&
    isSame(identity, identityOf(owner)) &&
    learnsLao(owner.getSnapshot()) &&
    owner.getSnapshot().subjectId === userId;

  try {
    await cleanup;
    const deviceKey = await getInstallationId();
    if (!isCurrentSession()) {
      throw new ReadingRecoveryConflict('Reading session changed during startup');
    }
    const shared = { userId, deviceKey, apiBaseUrl, newKey: randomUuid, isCurrentSession };
    const store = createReadingRecoveryStore(shared);
    const model = createReadingModel({ ...shared, api: readingApi, store });
    const reviewModel = createReviewModel({ ...shared, api: readingReviewApi });
    // Before they are hydrated, so that a sign-out meanwhile finds them and removes their records.
    current = { ...identity, model, reviewModel, deviceKey };
    try {
      await model.hydrate();
      await reviewModel.hydrate();
    } catch (failure) {
      model.dispose();
      reviewModel.dispose();
      if (current?.model === model) current = null;
      throw failure;
    }
    if (!isCurrentSession()) {
      throw new ReadingRecoveryConflict('Reading session changed during recovery');
    }
    return { model, reviewModel, deviceKey };
  } finally {
    if (counter === noted) starting = null;
  }
}

export function getReadingSession(owner: SessionOwner): Promise<ReadingSession> {
  const state = owner.getSnapshot();
  if (!learnsLao(state) || !state.subjectId) {
    return Promise.reject(new ReadingRecoveryConflict('Lao learning session required'));
  }
  const identity = identityOf(owner);
  if (starting && isSame(starting, identity)) return starting.promise;
  if (current && isSame(current, identity)) return Promise.resolve(current);
  clearReadingSession();
  starting = { ...identity, promise: start(identity, state.subjectId) };
  return starting.promise;
}

/** Ends the session at once; its records are removed in the background. */
function clearReadingSession(): void {
  const ended = current;
  counter += 1;
  starting = null;
  current = null;
  const removals = [ended?.model.clear(), ended?.reviewModel.clear()];
  cleanup = Promise.all([cleanup, ...removals]).catch((error) =>
    log.warn('reading recovery cleanup failed', { error: String(error) }),
  );
}

// Until a reading screen has loaded this module there is no session to end.
registerAccountCleanup(clearReadingSession);
