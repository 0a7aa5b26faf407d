import { type AppErrorKind, toAppError } from '../../core/errors/appError';
import { toUserMessage } from '../../core/errors/messages';

/** Picks the text in the interface language. */
export type TextChooser = (zh: string, lo: string) => string;

const LAO_TEXTS: Readonly<Record<AppErrorKind, string>> = {
  network: 'ເຊື່ອມຕໍ່ບໍ່ໄດ້. ກະລຸນາກວດອິນເຕີເນັດ ແລ້ວລອງໃໝ່.',
  timeout: 'ການຮ້ອງຂໍໝົດເວລາ. ກະລຸນາລອງໃໝ່.',
  unauthorized: 'ກະລຸນາເຂົ້າລະບົບອີກຄັ້ງ.',
  forbidden: 'ຍັງບໍ່ມີສິດໃຊ້ງານ.',
  validation: 'ຂໍ້ມູນບໍ່ຖືກຕ້ອງ. ກະລຸນາກວດຄືນ.',
  conflict: 'ຂໍ້ມູນປ່ຽນແປງແລ້ວ. ກະລຸນາໂຫຼດຄືນ ແລ້ວລອງໃໝ່.',
  rate_limit: 'ໃຊ້ງານຖີ່ເກີນໄປ. ກະລຸນາລໍຖ້າແລ້ວລອງໃໝ່.',
  not_found: 'ບໍ່ພົບຂໍ້ມູນທີ່ຮ້ອງຂໍ.',
  server: 'ບໍລິການຂັດຂ້ອງຊົ່ວຄາວ. ກະລຸນາລອງໃໝ່.',
  unknown: 'ບໍລິການຂັດຂ້ອງຊົ່ວຄາວ. ກະລຸນາລອງໃໝ່.',
};

/** Conflicts that say more than "load it again", by the reason the server gives. */
const CONFLICT_TEXTS = new Map<unknown, readonly [zh: string, lo: string]>([
  [
    'payment_selection_changed',
    ['支付方式正在更新，订单已保留，请稍后继续付款。', 'ກຳລັງອັບເດດວິທີຈ່າຍ. ຄຳສັ່ງຍັງຢູ່ ກະລຸນາຈ່າຍຕໍ່ພາຍຫຼັງ.'],
  ],
]);

const member = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null
    ? (value as Record<string, unknown>)[name]
    : undefined;

/** Some answers wrap their error in an envelope, some do not. */
const reasonOf = (body: unknown): unknown =>
  member(member(member(body, 'error'), 'details') ?? body, 'reason');

/** One sentence for the user about any failure. */
export function errorText(failure: unknown, text: TextChooser): string {
  const error = toAppError(failure);
  const known = error.kind === 'conflict' && CONFLICT_TEXTS.get(reasonOf(error.details));
  return known ? text(...known) : text(toUserMessage(error), LAO_TEXTS[error.kind]);
}
