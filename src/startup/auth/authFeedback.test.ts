import { authCopy } from './authCopy';
import { authError, credentialError, resolveAuthFeedback } from './authFeedback';

it.each([
  [{ code: 'OTP_INVALID', kind: 'network' }, '验证码错误'],
  [{ code: 'INVALID_CREDENTIAL' }, '登录凭证已失效，请重新登录'],
  [{ kind: 'network' }, '无法连接登录服务，请检查网络后重试'],
  [{ kind: 'timeout' }, '登录服务响应超时，请稍后重试'],
  [{ code: 'SESSION_SUPERSEDED' }, authCopy.zh.genericError],
  [{ code: 'constructor' }, authCopy.zh.genericError],
  [undefined, authCopy.zh.genericError],
])('a failed sign-in: %j', (error, text) => {
  expect(authError(error, 'zh')).toBe(text);
});

it.each([
  [{ code: 'INVALID_CREDENTIAL' }, 'password', '当前密码或第三方验证信息不正确，请重试'],
  [{ code: 'INVALID_CREDENTIAL' }, 'phone', '验证码不正确或已失效，请重新获取'],
  [{ code: 'RATE_LIMITED', retryAfterSeconds: 2.1 }, 'email', '操作过于频繁，请 3 秒后重试'],
  [{ code: 'RATE_LIMITED', retryAfterSeconds: 0 }, 'email', '操作过于频繁，请稍后重试'],
  [{ code: 'OTP_RATE_LIMITED', retryAfterSeconds: null }, 'phone', '操作过于频繁，请稍后重试'],
  [{ code: 'PROVIDER_UNAVAILABLE' }, 'email', '邮件发送暂不可用，请稍后重试或联系人工客服'],
  [{ code: 'NEW', kind: 'network' }, 'email', '无法连接服务，请检查网络后重试'],
  [{ code: 'OTP_LOCKED' }, 'phone', '验证码已锁定，请重新获取'],
] as const)('a credential that was not changed: %j in %s', (error, section, text) => {
  expect(credentialError(error, 'zh', section)).toBe(text);
});

it.each([
  [null, ''],
  [{ zh: '好', lo: 'ດີ' }, 'ດີ'],
  [{ cause: { code: 'ACCOUNT_CLOSED' } }, 'ບັນຊີຖືກປິດແລ້ວ'],
  [{ cause: { kind: 'timeout' }, section: 'email' }, 'ບໍລິການຕອບກັບຊ້າ ກະລຸນາລອງໃໝ່'],
] as const)('what a screen shows for %j', (feedback, text) => {
  expect(resolveAuthFeedback(feedback, 'lo')).toBe(text);
});
