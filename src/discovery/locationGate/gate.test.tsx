import { INITIAL_LOCATION, type LocationSnapshot } from '../../social/location/locationSnapshot';
import { gateView } from './gateView';
import { hasPartnerLocationAccess } from './locationAccess';

const NOW = Date.UTC(2026, 3, 14);
const state = {
  enabled: true,
  eligible: true,
  consent_version: 1,
  sampled_at: null,
  expires_at: new Date(NOW + 1).toISOString(),
};
const unasked = { ...INITIAL_LOCATION, ready: true, permissionChecking: false };
const shared = { ...unasked, state, hidden: false, permissionGranted: true };

test.each<[Partial<LocationSnapshot>, boolean]>([
  [{}, true],
  [{ issue: 'network' }, true],
  [{ issue: 'pending-disable' }, false],
  [{ permissionChecking: true }, false],
  [{ hidden: true }, false],
  [{ state: { ...state, eligible: false } }, false],
  [{ state: { ...state, expires_at: null } }, false],
  [{ state: { ...state, expires_at: new Date(NOW).toISOString() } }, false],
])('a shared location with %j gives access: %s', (change, allowed) => {
  expect(hasPartnerLocationAccess({ ...shared, ...change }, NOW)).toBe(allowed);
});

const INVITES = '开启定位，认识语伴';
const OUTDATED = '位置需要更新';

test.each<[LocationSnapshot, string, string | undefined]>([
  [{ ...unasked, issue: 'permission', issueFromUser: true }, INVITES, '允许定位并继续'],
  [{ ...unasked, issue: 'permission', canAskAgain: false }, INVITES, '前往系统设置'],
  [{ ...unasked, issue: 'network' }, INVITES, undefined],
  [{ ...unasked, issue: 'eligibility', issueFromUser: true }, INVITES, undefined],
  [{ ...shared, busy: true }, OUTDATED, '正在获取定位…'],
  [{ ...shared, issue: 'location-timeout', issueFromUser: true }, OUTDATED, '再次获取定位'],
  [{ ...shared, issue: 'location-timeout' }, OUTDATED, '获取当前位置'],
  [{ ...shared, issue: 'authorization', issueFromUser: true }, INVITES, '允许定位并继续'],
])('the gate words case %#', (snapshot, title, primary) => {
  const view = gateView(snapshot, 'partner');
  expect([view.title[0], view.primary?.[0]]).toEqual([title, primary]);
});

test('nothing is asked before anything is known', () => {
  const asks = [INITIAL_LOCATION, { ...unasked, busy: true }, unasked].map(
    (snapshot) => gateView(snapshot, 'dates').asks,
  );
  expect(asks).toEqual([false, false, true]);
});
