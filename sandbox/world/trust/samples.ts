/*
 * Builds a learner's sample decisions, one for each notable state of an appeal, followed by a tail
 * of old warnings. `decided` makes the decision and `appealed` files against it, using the same
 * functions from `cases` as live appeals do, so the events and notices match. All dates count back
 * from `start`, and each appeal's steps must be entered in the order of their times.
 */
import { pictureOf } from '../../pictures/library';
import { idOf } from '../content/ids';
import { inTurn } from '../morePeople';
import {
  addMaterial,
  catchUp,
  conclude,
  DAY,
  type Decision,
  type Evidence,
  type Measure,
  open,
  withdraw,
} from './cases';

/** 'fresh' and 'recent' can be appealed; the others are named after what became of them. */
export const sampleDecisionId = (name: string) => idOf(`decision:${name}`);
export const sampleAppealId = (name: string) => idOf(`appeal:${name}`);
export const sampleEvidenceId = (name: string) => idOf(`evidence:${name}`);

const WARNINGS = [
  'ກະລຸນາຢ່າສົ່ງຂໍ້ຄວາມດຽວກັນຊ້ຳຫຼາຍເທື່ອ.',
  '请不要在评论里留下电话号码。',
  'ກະລຸນາບອກແຫຼ່ງທີ່ມາຂອງບົດກະວີ.',
  '转发他人的照片前，请先征得同意。',
];

const ONE_DOT_GIF = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

/**
 * The picture is fetched when `content` is called, so a wrong scene name shows up only then.
 */
const drawn = (scene: string): Evidence => ({
  id: sampleEvidenceId(scene),
  content() {
    const bytes = pictureOf(`scene-${scene}.feed`);
    if (!bytes) throw new Error(`There is no scene called ${scene}.`);
    return { bytes, contentType: 'image/png' };
  },
});

const gif: Evidence = {
  id: sampleEvidenceId('gif'),
  content: () => ({
    bytes: new Uint8Array(Buffer.from(ONE_DOT_GIF, 'base64')),
    contentType: 'image/gif',
  }),
};

export function sampleDecisions(accountId: string, start: number): Decision[] {
  const ago = (days: number) => start - days * DAY;
  // `endedDaysAgo` counts back from the start, not from the decision: a decision 3 days old with a
  // measure ended 2 days ago lasted one day. Without it the measure has no end.
  const measure = (type: string, endedDaysAgo?: number, sync: Measure['sync'] = 'synced') => ({
    type,
    until: endedDaysAgo === undefined ? null : ago(endedDaysAgo),
    sync,
  });

  function decided(name: string, days: number, note: string | null, ...measures: Measure[]) {
    const at = ago(days);
    const decision: Decision = {
      id: sampleDecisionId(name),
      accountId,
      at,
      notifiedAt: at,
      measures,
      takesImages: true,
      notices: [{ at, note }],
      appeal: null,
    };
    return decision;
  }

  /** Six hours after the decision, and in review a minute later. */
  function appealed(name: string, decision: Decision, text: string, ...evidence: Evidence[]) {
    const at = decision.at + DAY / 4;
    const filed = open(decision, sampleAppealId(name), { at, text, evidence });
    // Enters the start of the review at once, ahead of anything the caller adds. Left to a later
    // lookup, its event would come after newer ones.
    catchUp(filed, at + 60_000);
    return filed;
  }

  // Filed 2.75 days before the start, so it takes material for another 4.25 days and is denied
  // automatically after 5.25.
  const running = appealed(
    'open',
    decided(
      'open',
      3,
      'ຮູບໃນໂພສຖືກລາຍງານວ່າເປັນຂອງຄົນອື່ນ.',
      measure('content_remove'),
      measure('social_post_restrict', 2, 'pending'),
    ),
    'ຮູບແມ່ນ້ຳຂອງນີ້ ຂ້ອຍຖ່າຍເອງຕອນເລີກວຽກ. ນີ້ແມ່ນຮູບອື່ນຈາກມື້ດຽວກັນ.',
    drawn('mekong'),
    drawn('temple'),
  );
  addMaterial(running.appeal, {
    at: ago(2),
    text: '这是那天喝的咖啡，也是我拍的。',
    evidence: [drawn('coffee')],
  });
  // An event without text still counts towards the version, which is 4 here.
  running.appeal.events.push({ at: ago(1), text: null });

  // Filed 7.15 days before the start: too late for supplements, but still open for 0.85 days until
  // the automatic denial.
  const late = appealed(
    'late',
    decided('late', 7.4, '短时间内发送了大量消息。', measure('chat_send_restrict', 6.4, 'failed')),
    'ຂ້ອຍພຽງແຕ່ສົ່ງຄຳອວຍພອນໃຫ້ໝູ່ທຸກຄົນ.',
    gif,
  );

  const denied = appealed(
    'denied',
    decided('denied', 20, '请不要在社区里索要考试题。', measure('content_restrict')),
    'ຂ້ອຍຢາກໄດ້ຂໍ້ສອບເກົ່າໄວ້ຝຶກເທົ່ານັ້ນ.',
  );
  // Concluded here with its own date; left open, the next lookup would deny it eight days after
  // filing.
  conclude(denied, 'denied', ago(18));

  const partly = appealed(
    'partly',
    decided(
      'partly',
      34,
      'ໂພສຂອງທ່ານມີລັກສະນະເປັນໂຄສະນາ.',
      measure('account_suspend', 31),
      measure('content_remove'),
    ),
    'ງານປຶ້ມຂອງຫໍສະໝຸດບໍ່ໄດ້ເກັບເງິນ.',
  );
  // Lifts the first measure only, so the suspension must stay ahead of the removal in the list
  // above.
  conclude(partly, 'partially_granted', ago(33));

  const withdrawn = appealed(
    'withdrawn',
    decided('withdrawn', 47, '请注意评论的用词。', measure('warning')),
    '我想写“请问”，不小心写成了“请吻”。',
  );
  // Withdrawing lifts nothing, so the warning remains in force.
  withdraw(withdrawn.appeal, ago(46));

  const corrected = appealed(
    'corrected',
    decided('corrected', 62, 'ບັນຊີນີ້ຖືກສົງໄສວ່າປອມເປັນຄົນອື່ນ.', measure('account_ban')),
    'ຄົນໃນຮູບແມ່ນຂ້ອຍແທ້ໆ. ອີກບັນຊີໜຶ່ງແມ່ນຂອງເອື້ອຍຝາແຝດ.',
  );
  conclude(corrected, 'denied', ago(61));
  // The latest conclusion decides. Without this one the endless ban would hold and take away all
  // of the account's capabilities.
  conclude(corrected, 'granted', ago(60));

  // 'fresh' has 6.2 days left for an appeal and 'recent' has 3, while 'untold' cannot be appealed
  // because no notice has been given. The old warnings reach from 75 to 299.9 days back.
  return [
    decided(
      'fresh',
      0.8,
      'ໂພສຂອງທ່ານມີເບີໂທລະສັບ ຈຶ່ງຖືກລຶບ.',
      measure('content_remove'),
      measure('social_post_restrict', 0.3),
    ),
    decided('recent', 4, null, measure('warning')),
    { ...decided('untold', 5, null, measure('content_restrict')), notifiedAt: null, notices: [] },
    running,
    late,
    denied,
    partly,
    withdrawn,
    corrected,
    ...Array.from({ length: 14 }, (_, turn) =>
      decided(`old-${turn}`, 75 + turn * 17.3, inTurn(WARNINGS, turn), measure('warning')),
    ),
  ];
}
