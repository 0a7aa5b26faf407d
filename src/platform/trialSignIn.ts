// Stands in for a provider's own window while the app is tried out in a browser. Its proofs are
// made up, and no backend but the sandbox takes them.
import type { SignInProvider, SignInRequest } from './signInProvider';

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

function askForName(title: string, suggested: string, { language }: SignInRequest) {
  const copy = COPY[language];
  const dialog = element('dialog', { ariaLabel: title }, DIALOG_STYLE);
  const form = element('form', { method: 'dialog' }, 'display:grid;gap:14px');
  const name = element('input', { value: suggested, required: true, ariaLabel: copy.name }, FIELD);
  const button = (textContent: string, value: string, extra = '') =>
    element('button', { textContent, value, formNoValidate: value !== 'go' }, BUTTON + extra);
  const buttons = element('div', {}, 'display:flex;gap:8px;flex-wrap:wrap;justify-content:end');
  buttons.append(
    button(copy.fail, 'fail'),
    button(copy.cancel, 'cancel'),
    button(copy.go, 'go', ';background:#1a73e8;color:#fff'),
  );
  // Enter presses the first submit button of a form, which must not be "fail".
  name.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    if (name.reportValidity()) dialog.close('go');
  });
  // Escape closes this window alone; the app beneath takes a released Escape for "back".
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  dialog.addEventListener('keyup', (event) => {
    if (event.key !== 'Escape') return;
    event.stopPropagation();
    dialog.close('cancel');
  });
  form.append(
    element('strong', { textContent: title }, 'font-size:20px'),
    element('span', { textContent: copy.note }, 'color:#5f6368;line-height:1.6'),
    name,
    buttons,
  );
  dialog.append(form);
  document.body.append(dialog);
  dialog.showModal();
  name.select();

  return new Promise<string | null>((resolve, reject) => {
    dialog.addEventListener('close', () => {
      dialog.remove();
      if (dialog.returnValue === 'go') resolve(name.value.trim());
      else if (dialog.returnValue === 'fail') reject(new Error(`${title} sign-in failed.`));
      else resolve(null);
    });
  });
}

function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
  style: string,
): HTMLElementTagNameMap[Tag] {
  const made = Object.assign(document.createElement(tag), properties);
  made.style.cssText = style;
  return made;
}

const DIALOG_STYLE =
  'border:0;border-radius:16px;padding:24px;width:min(300px,80vw);font:15px system-ui,sans-serif;box-shadow:0 8px 40px #0004';
const FIELD =
  'font:inherit;padding:10px 12px;border:1px solid #747775;border-radius:8px;min-width:0';
const BUTTON =
  'font:inherit;border:0;border-radius:20px;padding:10px 16px;background:#f1f3f4;cursor:pointer';
