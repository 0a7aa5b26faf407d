/**
 * Uses the browser's clipboard: a failed write becomes false, a failed read rejects.
 */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}

export const readClipboardText = async (): Promise<string> => navigator.clipboard.readText();
