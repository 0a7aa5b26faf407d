import {
  ConflictError,
  ForbiddenError,
  ServerError,
  TimeoutError,
  UnauthorizedError,
  UnknownError,
  ValidationError,
} from './appError';
import { toReadMessage, toUserMessage } from './messages';

const answered = (status: number, code: string) => ({ status, code, details: { code } });

test.each<[string, unknown, string, string]>([
  [
    'a code with texts in both languages',
    new ValidationError('server words', answered(400, 'OTP_INVALID')),
    '验证码错误，请重新输入。',
    'ລະຫັດຢືນຢັນບໍ່ຖືກຕ້ອງ ກະລຸນາປ້ອນໃໝ່',
  ],
  [
    'a code with a Chinese text only',
    new ConflictError('x', answered(409, 'STALE_VERSION_CONFLICT')),
    '数据已被其他人修改，请刷新页面后重试。',
    'ຂໍ້ມູນມີການປ່ຽນແປງ ກະລຸນາໂຫຼດໃໝ່',
  ],
  [
    'a code without a text',
    new ValidationError('x', answered(400, 'LEARNING_DIRECTION_REQUIRED')),
    '提交的内容有误，请检查后重试。',
    'ຂໍ້ມູນບໍ່ຖືກຕ້ອງ ກະລຸນາກວດຄືນ',
  ],
  [
    'the page of a hotel that wants a sign-in',
    new UnauthorizedError('Welcome', { status: 401, code: 'HTTP_401', details: '<html>' }),
    '网络连接不可用，请检查网络后重试。',
    'ເຊື່ອມຕໍ່ບໍ່ໄດ້ ກະລຸນາກວດເຄືອຂ່າຍ',
  ],
  [
    'a code that every object has',
    new ServerError('x', answered(500, 'constructor')),
    '服务暂时不可用，请稍后重试。',
    'ບໍລິການບໍ່ພ້ອມ ກະລຸນາລອງພາຍຫຼັງ',
  ],
  [
    'a cancelled request',
    new TimeoutError('请求已取消。', { code: 'ABORTED', requestId: 'r' }),
    '请求已取消。',
    'ບໍລິການຕອບກັບຊ້າ ຍັງຢືນຢັນຜົນບໍ່ໄດ້',
  ],
  [
    'a wrapped error',
    new UnknownError('secret words', { cause: new Error('inner') }),
    '发生未知错误，请稍后重试。',
    'ຍັງຢືນຢັນຜົນບໍ່ໄດ້ ກະລຸນາກວດສະຖານະກ່ອນລອງໃໝ່',
  ],
  [
    'a plain error',
    new Error('secret words'),
    '发生未知错误，请稍后重试。',
    'ຍັງຢືນຢັນຜົນບໍ່ໄດ້ ກະລຸນາກວດສະຖານະກ່ອນລອງໃໝ່',
  ],
  ['nothing', null, '发生未知错误，请稍后重试。', 'ຍັງຢືນຢັນຜົນບໍ່ໄດ້ ກະລຸນາກວດສະຖານະກ່ອນລອງໃໝ່'],
])('tells the user of %s', (_name, error, zh, lo) => {
  expect([toUserMessage(error), toUserMessage(error, 'lo')]).toEqual([zh, lo]);
});

test('names what cannot be read by its kind alone', () => {
  const error = new ForbiddenError(undefined, answered(403, 'ACCOUNT_CLOSED'));
  expect(toReadMessage(error)).toBe('当前账号无权查看此内容');
  expect(toReadMessage(error, 'lo')).toBe('ບັນຊີນີ້ບໍ່ມີສິດເບິ່ງເນື້ອຫາ');
});
