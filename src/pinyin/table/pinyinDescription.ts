import { FINAL_DESCRIPTIONS } from './finalDescriptions';

export const LAO_FINAL_DESCRIPTIONS: ReadonlyMap<string, string> = new Map(
  Object.values(FINAL_DESCRIPTIONS).flatMap(({ mouthShape, tip }) => [mouthShape, tip]),
);

interface PinyinDescription {
  text: string;
  /** The Lao interface has to show the Chinese text, for want of a rendering. */
  original: boolean;
}

export function pinyinDescription(
  text: string | null | undefined,
  language: 'zh' | 'lo',
): PinyinDescription | null {
  if (!text) return null;
  if (language !== 'lo') return { text, original: false };
  const lao = LAO_FINAL_DESCRIPTIONS.get(text);
  return { text: lao ?? text, original: lao === undefined };
}
