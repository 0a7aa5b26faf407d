/*
 * Tests the settings page, its two overlays and the language page as a person would use them: by
 * pressing named controls and reading the text. `App` provides a real language state around a
 * page, so applying a language redraws it, while the auth context gets a mocked `signOut`. Fake
 * timers, moved on by `pass`, carry the overlays through their animations.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type ReactElement, type ReactNode, useState } from 'react';
import { I18nContext, type I18nValue, translations } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone, pass } from '../../design/testing';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { authCopy } from '../../startup/auth/authCopy';
import { LanguageSettingScreen } from './LanguageSettingScreen';
import { LearningSettingsContent } from './LearningSettingsScreen';

jest.mock('../../navigation/entries/useSocialNavigation', () => ({
  useSocialNavigation: () => ({ goBack: () => {} }),
}));

const signOut = jest.fn<Promise<void>, []>();
/**
 * Set on each drawing of `App`, so a test can change the language from outside the page; `show`
 * has to run first.
 */
let setLanguage: (lang: LanguageCode) => void;

function App({ children }: { children: ReactNode }) {
  const [lang, setInterfaceLanguage] = useState<LanguageCode>('zh');
  setLanguage = setInterfaceLanguage;
  // A partial context, hence the cast below; a page that reads another field gets undefined.
  const i18n = { lang, interfaceLanguage: lang, t: translations[lang], setInterfaceLanguage };
  const auth = { session: { status: 'authenticated' }, signOut };
  return (
    <Phone>
      <I18nContext value={i18n as unknown as I18nValue}>
        <AuthContext value={auth as unknown as AuthValue}>{children}</AuthContext>
      </I18nContext>
    </Phone>
  );
}

const show = (page: ReactElement) => render(page, { wrapper: App });
const settings = <LearningSettingsContent navigate={() => {}} goBack={() => {}} />;
/**
 * The last match is pressed, since the dialog's confirm button bears the same name as the row
 * behind it and is drawn after it.
 */
const press = (name: string, role: 'button' | 'radio' = 'button') =>
  fireEvent.press(screen.getAllByRole(role, { name }).at(-1) as never);

beforeEach(() => {
  jest.useFakeTimers();
  // The store outlives a test, so a message left in it would reach the next.
  feedbackStore.clear();
  signOut.mockReset();
});

describe('the preference sheet', () => {
  it('applies the first choice, once it has gone', async () => {
    show(settings);
    press('界面语言');
    await pass(1000);
    press('ພາສາລາວ', 'radio');
    expect(screen.getByText('设置')).toBeTruthy();
    // This second press comes while the sheet is leaving, so Lao still wins.
    press('中文', 'radio');
    await pass(1000);
    expect(screen.getByText('ການຕັ້ງຄ່າ')).toBeTruthy();
    expect(screen.queryByRole('radio')).toBeNull();
  });

  it('applies a choice although the screen closes before the sheet has gone', async () => {
    const { rerender } = show(settings);
    press('界面语言');
    await pass(1000);
    press('ພາສາລາວ', 'radio');
    // The wrapper stays mounted and keeps its language state, while the settings page is
    // unmounted; its cleanup must apply Lao.
    rerender(<LanguageSettingScreen />);
    expect(screen.getByText('ບັນທຶກແລະນຳໃຊ້')).toBeTruthy();
  });
});

describe('signing out', () => {
  let fail: () => void;
  beforeEach(async () => {
    signOut.mockImplementation(
      () =>
        new Promise((_, reject) => {
          // Assigned once `signOut` is called, so a test has to confirm before it calls `fail`.
          fail = () => reject(new Error('broken'));
        }),
    );
  });

  async function confirm() {
    press('退出登录');
    await pass(500);
    press('退出登录');
    await pass(0);
  }

  it('cannot be left while it runs, and says in its dialog when it has failed', async () => {
    show(settings);
    await confirm();
    press('取消');
    press('退出登录');
    // The two presses above came while the sign-out was pending, so neither closed the dialog nor
    // started another.
    expect(signOut).toHaveBeenCalledTimes(1);
    fail();
    await pass(500);
    expect(screen.getByText('退出失败，请重试')).toBeTruthy();
    press('取消');
    await pass(500);
    expect(screen.queryByText('确定退出登录？')).toBeNull();
    press('退出登录');
    await pass(500);
    expect(screen.queryByText('退出失败，请重试')).toBeNull();
  });

  it('tells of a failure that comes after the sign-in screen has taken over', async () => {
    const { unmount } = show(settings);
    await confirm();
    // No dialog is left to show the error, so it has to arrive through the feedback store.
    unmount();
    fail();
    await pass(0);
    expect(feedbackStore.getSnapshot().active?.message).toBe(authCopy.zh.storageError);
  });
});

describe('the language page', () => {
  const marked = () =>
    screen
      .getAllByRole('radio')
      .find((row) => row.props['aria-checked'] || row.props.accessibilityState?.checked)?.props
      .accessibilityLabel;

  it('follows the interface until touched, and applies on demand', async () => {
    show(<LanguageSettingScreen />);
    act(() => setLanguage('lo'));
    expect(marked()).toBe('ພາສາລາວ, Lao, ພາສາລາວ');
    press('ພາສາຈີນ, Chinese, 中文（简体）', 'radio');
    // The interface now matches the pending 'zh', so applying it changes nothing and gives no
    // message.
    act(() => setLanguage('zh'));
    press('保存并应用');
    expect(feedbackStore.getSnapshot().active).toBeFalsy();
    press('老挝语, Lao, ພາສາລາວ', 'radio');
    expect(screen.getByText('保存并应用')).toBeTruthy();
    press('保存并应用');
    await waitFor(() =>
      expect(feedbackStore.getSnapshot().active?.message).toBe('ອັບເດດພາສາສະແດງຜົນແລ້ວ'),
    );
    expect(screen.getByText('ບັນທຶກແລະນຳໃຊ້')).toBeTruthy();
  });
});
