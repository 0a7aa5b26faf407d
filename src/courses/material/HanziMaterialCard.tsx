import { useI18n } from '../../core/i18n/context';
import { hasStrokeData } from '../../hanzi/strokes/characters';
import { StrokePlayer } from '../../hanzi/strokes/StrokePlayer';
import { meaningsIn } from '../../learning/data/materialTexts';
import { readingLabel } from '../../pinyin/table/readingLabel';
import { type CardProps, cardTestID, Hint, Pronunciation, SoundButton } from './cardParts';
import { LessonText } from './LessonText';
import { materialCopy } from './lessonLabels';
import { Panel } from './Panel';
import { hasSound } from './playProps';

export function HanziMaterialCard({ card }: { readonly card: CardProps }) {
  const { lang } = useI18n();
  const { material } = card;
  const { display, romanization } = material;
  return (
    <Panel testID={cardTestID(card.itemKey)}>
      <LessonText center bold variant="h2">
        {display}
      </LessonText>
      <Pronunciation text={readingLabel(romanization ?? '')} />
      {meaningsIn(material, lang).map((meaning) => (
        <LessonText key={meaning} center>
          {meaning}
        </LessonText>
      ))}
      <SoundButton card={card} />
      {!hasSound(material) && <Hint>{materialCopy.noReading}</Hint>}
      {hasStrokeData(display) && <StrokePlayer key={display} character={display} />}
    </Panel>
  );
}
