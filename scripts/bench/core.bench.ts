import { httpClient } from '../../src/core/http/httpClient';
import { connectTestBackend } from '../../src/core/http/testing';
import { measureSealing } from '../../src/startup/storage/measureSealing';
import type { Measure } from './kit/bench';
import { medianTime } from './kit/inNode';

async function timeRequests(data: unknown, count: number): Promise<number> {
  const body = JSON.stringify({ code: 'OK', request_id: 'bench', data });
  const headers = { 'content-type': 'application/json' };
  const disconnect = connectTestBackend(() => new Response(body, { headers }));
  const time = await medianTime(count, () => httpClient.get('/api/v1/bench', { skipAuth: true }));
  disconnect();
  return time;
}

/** What the app's own code costs, without a network or a screen. */
export const measure: Measure = async () => {
  const text = '今天天气真好 ມື້ນີ້ອາກາດດີ '.repeat(40_000).slice(0, 1_000_000);
  await timeRequests({}, 200);
  const sealing = await measureSealing(text);
  return [
    { name: 'HTTP client, own cost of a request', value: await timeRequests({}, 500), unit: 'ms' },
    { name: 'HTTP client, 1 MB answer', value: await timeRequests(text, 20), unit: 'ms' },
    {
      name: 'sealing and opening 1 MB, longest block',
      value: sealing.longestBlockMs,
      unit: 'ms',
      goal: 50,
    },
    { name: 'sealing and opening 1 MB, whole', value: sealing.totalMs, unit: 'ms' },
  ];
};
