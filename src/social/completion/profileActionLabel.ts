import type { TextChooser, TextPair } from '../../core/i18n/useText';

const LABELS = {
  comment: ['发表评论', 'ຂຽນຄຳເຫັນ'],
  reply: ['回复评论', 'ຕອບຄຳເຫັນ'],
  like: ['点赞', 'ກົດມັກ'],
  follow: ['关注', 'ຕິດຕາມ'],
  compose: ['发布动态', 'ສ້າງໂພສ'],
  discovery: ['发现朋友', 'ຄົ້ນພົບໝູ່'],
  greeting: ['打招呼', 'ທັກທາຍ'],
  community: ['参与互动', 'ໂຕ້ຕອບ'],
  chat: ['继续聊天', 'ສົນທະນາຕໍ່'],
  profile: ['查看个人主页', 'ເບິ່ງໂປຣໄຟລ໌'],
} as const satisfies Record<string, TextPair>;

/** The action that a profile was not complete enough for; "profile" when none was blocked. */
type ProfileSource = keyof typeof LABELS;

export function profileActionLabel(source: string | undefined, t: TextChooser): string {
  const isKnown = source !== undefined && Object.hasOwn(LABELS, source);
  const [zh, lo] = LABELS[isKnown ? (source as ProfileSource) : 'community'];
  return t(zh, lo);
}
