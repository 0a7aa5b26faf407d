// What several phases of a game lesson show.
import { AppButton, type AppButtonProps } from '../../../ui/button/AppButton';
import type { GameKnowledgeItem } from '../../api/knowledgeRecords';
import { GameKnowledgeCard } from '../../cards/GameKnowledgeCard';
import { AText, type ATextProps } from '../../kit/AText';
import type { AttemptProps } from '../useJourney';

export function Paragraph(props: ATextProps) {
  return <AText size={15} weight="500" {...props} />;
}

export function LessonButton(props: AppButtonProps) {
  return <AppButton fullWidth {...props} />;
}

export function LessonCard({
  journey,
  attempt,
  item,
  vocabulary = false,
}: AttemptProps & { readonly item: GameKnowledgeItem; readonly vocabulary?: boolean }) {
  return (
    <GameKnowledgeCard
      {...{ item, vocabulary }}
      language={attempt.language}
      locale={journey.locale}
      showPhonetics={journey.showPhonetics}
      refresh={() => journey.refreshKnowledge(item)}
    />
  );
}

/** The cards of some knowledge, in the attempt's order. */
export function KnowledgeReview({ ids, ...props }: AttemptProps & { readonly ids: string[] }) {
  return props.attempt.knowledge
    .filter(({ id }) => ids.includes(id))
    .map((item) => <LessonCard key={`${item.id}:${item.revisionId}`} {...props} item={item} />);
}
