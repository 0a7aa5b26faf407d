/*
 * Checks that `errorText` picks the right Chinese and Lao sentence for each failure in the table.
 * The rows cover a known conflict reason in both shapes of details, the same reason on another
 * kind of error, an unknown reason, a business code and a thrown string.
 */
import { ConflictError, ServerError, ValidationError } from '../../core/errors/appError';
import { errorText } from './errorText';

const reason = { reason: 'payment_selection_changed' };
const wrapped = { error: { details: reason } };
const PAYMENT = [
  '支付方式正在更新，订单已保留，请稍后继续付款。',
  'ກຳລັງອັບເດດວິທີຈ່າຍ. ຄຳສັ່ງຍັງຢູ່ ກະລຸນາຈ່າຍຕໍ່ພາຍຫຼັງ.',
];
const BUSY = 'ບໍລິການຂັດຂ້ອງຊົ່ວຄາວ. ກະລຸນາລອງໃໝ່.';

test.each([
  ['a wrapped reason', new ConflictError('', { details: wrapped }), PAYMENT],
  ['a bare reason', new ConflictError('', { details: reason }), PAYMENT],
  [
    'the reason of another kind',
    new ValidationError('', { details: wrapped }),
    ['提交的内容有误，请检查后重试。', 'ຂໍ້ມູນບໍ່ຖືກຕ້ອງ. ກະລຸນາກວດຄືນ.'],
  ],
  [
    'a reason nobody knows',
    new ConflictError('', { details: { reason: 'toString' } }),
    ['数据存在冲突，请刷新后重试。', 'ຂໍ້ມູນປ່ຽນແປງແລ້ວ. ກະລຸນາໂຫຼດຄືນ ແລ້ວລອງໃໝ່.'],
  ],
  [
    'a business code, which only Chinese names',
    new ServerError('', { status: 503, code: 'RUNTIME_CONFIG_UNAVAILABLE' }),
    ['运行时配置不可用。', BUSY],
  ],
  ['anything thrown', 'boom', ['发生未知错误，请稍后重试。', BUSY]],
])('%s', (_, failure, texts) => {
  // The two choosers return their first and their second argument, so one failure yields both
  // sentences in the order of the table: Chinese, then Lao.
  const both = [errorText(failure, (zh) => zh), errorText(failure, (_zh, lo) => lo)];
  expect(both).toEqual(texts);
});
