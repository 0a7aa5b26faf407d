/*
 * Presents the material to be learned before the questions, in one of two forms. If the attempt
 * carries teaching materials, the current page of them is drawn under a row of page dots, and
 * turning pages sends no command from here. Otherwise a single knowledge item is shown at a time,
 * and a `learn` command confirms it before the next one comes. Both forms attach `heading` to
 * their outer view, so the caller can reach the start of the content.
 */
import BookMarked from 'lucide-react-native/icons/book-marked';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import type { GameStudyMaterial } from '../../api/knowledgeRecords';
import type { GameLanguage } from '../../api/questionRecords';
import { GameKnowledgeCard } from '../../cards/GameKnowledgeCard';
import { AText } from '../../kit/AText';
import { layout, useCoursePalette } from '../../kit/look';
import { GameCard } from '../../kit/surfaces';
import { Hint } from '../../questions/notes';
import type { TeachingPage } from '../journeyEffects';
import { nextItemToLearn, teachingOf } from '../journeyRules';
import type { AttemptProps } from '../useJourney';
import { LessonButton, LessonCard, Paragraph } from './parts';

interface Props extends AttemptProps {
  /**
   * Owned by the caller: this code reads the index and asks for a change through
   * `changeTeachingPage`.
   */
  readonly page: TeachingPage;
  readonly heading: Ref<View>;
}

/** Materials have no ids of their own, and never move within their list. */
const keyed = <Item,>(items: readonly Item[]) => items.map((item, key) => ({ item, key }));

export function TeachingPhase({ journey, attempt, page, heading }: Props) {
  // The first is the language of the attempt, the second that of the journey's interface, and the
  // cards need both.
  const languages = { language: attempt.language, locale: journey.locale };
  // Keys here begin with the page key, so material at the same place on the next page is mounted
  // anew and does not inherit the state of the card before it.
  if (teachingOf(attempt)) {
    return (
      <View ref={heading} accessibilityLabel={journey.title} style={layout.stack}>
        {page.count > 0 && <PageDots page={page} />}
        {keyed(page.materials).map(({ item, key }) =>
          item.itemType === 'content' ? (
            <LessonCard
              key={`${page.key}:${key}`}
              {...{ journey, attempt }}
              item={item.material}
              vocabulary
            />
          ) : (
            <TeachingMaterials key={`${page.key}:${key}`} materials={[item]} {...languages} />
          ),
        )}
      </View>
    );
  }
  const next = nextItemToLearn(attempt);
  // Nothing is left to learn, so nothing is drawn until the attempt moves on.
  if (!next) return null;
  // The card's key includes the revision id, so a refreshed item with a new revision starts
  // afresh. The button appears only for a current journey and names this item's id, so the command
  // confirms exactly the card on screen.
  return (
    <View ref={heading} accessibilityLabel={journey.title} style={layout.stack}>
      <GameKnowledgeCard
        key={`${attempt.id}:${next.id}:${next.revisionId}`}
        item={next}
        {...languages}
        refresh={() => journey.refreshKnowledge(next)}
      />
      {journey.current && (
        <LessonButton
          title={journey.text('学好了，继续', 'ຮຽນແລ້ວ ສືບຕໍ່')}
          disabled={journey.locked}
          loading={journey.write.busy}
          onPress={() => journey.command({ kind: 'learn', knowledgeId: next.id })}
        />
      )}
    </View>
  );
}

/**
 * Dots up to and including the current page are filled, and the current one is wider. At index 2
 * of 5 the label reads 3 / 5, three dots are filled and the third is 22 wide instead of 8. Each
 * dot can be pressed, so pages can be visited in any order.
 */
function PageDots({ page: { index, count, changeTeachingPage } }: Pick<Props, 'page'>) {
  const { primary, selected, strongOutline } = useCoursePalette();
  return (
    <View style={layout.spread}>
      <View style={[layout.row, styles.pill, { backgroundColor: selected }]}>
        <BookMarked size={14} color={primary} />
        <AText color={primary} style={styles.count}>{`生词学习 ${index + 1} / ${count}`}</AText>
      </View>
      <View style={styles.dots}>
        {Array.from({ length: count }, (_, at) => at).map((at) => (
          <AppPressable
            key={at}
            accessibilityRole="button"
            accessibilityLabel={`切换到生词 ${at + 1}`}
            aria-selected={at === index}
            style={styles.target}
            onPress={() => changeTeachingPage(at)}
          >
            <View
              style={[
                styles.dot,
                {
                  width: at === index ? 22 : 8,
                  backgroundColor: at <= index ? primary : strongOutline,
                },
              ]}
            />
          </AppPressable>
        ))}
      </View>
    </View>
  );
}

interface MaterialsProps {
  readonly materials: readonly GameStudyMaterial[];
  readonly language: GameLanguage;
  readonly locale: GameLanguage;
}

/**
 * Draws materials by their type: a content item becomes a card, a text item a paragraph, and the
 * remaining type a run of spoken lines.
 */
function TeachingMaterials({ materials, ...languages }: MaterialsProps) {
  return keyed(materials).map(({ item, key }) => {
    if (item.itemType === 'content')
      return <GameKnowledgeCard key={key} item={item.material} {...languages} />;
    if (item.itemType === 'text') {
      return (
        <GameCard key={key}>
          <Paragraph>{item.body}</Paragraph>
        </GameCard>
      );
    }
    // One item gives several views here, so each key joins the item's place with the line's. The
    // speaker's name is looked up by `roleKey` among the item's roles, and a line without a match
    // has no name to show.
    return keyed(item.lines).map(({ item: line, key: place }) => (
      <View key={`${key}:${place}`} style={layout.tight}>
        <Hint>{item.roles.find((role) => role.key === line.roleKey)?.name}</Hint>
        <GameKnowledgeCard item={line.material} {...languages} />
      </View>
    ));
  });
}

/**
 * The padding of `target` belongs to the press area: a dot 8 high gets 12 above and below, which
 * makes 32. Dots wrap onto further rows when there are many pages.
 */
const styles = StyleSheet.create({
  pill: { gap: 6, borderRadius: 999, paddingHorizontal: 12, paddingVertical: 6 },
  // A page must not stand lower than the one before because its number is wider.
  count: { fontVariant: ['tabular-nums'] },
  dots: { flexDirection: 'row', flexWrap: 'wrap', flexShrink: 1 },
  target: { paddingHorizontal: 4, paddingVertical: 12, borderRadius: 8 },
  dot: { height: 8, borderRadius: 4 },
});
