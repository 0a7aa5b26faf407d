import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { FeedbackRouteContext } from '../../design/feedback/feedbackContexts';
import { Phone } from '../../design/testing';
import { AppTopAppBar } from './AppTopAppBar';
import { EntryBackContext, HeaderBackgroundContext, TabMenuContext } from './appBarContexts';

type Given = ComponentProps<typeof AppTopAppBar> & { speaks?: 'zh' | 'lo' };

const show = ({ speaks = 'zh', ...props }: Given) =>
  render(
    <Phone speaks={speaks}>
      <AppTopAppBar {...props} />
    </Phone>,
  );

const route = { key: 'chat-1', name: 'Chat' };

test.each([
  ['返回', 'back', 'a tab opened as a screen', { variant: 'tab' }, true],
  ['菜单', 'menu', 'a tab', { variant: 'tab' }, false],
  ['返回', 'own', 'a tab with a back action', { variant: 'tab', onBack: true }, true],
  [null, null, 'a page', { variant: 'page', onMenu: () => {} }, true],
] as const)('%p leads %s on %s', (label, action, _where, { variant, ...props }, asScreen) => {
  const done = jest.fn();
  render(
    <FeedbackRouteContext.Provider value={route}>
      <TabMenuContext value={(opened) => done('menu', opened)}>
        <EntryBackContext value={asScreen ? () => done('back') : undefined}>
          <AppTopAppBar
            {...props}
            title="聊天"
            variant={variant}
            onBack={'onBack' in props ? () => done('own') : undefined}
          />
        </EntryBackContext>
      </TabMenuContext>
    </FeedbackRouteContext.Provider>,
    { wrapper: Phone },
  );
  const buttons = screen.queryAllByRole('button');
  expect(buttons).toHaveLength(label ? 1 : 0);
  if (!label) return;
  fireEvent.press(screen.getByLabelText(label));
  expect(done.mock.calls).toEqual([action === 'menu' ? ['menu', route] : [action]]);
});

test.each([
  ['ກັບຄືນ', { title: 'ບົດຮຽນ' }],
  ['ກັບຄືນ', { title: 'Lesson', isLao: true }],
  ['ກັບຄືນ', { title: 'Lesson', speaks: 'lo' }],
  ['关闭', { title: '课程', navigationIcon: 'close' }],
  ['取消', { title: '课程', backLabel: '取消' }],
] as const)('the back button is called %s', (label, props) => {
  show({ ...props, onBack: () => {} });
  expect(screen.getByRole('button', { name: label })).toBeEnabled();
});

test('a disabled back button does nothing', () => {
  const onBack = jest.fn();
  show({ title: '课程', onBack, backDisabled: true });
  fireEvent.press(screen.getByLabelText('返回'));
  expect(screen.getByLabelText('返回')).toBeDisabled();
  expect(onBack).not.toHaveBeenCalled();
});

test('the bar grows with its title', () => {
  show({ testID: 'bar', titleContent: 'two lines' });
  const height = () => StyleSheet.flatten(screen.getByTestId('bar').props.style).height;
  const before = height();
  fireEvent(screen.getByTestId('bar-custom-title'), 'layout', {
    nativeEvent: { layout: { height: before + 3.2 } },
  });
  expect(height()).toBe(before + 4 + 16);
});

test('a provider hears of the background before the first frame and after each change', () => {
  const hear = jest.fn();
  const bar = (backgroundColor: string) => (
    <HeaderBackgroundContext value={hear}>
      <AppTopAppBar title="课程" style={{ backgroundColor }} />
    </HeaderBackgroundContext>
  );
  const { rerender } = render(bar('#111111'), { wrapper: Phone });
  rerender(bar('#111111'));
  rerender(bar('#222222'));
  expect(hear.mock.calls).toEqual([['#111111'], ['#222222']]);
});

test('the selected title tab says so and another one can be chosen', () => {
  const choose = jest.fn();
  show({
    titleTabs: [
      { title: '消息', selected: true, onPress: () => {} },
      { title: '好友', selected: false, onPress: choose },
    ],
  });
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('消息');
  fireEvent.press(screen.getByRole('tab', { name: '好友' }));
  expect(choose).toHaveBeenCalledTimes(1);
});
