import { connectSandbox } from '../../../sandbox/testing';
import { connectTestBackend } from '../../core/http/testing';
import { appealApi } from './appealApi';

test('what is enough for a row of the list is not enough for the page of a decision', async () => {
  const row = { decision_id: 'a', actions: [], eligibility: { deadline: null } };
  const answer = { data: { ...row, items: [row] } };
  connectSandbox().sandbox.switches.add({ path: '/api/v1/trust/*', answer });
  await expect(appealApi.decisions()).resolves.toMatchObject({ items: [row] });
  await expect(appealApi.decision('a')).rejects.toMatchObject({ code: 'INVALID_RESPONSE_SHAPE' });
});

test('photos get the time that a slow line needs for them', async () => {
  jest.useFakeTimers();
  const disconnect = connectTestBackend(async () => {
    await new Promise((arrived) => setTimeout(arrived, 110_000));
    return Response.json({ success: true, code: 'OK', request_id: 'r', data: {} });
  });
  const photos = [appealApi.upload('a', 'AAAA'), appealApi.readEvidence('a', 'e')];
  const answers = Promise.allSettled([...photos, appealApi.detail('a')]);
  await jest.advanceTimersByTimeAsync(110_000);
  disconnect();
  expect((await answers).map(({ status }) => status)).toEqual([
    'fulfilled',
    'fulfilled',
    'rejected',
  ]);
});
