// What the phone hands to another app ("geo:", "google.navigation:") nobody takes here.
const TAKEN = /^(https?|mailto|tel):/i;

export const canOpenUrl = async (url: string): Promise<boolean> => TAKEN.test(url);

export async function openUrl(url: string): Promise<void> {
  if (!TAKEN.test(url)) throw new Error('Nothing here opens this kind of address.');
  window.open(url, '_blank', 'noopener');
}

/** No link reaches a page that is open. */
export const onIncomingLink =
  (_listener: (url: string) => void): (() => void) =>
  () => {};
