// The fixed choices of profiles, filters and reports: the wire's code and what a person reads.
import type { TextChooser } from '../../core/i18n/useText';

export interface SocialOption<Value extends string = string> {
  readonly value: Value;
  readonly label: string;
}

function optionsOf<const Value extends string>(
  rows: readonly (readonly [value: Value, zh: string, lo: string])[],
) {
  return (t: TextChooser): SocialOption<Value>[] =>
    rows.map(([value, zh, lo]) => ({ value, label: t(zh, lo) }));
}

/** What the server names in both languages. An older entry may have one name only. */
export const serverText = (
  t: TextChooser,
  zh: string | null | undefined,
  lo: string | null | undefined,
) => t(zh || lo || '', lo || zh || '');

/** None for a code outside the list, which tells a reader nothing. */
export function optionLabel(options: readonly SocialOption[], code: string | null | undefined) {
  return options.find(({ value }) => value === code)?.label;
}

export const genders = optionsOf([
  ['male', '男性', 'ຊາຍ'],
  ['female', '女性', 'ຍິງ'],
  ['other', '其他', 'ອື່ນໆ'],
]);

export const goals = optionsOf([
  ['friendship', '交朋友', 'ຫາໝູ່'],
  ['language_exchange', '语言交流', 'ແລກປ່ຽນພາສາ'],
  ['dating', '约会', 'ນັດພົບ'],
  ['serious_relationship', '认真交往', 'ຄົບຈິງຈັງ'],
  ['open_to_anything', '保持开放', 'ເປີດຮັບ'],
]);

export const countries = optionsOf([
  ['CN', '中国', 'ຈີນ'],
  ['LA', '老挝', 'ລາວ'],
  ['TH', '泰国', 'ໄທ'],
  ['VN', '越南', 'ຫວຽດນາມ'],
  ['KH', '柬埔寨', 'ກຳປູເຈຍ'],
  ['MM', '缅甸', 'ມຽນມາ'],
  ['XX', '其他', 'ອື່ນໆ'],
]);

export const languages = optionsOf([
  ['zh', '中文', 'ຈີນ'],
  ['lo', '老挝语', 'ລາວ'],
  ['en', '英语', 'ອັງກິດ'],
  ['th', '泰语', 'ໄທ'],
  ['vi', '越南语', 'ຫວຽດນາມ'],
  ['km', '高棉语', 'ຂະແມ'],
  ['my', '缅甸语', 'ມຽນມາ'],
]);

export const education = optionsOf([
  ['primary', '小学', 'ປະຖົມ'],
  ['secondary', '中学', 'ມັດທະຍົມ'],
  ['vocational', '职业教育', 'ອາຊີວະ'],
  ['bachelor', '本科', 'ປະລິນຍາຕີ'],
  ['master', '硕士', 'ປະລິນຍາໂທ'],
  ['doctorate', '博士', 'ປະລິນຍາເອກ'],
  ['other', '其他', 'ອື່ນໆ'],
]);

export const reportReasons = optionsOf([
  ['spam', '垃圾内容', 'ສະແປມ'],
  ['harassment', '骚扰', 'ລົບກວນ'],
  ['hate', '仇恨', 'ກຽດຊັງ'],
  ['sexual_content', '色情', 'ເນື້ອຫາທາງເພດ'],
  ['violence', '暴力', 'ຄວາມຮຸນແຮງ'],
  ['fraud', '诈骗', 'ສໍ້ໂກງ'],
  ['impersonation', '冒充他人', 'ແອບອ້າງ'],
  ['illegal_content', '违法内容', 'ຜິດກົດໝາຍ'],
  ['privacy', '隐私侵害', 'ລະເມີດສ່ວນຕົວ'],
  ['underage', '未成年人', 'ອາຍຸບໍ່ເຖິງເກນ'],
  ['other', '其他', 'ອື່ນໆ'],
]);

const states = optionsOf([
  ['draft', '草稿', 'ຮ່າງ'],
  ['active', '已发布', 'ເຜີຍແຜ່ແລ້ວ'],
  ['paused', '已暂停发现', 'ຢຸດຊົ່ວຄາວ'],
  ['closed', '社交已关闭', 'ປິດແລ້ວ'],
  ['pending', '待审核', 'ລໍກວດສອບ'],
  ['approved', '已通过', 'ອະນຸມັດແລ້ວ'],
  ['rejected', '未通过', 'ບໍ່ຜ່ານ'],
  ['restricted', '已受限', 'ຖືກຈຳກັດ'],
  ['deleted', '已删除', 'ລຶບແລ້ວ'],
  ['not_started', '尚未申请', 'ຍັງບໍ່ສະໝັກ'],
  ['in_review', '审核中', 'ກຳລັງກວດສອບ'],
  ['failed', '未完成，可重试', 'ບໍ່ສຳເລັດ ລອງໃໝ່'],
  ['cancelled', '已取消', 'ຍົກເລີກແລ້ວ'],
  ['queued', '已受理', 'ຮັບແລ້ວ'],
  ['resolved', '已处理', 'ດຳເນີນການແລ້ວ'],
  ['no_violation', '未发现违规', 'ບໍ່ລະເມີດ'],
  ['violation', '已确认违规', 'ຢືນຢັນລະເມີດ'],
  ['insufficient_evidence', '证据不足', 'ຫຼັກຖານບໍ່ພໍ'],
]);

/** The state of a profile, of moderation or of a report. */
export function stateLabel(state: string | null | undefined, t: TextChooser): string {
  return optionLabel(states(t), state) ?? t('待确认', 'ລໍຢືນຢັນ');
}
