interface Choice {
  accept?: string | undefined;
  multiple?: boolean;
  /** A browser on a phone opens its camera instead. */
  capture?: boolean;
}

/** The browser's file chooser, for the twins. No files when it was closed. */
export function chooseFiles({
  accept,
  multiple = false,
  capture = false,
}: Choice): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), {
      type: 'file',
      multiple,
      hidden: true,
    });
    if (accept) input.accept = accept;
    if (capture) input.setAttribute('capture', 'environment');
    const settle = () => {
      input.remove();
      resolve(Array.from(input.files ?? []));
    };
    input.addEventListener('change', settle);
    input.addEventListener('cancel', settle);
    // A field outside the page may be collected while its chooser is open.
    document.body.append(input);
    input.click();
  });
}
