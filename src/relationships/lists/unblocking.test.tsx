/*
 * Checks what the list reports when the connection breaks during an unblocking, before or after
 * the server has acted. A component without output runs the hook and hands its result and the tab
 * switch to the test. The failure may vanish only if a fresh list of blocks proves that the person
 * is gone.
 */
import { act, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { setLogLevel } from '../../core/logging/logger';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { renderSocial } from '../../social/testing';
import { useRelationshipList } from './useRelationshipList';

jest.mock('../../startup/startupCacheInstance', () => ({
  startupCache: { discardSocial: () => {} },
}));

/**
 * Assigned anew on each render, so the expectations see the latest state of the hook.
 */
let list: ReturnType<typeof useRelationshipList>;
let show: (kind: RelationshipKind) => void;

function Lists() {
  const [kind, setKind] = useState<RelationshipKind>('blocks');
  list = useRelationshipList(kind);
  show = setKind;
  return null;
}

const BLOCKS = '/api/v1/social/blocks';
const refused = { status: 403, code: 'FORBIDDEN' };

beforeAll(() => setLogLevel('error'));

// Only the first case ends without a failure, because the server had acted and the new list lacks
// the person. A person still listed, a refused read and the list of another kind leave the failure
// standing.
test.each([
  ['after', 'has been read', undefined, 'blocks', false],
  ['before', 'has been read', undefined, 'blocks', true],
  ['before', 'is refused', refused, 'blocks', true],
  ['before', 'gives way to another', undefined, 'followers', true],
] as const)(
  'an unblocking cut off %s the server, once the list %s',
  async (drop, _, answer, kind, fails) => {
    const { sandbox } = renderSocial(Lists);
    await waitFor(() => expect(list.pages.items).toHaveLength(2));
    const id = list.pages.items[0]?.id ?? '';
    // times: 1 cuts off a single call for this person.
    sandbox.switches.add({ path: `/api/v1/social/profiles/${id}/*`, times: 1, drop });
    if (answer) sandbox.switches.add({ path: BLOCKS, answer });
    const reads = () => sandbox.switches.callsOf(BLOCKS).length;
    const before = reads();
    // The rejection is swallowed here because the outcome is judged by list.failure below.
    await act(() => list.onUnblock(id).catch(() => {}));
    // Waits for a new read to begin. Otherwise isFetching could be false simply because the read
    // had not started yet.
    await waitFor(() => expect(reads()).toBeGreaterThan(before));
    await act(async () => show(kind));
    await waitFor(() => expect(list.pages.isFetching).toBe(false));
    expect(Boolean(list.failure)).toBe(fails);
  },
);
