import type { TextChooser, TextPair } from '../../core/i18n/useText';

const COMMUNITY: TextPair = ['参与互动', 'ໂຕ້ຕອບ'];

const LABELS = new Map<string | undefined, TextPair>([
  ['comment', ['发表评论', 'ຂຽນຄຳເຫັນ']],
  ['reply', ['回复评论', 'ຕອບຄຳເຫັນ']],
  ['like', ['点赞', 'ກົດມັກ']],
  ['follow', ['关注', 'ຕິດຕາມ']],
  ['compose', ['发布动态', 'ສ້າງໂພສ']],
  ['discovery', ['发现朋友', 'ຄົ້ນພົບໝູ່']],
  ['greeting', ['打招呼', 'ທັກທາຍ']],
  ['chat', ['继续聊天', 'ສົນທະນາຕໍ່']],
  ['profile', ['查看个人主页', 'ເບິ່ງໂປຣໄຟລ໌']],
]);

/** The action that a profile was not complete enough for. */
export const profileActionLabel = (source: string | undefined, t: TextChooser): string =>
  t(...(LABELS.get(source) ?? COMMUNITY));
