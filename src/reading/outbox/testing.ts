import { randomUUID } from 'node:crypto';
import { connectSandbox } from '../../../sandbox/testing';
import { readingApi } from '../api/readingApi';
import { readingReviewApi } from '../api/readingReviewApi';
import { createReadingModel } from './readingModel';
import { createReadingRecoveryStore } from './recoveryStore';
import { createReviewModel } from './reviewModel';

/** A phone whose storage outlives its models; making a model again is a restart. */
export function testPhone() {
  const { sandbox, account } = connectSandbox({ as: 'xiaoyu' });
  const values = new Map<string, string>();
  const conditions = { current: true, writable: true };
  const storage = {
    getItem: async (key: string) => values.get(key) ?? null,
    removeItem: async (key: string) => void values.delete(key),
    async setItem(key: string, value: string) {
      if (!conditions.writable) throw new Error('Disk full');
      values.set(key, value);
    },
  };
  const options = {
    userId: account.id,
    deviceKey: randomUUID(),
    apiBaseUrl: 'http://sandbox.test',
    newKey: randomUUID,
    isCurrentSession: () => conditions.current,
  };
  return {
    sandbox,
    values,
    conditions,
    deviceKey: options.deviceKey,
    reader: sandbox.world.reading.of(account),
    lose: (drop: 'before' | 'after') =>
      sandbox.switches.add({ path: '/api/*', method: 'POST', times: 1, drop }),
    keysSent: (step: string) =>
      sandbox.switches.calls
        .filter(({ path }) => path.endsWith(step))
        .map((call) => call.idempotencyKey),
    async firstVersion() {
      const store = createReadingRecoveryStore(options, storage);
      const model = createReadingModel({ ...options, api: readingApi, store });
      await model.hydrate();
      return model;
    },
    async review() {
      const model = createReviewModel({ ...options, api: readingReviewApi, storage });
      await model.hydrate();
      return model;
    },
  };
}
