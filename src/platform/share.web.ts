/** Where the browser has no share sheet, the text goes to the clipboard. */
export async function shareText(message: string): Promise<void> {
  if (!navigator.share) return navigator.clipboard.writeText(message);
  try {
    await navigator.share({ text: message });
  } catch (error) {
    const dismissed = error instanceof DOMException && error.name === 'AbortError';
    if (!dismissed) throw error;
  }
}
