// Stands in for a provider's own window while the app is tried out in a browser. Its proofs are
// made up, and no backend but the sandbox takes them.
import type { SignInProvider, SignInRequest } from './signInProvider';
import { element, showTrialWindow, trialButton } from './trialWindow';

interface TrialProvider {
  provider: 'google' | 'facebook';
  title: string;
  /** Whom the window suggests. */
  firstName: string;
  trial: boolean;
}

const COPY = {
  zh: {
    note: '试用环境：填任意名字即可登录，每个名字代表一个人。',
    name: '名字',
    go: '继续',
    cancel: '取消',
    fail: '模拟失败',
  },
  lo: {
    note: 'ບ່ອນທົດລອງ: ປ້ອນຊື່ໃດກໍເຂົ້າລະບົບໄດ້. ແຕ່ລະຊື່ແມ່ນຄົນໜຶ່ງ.',
    name: 'ຊື່',
    go: 'ສືບຕໍ່',
    cancel: 'ຍົກເລີກ',
    fail: 'ຈຳລອງຄວາມຜິດພາດ',
  },
} as const;

export function createTrialSignIn({
  provider,
  title,
  firstName,
  trial,
}: TrialProvider): SignInProvider {
  let lastName = firstName;
  return {
    obstacle: () =>
      trial ? (window.isSecureContext ? null : 'https_required') : 'not_in_this_build',
    async signIn(request) {
      const name = await askForName(title, lastName, request);
      if (name === null) return null;
      lastName = name;
      return `sandbox-${provider}:${name}`;
    },
    forget: async () => {},
  };
}

async function askForName(title: string, suggested: string, { language }: SignInRequest) {
  const copy = COPY[language];
  const name = element('input', { value: suggested, required: true, ariaLabel: copy.name }, FIELD);
  const buttons = element('div', {}, 'display:flex;gap:8px;flex-wrap:wrap;justify-content:end');
  buttons.append(
    trialButton(copy.fail, 'fail'),
    trialButton(copy.cancel, 'cancel'),
    trialButton(copy.go, 'go', true),
  );
  const note = element('span', { textContent: copy.note }, 'color:#5f6368;line-height:1.6');
  const { answer, close } = showTrialWindow(title, [note, name, buttons]);
  // Enter presses the first submit button of a form, which must not be "fail".
  name.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    if (name.reportValidity()) close('go');
  });
  name.select();

  const pressed = await answer;
  if (pressed === 'fail') throw new Error(`${title} sign-in failed.`);
  return pressed === 'go' ? name.value.trim() : null;
}

const FIELD =
  'font:inherit;padding:10px 12px;border:1px solid #747775;border-radius:8px;min-width:0';
