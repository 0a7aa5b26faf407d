// The invitations that stand in the list: a week of them, placed by the calendar in Laos.
import { dateInZone } from '../../../src/social/dates/dateDays';
import type { NewDate } from '../../../src/social/dates/dateRecords';
import { DATE_BILLS, type DateActivity } from '../../../src/social/dates/dateSettings';
import { idOf } from '../content/ids';
import { inTurn } from '../morePeople';
import type { Dates } from './Dates';
import { LAO_ZONE, type MeetUp } from './date';
import { draftOf, venueAt } from './drafts';
import { DAY, HOUR, MINUTE } from './policy';

/**
 * The same name leads to the same id, which is how tests find a sample again.
 */
export const sampleDateId = (name: string) => idOf(`date:${name}`);

/** That hour in Laos, so many days from `time`. */
export function laoTime(time: number, days: number, hour: number): number {
  // The day is the one in Laos, not in UTC: 20:00 UTC on the 13th is already the 14th there, so
  // one day and hour 15.5 give 15:30 on the 15th. The fixed offset holds because Laos has no
  // summer time.
  return Date.parse(`${dateInZone(time, LAO_ZONE)}T00:00:00+07:00`) + days * DAY + hour * HOUR;
}

type Outing = readonly [activity: DateActivity, place: string, zh: string, lo: string];

// biome-ignore format: an outing a line
const OUTINGS: readonly Outing[] = [
  ['meal', 'vte-kitchen', '吃饭', 'ກິນເຂົ້າ'],
  ['walk', 'vte-anouvong-park', '湄公河边看日落', 'ຍ່າງເບິ່ງຕາເວັນຕົກແຄມຂອງ'],
  ['coffee', 'vte-champa-cafe', '咖啡', 'ກາເຟ'],
  ['language_exploration', 'vte-morning-market', '逛早市，学砍价', 'ຍ່າງຕະຫຼາດ ຮຽນຕໍ່ລາຄາ'],
  ['movie', 'vte-cinema', '电影', 'ເບິ່ງໜັງຈີນນຳກັນ'],
  ['meal', 'vte-sanjiang', '饺子换糯米饭', 'ກິນກ້ຽວ ແລກເຂົ້າໜຽວ'],
  ['walk', 'lpq-phousi', '爬普西山，用两种语言数台阶', 'ຂຶ້ນພູສີ ນັບຂັ້ນໄດເປັນພາສາຈີນ'],
  ['coffee', 'lpq-river-cafe', '一杯咖啡，十个新词', 'ກາເຟໜຶ່ງຈອກ ສິບຄຳສັບໃໝ່'],
  ['language_exploration', 'vte-library', '语伴探店', 'ອ່ານນິທານສອງພາສາ'],
  ['walk', 'vte-that-luang', '散步', 'ຍ່າງຫຼິ້ນອ້ອມທາດຫຼວງ'],
  ['meal', 'vte-night-market', '夜市从头吃到尾', 'ຕຳໝາກຫຸ່ງ ເຜັດໜ້ອຍດຽວ'],
  ['language_exploration', 'kmg-old-street', '老街认招牌', 'ອ່ານປ້າຍຢູ່ຖະໜົນເກົ່າ'],
  ['coffee', 'vte-university', '下课后练声调', 'ຝຶກວັນນະຍຸດຫຼັງເລີກຮຽນ'],
];

/**
 * What a line leaves out comes from `draftOf`: ages 18 to 60, and for a 2v2 a female guest of 26,
 * which is what `twoWomen` relies on here.
 */
const CONDITIONS: readonly Partial<NewDate>[] = [
  {},
  { required_gender: 'female', max_age: 35 },
  { format: '2v2' },
  { max_age: 45 },
  { required_gender: 'male', min_age: 22, max_age: 40 },
  { format: '2v2', required_pair_gender: 'twoWomen', max_age: 40 },
  { min_age: 20, max_age: 38 },
  { format: '2v2', required_pair_gender: 'mixed', host_guest_gender: 'male', host_guest_age: 29 },
  {},
  { format: '2v2', required_pair_gender: 'twoMen', host_guest_gender: 'male', host_guest_age: 24 },
  { min_age: 40 },
];

/** With a face and without, an age shown and hidden, a long name and every gender. */
// biome-ignore format: several people a line
export const HOSTS = [
  'dalavanh', 'ruoxi', 'somphone', 'siyuan', 'khamla', 'yuhan', 'anousone', 'haoran', 'bounmy',
  'junjie', 'phonesavanh', 'hejing', 'souksavanh', 'xinyi', 'viengxay', 'anan', 'naly', 'xiaoxiao',
  'thongdy',
];

const HOURS = [10, 19, 15.5, 18, 12, 17.5, 9];

