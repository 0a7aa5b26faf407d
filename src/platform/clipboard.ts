import { getStringAsync, setStringAsync } from 'expo-clipboard';

/** Tells whether the text is on the clipboard now; never rejects. */
export async function copyText(text: string): Promise<boolean> {
  try {
    return await setStringAsync(text);
  } catch {
    return false;
  }
}

/** The text on the clipboard, empty when there is none; rejects when it can't be read. */
export const readClipboardText = (): Promise<string> => getStringAsync();
