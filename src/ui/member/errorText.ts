/*
 * Turns anything thrown into one sentence in the chosen language. The failure is first made an app
 * error; a conflict with a known reason gets its own pair of texts, and everything else gets the
 * general Chinese message or the Lao text of its kind.
 */
import { type AppErrorKind, toAppError } from '../../core/errors/appError';
import { toUserMessage } from '../../core/errors/messages';
import { failureReason } from '../../core/errors/outcome';
import type { TextChooser } from '../../core/i18n/useText';

/**
 * The `Record` type demands a text for every kind, so a new `AppErrorKind` does not compile until
 * it has one here.
 */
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

/** One sentence for the user about any failure. */
export function errorText(failure: unknown, text: TextChooser): string {
  const error = toAppError(failure);
  // The kind is checked before the reason: a validation error carrying `payment_selection_changed`
  // still gets the validation text. The Map holds only its own keys, so a reason such as
  // "toString" finds nothing, where a plain object would return an inherited function.
  const known = error.kind === 'conflict' && CONFLICT_TEXTS.get(failureReason(error));
  return known ? text(...known) : text(toUserMessage(error), LAO_TEXTS[error.kind]);
}
