import type { ContentAudio } from '../../learning/data/material';
import type { GameKnowledgeItem } from '../api/knowledgeRecords';

export const partClipId = (id: string) => `part:${id}`;
export const exampleClipId = (contentId: string) => `example:${contentId}`;

export function clipOfItem(
  item: GameKnowledgeItem | undefined,
  id: string,
): ContentAudio | undefined {
  if (item?.id === id) return item.audio;
  const { example, breakdown } = item?.details?.vocabularyCard ?? {};
  if (example && id === exampleClipId(example.contentId)) return example.audio;
  if (breakdown?.mode !== 'parts') return undefined;
  return breakdown.parts.find((part) => partClipId(part.id) === id)?.audio;
}
