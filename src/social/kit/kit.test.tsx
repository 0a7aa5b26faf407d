import { act, fireEvent, render, screen } from '@testing-library/react-native';
import {
  AppError,
  ConflictError,
  ForbiddenError,
  NetworkError,
  ServerError,
} from '../../core/errors/appError';
import { toReadMessage } from '../../core/errors/messages';
import { Phone } from '../../design/testing';
import { renderSocial } from '../testing';
import { ConfirmButton } from './ConfirmButton';
import { ErrorNotice } from './ErrorNotice';
import { Field } from './Field';
import { ProtectedImage } from './ProtectedImage';
import { Shell } from './Shell';

const closed = { error: { details: { reason: 'capability_disabled' } } };

test.each([
  [new ServerError(), false, toReadMessage(new ServerError())],
  [new NetworkError(), true, '网络连接不可用，请稍后再试。'],
  [new ConflictError('', { details: closed }), true, '此项功能暂未开放，请稍后再试。'],
  [new AppError('unknown', '', { code: 'STALE_VERSION_CONFLICT' }), true, /^内容已发生变化/],
  [new ForbiddenError(), true, /^内容已不可见/],
  [new Error('Login required'), true, /^暂时无法完成/],
])('%s (of a write: %s) is worded, and only a write can be retried', (error, operation, text) => {
  render(<ErrorNotice error={error} operation={operation} retry={() => {}} />, { wrapper: Phone });
  expect(screen.getByText(text)).toBeTruthy();
  expect(screen.queryByRole('button', { name: '重试 / 刷新' }) !== null).toBe(operation);
});

test('a field counts code points', () => {
  render(<Field label="简介" limit={200} value="😀😀😀" />, { wrapper: Phone });
  expect(screen.getByText('简介 (3/200)')).toBeTruthy();
});

test('a confirmation that fails stays open and says so, until it is asked anew', async () => {
  const failure = '操作未完成，请查看最新状态后重试。';
  const press = (id: string) => act(async () => fireEvent.press(screen.getByTestId(id)));
  render(<ConfirmButton title="删除" onConfirm={() => Promise.reject(new Error())} />, {
    wrapper: Phone,
  });
  const button = screen.getByRole('button', { name: '删除' });
  await act(async () => fireEvent.press(button));
  await press('confirm-dialog-confirm');
  expect(screen.getByText(failure)).toBeTruthy();
  await press('confirm-dialog-cancel');
  await act(async () => fireEvent.press(button));
  expect(screen.queryByText(failure)).toBeNull();
});

test('a shell shows its content to an account only, and leads home when nothing lies below', async () => {
  const { changeAccount, navigation } = renderSocial(() => (
    <Shell title="举报记录" settingsList>
      <ProtectedImage path="/api/v1/social/public-images/face-noy.feed" label="照片" />
      <ProtectedImage path="http://elsewhere.test/a.png" label="别处" />
    </Shell>
  ));
  await screen.findByRole('button', { name: '照片' });
  await screen.findByText('图片暂不可见');

  await changeAccount();
  expect(screen.getByText('登录后使用社区与发现。')).toBeTruthy();
  expect(screen.queryByRole('button', { name: '照片' })).toBeNull();
  await act(async () => fireEvent.press(screen.getByRole('button', { name: '返回' })));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'SocialMe',
    params: { section: 'management' },
  });
});
