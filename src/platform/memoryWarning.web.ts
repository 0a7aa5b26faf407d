/** Browsers give no such warning. */
export function onMemoryWarning(_listener: () => void): () => void {
  return () => {};
}
