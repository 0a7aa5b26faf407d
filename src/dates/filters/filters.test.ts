import { patchFilters } from '../../discovery/partnerFilter/partnerDraft';
import type { DateFilters, DateSettings } from '../../social/dates/dateSettings';
import { INITIAL_LOCATION, type LocationSnapshot } from '../../social/location/locationSnapshot';
import {
  agePatch,
  type DateFilterPatch,
  distancePatch,
  toggled,
  whenPatch,
} from './dateFilterDraft';
import { locationStatusLine } from './locationStatus';

test.each<[DateFilters, DateFilterPatch, DateFilters]>([
  [{ when: 'range', date_from: '2026-04-14' }, whenPatch('range'), { when: 'range' }],
  [{ when: 'today' }, whenPatch(''), {}],
  [{ max_distance_km: 5 }, distancePatch(101), {}],
  [{}, distancePatch(100), { max_distance_km: 100 }],
  [{ age_min: 20, age_max: 30 }, agePatch(18, 100), {}],
  [{}, agePatch(18, 99), { age_min: 18, age_max: 99 }],
  [{ activities: ['walk'] }, { activities: toggled(['walk'], 'walk') }, {}],
])('%j edited by %j', (filters, patch, edited) => {
  const draft: DateSettings = { sort: 'upcoming', filters };
  expect(patchFilters(draft, patch).filters).toStrictEqual(edited);
});

const SHARING: LocationSnapshot = {
  ...INITIAL_LOCATION,
  hidden: false,
  state: {
    enabled: true,
    eligible: true,
    consent_version: 1,
    sampled_at: null,
    expires_at: new Date(1000).toISOString(),
  },
};
const at = (region: string, city: string) => ({ geography: { country_code: 'LA', region, city } });

test.each<[Partial<LocationSnapshot>, number, string]>([
  [{ ...at('云南', '昆明'), busy: true }, 999, '云南 · 昆明'],
  [at('万象', '万象'), 999, '万象'],
  [at('万象', '万象'), 1000, '位置需要更新'],
  [{ busy: true }, 999, '正在定位…'],
  [{}, 999, '位置已更新'],
  [{ issue: 'pending-disable' }, 999, '尚未开启定位'],
])('the location line of %j at %d', (change, now, line) => {
  expect(locationStatusLine({ ...SHARING, ...change }, now, (zh) => zh)).toBe(line);
});
