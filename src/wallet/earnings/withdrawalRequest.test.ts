import { textsFor } from '../../core/i18n/useText';
import { checkWithdrawal, type WithdrawalEntries } from './withdrawalRequest';

const check = (entries: Partial<WithdrawalEntries>) =>
  checkWithdrawal(
    { amount: '10', method: 'alipay', name: ' 晓雨 ', account: '138', bank: 'BCEL', ...entries },
    { enabled: true, minimum_minor: '1000', available_minor: '2000' },
    textsFor('zh').text,
  );

test.each<[Partial<WithdrawalEntries>, object]>([
  [{ amount: '1.234' }, { amount: '请输入有效金额，最多两位小数' }],
  [{ amount: '9.99' }, { amount: '每笔至少 CNY 10.00' }],
  [
    { amount: '20.01', name: ' ' },
    { amount: '该币种可用收益不足', name: '请填写收款人姓名' },
  ],
  [
    { method: 'bank', bank: '', account: '' },
    { account: '请填写收款账号', bank: '请填写银行名称' },
  ],
])('%j is refused', (entries, errors) => {
  expect(check(entries)).toEqual({ errors, request: null });
});

test('only a bank transfer names a bank', () => {
  expect(check({ amount: '20' }).request).toEqual({
    amount_minor: '2000',
    recipient: { method: 'alipay', name: '晓雨', account: '138' },
  });
  expect(check({ method: 'bank' }).request?.recipient.bank_name).toBe('BCEL');
});
