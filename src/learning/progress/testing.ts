/** A key-value store in memory, which outlives the outboxes made on it as a phone's does. */
export function memoryTextStore() {
  const texts = new Map<string, string>();
  return {
    texts,
    getItem: async (key: string) => texts.get(key) ?? null,
    setItem: jest.fn(async (key: string, text: string) => void texts.set(key, text)),
  };
}
