// What a decision and its appeal consist of. Status, version and the measures in force are never
// stored: they follow from these facts and the clock.
import type { UploadedPicture } from '../../media/uploads';

export const DAY = 86_400_000;
/** For an appeal after the notice, and for supplements after the appeal. */
export const PERIOD = 7 * DAY;

export const RESOLUTIONS = ['denied', 'granted', 'partially_granted'] as const;
export type Resolution = (typeof RESOLUTIONS)[number];

export const POLICY = {
  initial_text_max: 1000,
  supplement_text_max: 500,
  total_text_max: 2000,
  image_count_max: 5,
  image_bytes_max: 5_000_000,
};
export type Policy = typeof POLICY;

export interface Measure {
  type: string;
  /** Null for one without an end. */
  until: number | null;
  sync: 'synced' | 'pending' | 'failed';
}

export interface Notice {
  at: number;
  note: string | null;
}

export interface Decision {
  id: string;
  accountId: string;
  at: number;
  /** Null while the person has not been told, so that no deadline runs. */
  notifiedAt: number | null;
  measures: Measure[];
  takesImages: boolean;
  notices: Notice[];
  appeal: Appeal | null;
}

export interface Evidence {
  id: string;
  /** Samples draw theirs only when it is looked at. */
  content: () => { bytes: UploadedPicture['bytes']; contentType: string };
}

export interface Material {
  at: number;
  text: string | null;
  evidence: Evidence[];
}

export interface Appeal {
  id: string;
  at: number;
  /** The first holds the reason. */
  materials: Material[];
  inReview: boolean;
  withdrawn: boolean;
  /** The first conclusion and each correction. */
  conclusions: { resolution: Resolution; at: number; note: string }[];
  /** One for every change, so their number is the version. */
  events: { at: number; text: string | null }[];
}

export type Appealed = Decision & { appeal: Appeal };

export const isAppealed = (decision: Decision): decision is Appealed => decision.appeal !== null;

export const isOpen = (appeal: Appeal) => !appeal.withdrawn && appeal.conclusions.length === 0;

export function isInForce(decision: Decision, measure: Measure, now: number): boolean {
  const resolution = decision.appeal?.conclusions.at(-1)?.resolution;
  if (resolution === 'granted') return false;
  if (resolution === 'partially_granted' && measure === decision.measures[0]) return false;
  return measure.until === null || now < measure.until;
}

export function open(decision: Decision, id: string, first: Material): Appealed {
  const appeal: Appeal = {
    id,
    at: first.at,
    materials: [first],
    inReview: false,
    withdrawn: false,
    conclusions: [],
    events: [{ at: first.at, text: '申诉已提交 · ສົ່ງອຸທອນແລ້ວ' }],
  };
  return Object.assign(decision, { appeal });
}

export function addMaterial(appeal: Appeal, material: Material): void {
  appeal.materials.push(material);
  appeal.events.push({ at: material.at, text: '已收到补充材料 · ໄດ້ຮັບຫຼັກຖານເພີ່ມແລ້ວ' });
}

const NOTES: Record<Resolution, string> = {
  denied: '经复核，原处理无误。\nທົບທວນແລ້ວ ຜົນເດີມຖືກຕ້ອງ.',
  granted: '是我们判断有误，相关措施已解除。\nພວກເຮົາຕັດສິນຜິດ ແລະ ໄດ້ຍົກເລີກມາດຕະການແລ້ວ.',
  partially_granted: '第一项措施已解除，其余不变。\nຍົກເລີກມາດຕະການທຳອິດແລ້ວ ສ່ວນອື່ນຄືເກົ່າ.',
};

/** On an appeal that has a conclusion already, this is a correction. */
export function conclude({ appeal, notices }: Appealed, resolution: Resolution, at: number): void {
  const note = NOTES[resolution];
  const isFirst = appeal.conclusions.length === 0;
  appeal.conclusions.push({ resolution, at, note });
  appeal.events.push({ at, text: isFirst ? '复核已完成 · ທົບທວນສຳເລັດ' : '结论已更正 · ປັບແກ້ຜົນແລ້ວ' });
  notices.push({ at, note });
}

export function withdraw(appeal: Appeal, at: number): void {
  appeal.withdrawn = true;
  appeal.events.push({ at, text: '申诉已撤回 · ຖອນອຸທອນແລ້ວ' });
}

/** Enters what has happened by itself until `now`, each thing at its own time. */
export function catchUp(decision: Decision, now: number): void {
  if (!isAppealed(decision) || !isOpen(decision.appeal)) return;
  const { appeal } = decision;
  const reviewAt = appeal.at + 60_000;
  if (!appeal.inReview && now >= reviewAt) {
    appeal.inReview = true;
    appeal.events.push({ at: reviewAt, text: '已开始复核 · ເລີ່ມທົບທວນແລ້ວ' });
  }
  const lastDay = appeal.at + PERIOD + DAY;
  if (now >= lastDay) conclude(decision, 'denied', lastDay);
}
