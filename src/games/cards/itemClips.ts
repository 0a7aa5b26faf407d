import type { GameKnowledgeItem } from '../api/knowledgeRecords';
import type { Clip } from '../audio/gamePlayer';

export const partClipId = (id: string) => `part:${id}`;
export const exampleClipId = (contentId = '') => `example:${contentId}`;

export function clipOfItem(item: GameKnowledgeItem | undefined, id: string): Clip {
  if (item?.id === id) return item.audio;
  const { example, breakdown } = item?.details?.vocabularyCard ?? {};
  if (example && id === exampleClipId(example.contentId)) return example.audio;
  if (breakdown?.mode !== 'parts') return undefined;
  return breakdown.parts.find((part) => partClipId(part.id) === id)?.audio;
}
