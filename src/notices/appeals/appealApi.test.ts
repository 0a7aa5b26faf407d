import { connectSandbox } from '../../../sandbox/testing';
import { appealApi } from './appealApi';

test('what is enough for a row of the list is not enough for the page of a decision', async () => {
  const row = { decision_id: 'a', actions: [], eligibility: { deadline: null } };
  const answer = { data: { ...row, items: [row] } };
  connectSandbox().sandbox.switches.add({ path: '/api/v1/trust/*', answer });
  await expect(appealApi.decisions()).resolves.toMatchObject({ items: [row] });
  await expect(appealApi.decision('a')).rejects.toMatchObject({ code: 'INVALID_RESPONSE_SHAPE' });
});
