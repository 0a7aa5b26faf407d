import { memo } from 'react';
import type { LessonMaterial } from '../../learning/content/lessonRecords';
import { PinyinSoundCard } from '../../pinyin/lookup/PinyinSoundCard';
import { ConsonantRow, SyllableCell } from './alphabetCards';
import { Hint } from './cardParts';
import { HanziMaterialCard } from './HanziMaterialCard';
import { LetterCard } from './LetterCard';
import { materialCopy } from './lessonLabels';
import { Panel } from './Panel';
import type { PlayProps } from './playProps';
import { ReferenceRow } from './ReferenceRow';

interface MaterialCardProps extends PlayProps {
  readonly material: LessonMaterial | null | undefined;
  readonly itemKey: string;
  /** The card stands in the alphabet reader. */
  readonly alphabet?: boolean | undefined;
  readonly compactConsonant?: boolean | undefined;
  readonly groupedConsonant?: boolean | undefined;
  /** Whatever is no letter becomes a numbered row. */
  readonly referenceStyle?: boolean | undefined;
  readonly order?: number | undefined;
}

/** One material of a lesson. Of another card's sound it hears only that the player is loading. */
export function MaterialCard(props: MaterialCardProps) {
  const { itemKey, playingKey, audioState } = props;
  if (playingKey === itemKey || playingKey?.startsWith(`${itemKey}-`)) return <Card {...props} />;
  return (
    <Card {...props} playingKey={null} audioState={audioState === 'loading' ? 'loading' : 'idle'} />
  );
}

const Card = memo(function Card({
  material,
  alphabet = false,
  compactConsonant = false,
  groupedConsonant = false,
  referenceStyle = false,
  order = 1,
  ...play
}: MaterialCardProps) {
  if (!material) {
    return (
      <Panel>
        <Hint>{materialCopy.missing}</Hint>
      </Panel>
    );
  }
  const card = { ...play, material };
  const { type, language } = material;
  if (language === 'zh' && (type === 'zh_pinyin_element' || type === 'zh_syllable')) {
    return <PinyinSoundCard {...card} />;
  }
  if (type === 'zh_hanzi') return <HanziMaterialCard card={card} />;
  if (referenceStyle && type !== 'lo_letter') return <ReferenceRow card={card} order={order} />;
  if (alphabet && type === 'lo_syllable') return <SyllableCell card={card} />;
  if (compactConsonant) {
    return <ConsonantRow card={card} alphabet={alphabet} grouped={groupedConsonant} />;
  }
  return <LetterCard card={card} alphabet={alphabet} />;
});
