/** The browser stands still while it sends a photo as one text; a blob it only points at. */
export async function joinBody(pieces: readonly string[]): Promise<string | Blob> {
  const parts: Blob[] = [];
  for (const piece of pieces) {
    await new Promise((resolve) => setTimeout(resolve, 0));
    parts.push(new Blob([piece]));
  }
  return new Blob(parts);
}
