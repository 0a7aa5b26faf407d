// The window in which a browser twin plays the part of another company's screen.

const DIALOG =
  'border:0;border-radius:16px;padding:24px;width:min(300px,80vw);font:15px Roboto,sans-serif;box-shadow:0 8px 40px #0004';
const BUTTON =
  'font:inherit;border:0;border-radius:20px;padding:10px 16px;background:#f1f3f4;cursor:pointer';

export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
  style: string,
): HTMLElementTagNameMap[Tag] {
  const made = Object.assign(document.createElement(tag), properties);
  made.style.cssText = style;
  return made;
}

/** Closes the window with its value. Only the main one asks that the fields are filled in. */
export const trialButton = (textContent: string, value: string, isMain = false) =>
  element(
    'button',
    { textContent, value, formNoValidate: !isMain },
    isMain ? `${BUTTON};background:#1a73e8;color:#fff` : BUTTON,
  );

/** The answer is the value of the pressed button, or "cancel" after Escape. */
export function showTrialWindow(title: string, content: HTMLElement[]) {
  const dialog = element('dialog', { ariaLabel: title }, DIALOG);
  const form = element('form', { method: 'dialog' }, 'display:grid;gap:14px');
  // Escape closes this window alone; the app beneath takes a released Escape for "back".
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  dialog.addEventListener('keyup', (event) => {
    if (event.key !== 'Escape') return;
    event.stopPropagation();
    dialog.close('cancel');
  });
  form.append(element('strong', { textContent: title }, 'font-size:20px'), ...content);
  dialog.append(form);
  document.body.append(dialog);
  dialog.showModal();
  const answer = new Promise<string>((resolve) => {
    dialog.addEventListener('close', () => {
      dialog.remove();
      resolve(dialog.returnValue);
    });
  });
  return { answer, close: (value: string) => dialog.close(value) };
}