/**
 * The lists have 19 hosts, 13 outings and 11 conditions, numbers without a common factor, so they
 * drift apart: the first outing meets the first condition at turn 0 and the third at turn 13.
 * Adding an entry can bring them into step.
 */
function plantInTurn(dates: Dates, turn: number, startAt: number, id?: string): MeetUp {
  const hostId = dates.act.idOf(inTurn(HOSTS, turn));
  const [activity, place, zh, lo] = inTurn(OUTINGS, turn);
  // Whoever learns Chinese writes in Lao, and everybody else in Chinese; title and venue name
  // follow the same choice.
  const language = dates.world.accounts.byId(hostId)?.learns === 'zh' ? 'lo' : 'zh';
  // The bill moves one extra place after every three turns: turns 0 to 5 ask for places 0, 1, 2,
  // 4, 5 and 6.
  const draft = draftOf(startAt, {
    title: language === 'lo' ? lo : zh,
    activity,
    end_at: dates.clock.iso(startAt + inTurn([120, 90, 60, 150], turn) * MINUTE),
    bill: inTurn(DATE_BILLS, turn + Math.floor(turn / 3)),
    ...venueAt(place, language),
    ...inTurn(CONDITIONS, turn),
  });
  return dates.booking.publish(hostId, draft, id);
}

export function plantOpenSamples(dates: Dates): void {
  const { act, agenda, booking, clock } = dates;
  const now = clock.startedAt;
  // Three are soon, but none of them in the night.
  const soonest = [0, 1]
    .flatMap((days) => [9, 11, 13, 15, 17, 19, 21].map((hour) => laoTime(now, days, hour)))
    .filter((time) => time > now + HOUR)
    .slice(0, 3);

  for (let turn = 0; turn < 39; turn += 1) {
    // The first three turns use up `soonest`, which is always full because tomorrow's hours all
    // qualify. The rest go round days 1 to 6: turn 3 is tomorrow at 18:00, turn 9 tomorrow at
    // 15:30.
    const startAt = soonest[turn] ?? laoTime(now, 1 + ((turn - 3) % 6), inTurn(HOURS, turn));
    // Spreads publishing over the last 1 to 41 hours without repeating one: turns 0, 1, 2 and 3
    // lie 1, 18, 35 and 11 hours back.
    const publishedAt = now - (1 + ((turn * 17) % 41)) * HOUR;
    agenda.asOf(publishedAt, () => plantInTurn(dates, turn, startAt, sampleDateId(`open-${turn}`)));
  }

  // Half an hour ago is later than any numbered sample. The stored date is returned so that it can
  // still be altered below.
  const named = (name: string, host: string, startAt: number, given: Partial<NewDate>) =>
    agenda.asOf(now - 30 * MINUTE, () =>
      booking.publish(act.idOf(host), draftOf(startAt, given), sampleDateId(name)),
    );
  named('coffee', 'yuhang', laoTime(now, 1, 14), { bill: 'host_pays' });
  named('double', 'yuhan', laoTime(now, 1, 18.5), {
    title: '四个人的火锅',
    activity: 'meal',
    format: '2v2',
    ...venueAt('vte-hotpot'),
  });
  // With a draft's two hours it runs past midnight, to 01:00.
  named('midnight', 'bounmy', laoTime(now, 2, 23), {
    title: 'ເບິ່ງໜັງຮອບເດິກ',
    activity: 'movie',
    ...venueAt('vte-cinema', 'lo'),
  });
  named('zimo', 'zimo', laoTime(now, 2, 16), {
    title: '带上相机去凯旋门',
    activity: 'walk',
    ...venueAt('vte-patuxai'),
  });
  named('shanghai', 'hejing', laoTime(now, 3, 14), {
    title: '翠湖边喂海鸥',
    activity: 'walk',
    ...venueAt('kmg-green-lake'),
  }).timeZone = 'Asia/Shanghai';
  // Only the venue's name is replaced, so the draft still carries the default café's coordinates;
  // the point has to be cleared after publishing.
  named('pointless', 'naly', laoTime(now, 4, 9), {
    title: 'ຊີມກາເຟບໍລະເວນ',
    activity: 'coffee',
    venue: 'ສວນກາເຟຂອງນາລີ',
  }).point = null;
}

/** Spread over the coming week. */
export function plantCrowd(dates: Dates, count: number): void {
  // Counts from the present clock, not from its start. Turn 8 falls two days after tomorrow, at
  // 19:00.
  const tomorrow = laoTime(dates.now(), 1, 0);
  for (let turn = 0; turn < count; turn += 1) {
    plantInTurn(dates, turn, tomorrow + (turn % 6) * DAY + inTurn(HOURS, turn) * HOUR);
  }
}
