import type { DateListing } from '../../social/dates/dateRecords';
import type { DatesCoreModel } from '../common/flowContract';

export const NOW = Date.parse('2026-01-05T10:00:00+07:00');

/** An open 1v1 date with a map point, nine hours from `NOW`. */
export const aDate = (change: Partial<DateListing> = {}): DateListing => ({
  id: 'coffee',
  title: '咖啡',
  format: '1v1',
  status: 'open',
  startAt: NOW + 9 * 3_600_000,
  endAt: NOW + 11 * 3_600_000,
  timeZone: 'Asia/Vientiane',
  venue: '占芭咖啡馆',
  venueLatitude: 17.9748,
  venueLongitude: 102.6322,
  bill: 'AA 制',
  host: { name: '宇航', gender: 'male', age: 27 },
  requiredGender: 'any',
  requiredPairGender: 'any',
  minAge: 20,
  maxAge: 30,
  serverOffsetMs: 0,
  ...change,
});

export const aModel = (change: Partial<DatesCoreModel> = {}): DatesCoreModel => ({
  page: 'detail',
  selected: aDate(),
  loadingSelected: false,
  myHosted: [],
  myApplied: [],
  viewerIsHost: false,
  applicant: { name: 'ມະນີວັນ', gender: 'female', age: 25 },
  applications: [],
  applicationsFetching: false,
  applicationsLoading: false,
  checkInFetching: false,
  checkInLoading: false,
  ...change,
});
