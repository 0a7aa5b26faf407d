/*
 * Draws what stands over the learning list: a strip with the study totals and a button to the
 * Review route, a row of category tabs, and the number of items. All of it reads from the
 * collections model, and a tab reports back through model.setCategory, which changes the filter
 * the list is loaded with. The count is left out only while the total is undefined, so a total of
 * 0 is still shown. The totals in the strip come from a query of their own and have their own
 * loading and error states in Summary.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { isNetworkReadError } from '../../core/network/readErrors';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppPressable, DelayedActivityIndicator } from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { InkText } from '../common/InkText';
import { useCollectionsLook } from './CollectionParts';
import { CATEGORIES } from './collectionApi';
import type { Collections } from './useCollections';

/** Above the learning items: the way to today's study, the categories and the count. */
export function LearningHeader({ model }: { model: Collections }) {
  const { t, palette } = useCollectionsLook();
  const navigation = useSocialNavigation();
  const { width } = useWindowDimensions();
  // Large type or a narrow window puts the button under the texts instead of beside them. A window
  // 360 wide stays in one row at font scale 1 but stacks at 1.2; at 350 it stacks whatever the
  // scale.
  const stacked = useFontScale() >= 1.2 || width <= 350;
  // One element used in two places, before the study title and inside the chosen tab, so that both
  // marks look the same.
  const dot = <View style={[styles.dot, { backgroundColor: palette.primary }]} />;
  return (
    <View style={styles.header}>
      <View style={[styles.strip, !stacked && styles.row, { backgroundColor: palette.tint }]}>
        <View style={[styles.texts, !stacked && styles.fill]}>
          <View style={styles.row}>
            {dot}
            <InkText variant="h4" bold color={palette.text} style={styles.fill}>
              {t.studyTitle}
            </InkText>
          </View>
          <Summary summary={model.summary} />
        </View>
        <AppPressable
          role="button"
          testID="collection-study"
          hitSlop={4}
          onPress={() => navigation.navigate('Review')}
          style={[styles.row, styles.pill, { backgroundColor: palette.primary }]}
        >
          <InkText variant="bodySmall" bold color={palette.onPrimary}>
            {t.today}
          </InkText>
          <ArrowRight size={14} color={palette.onPrimary} />
        </AppPressable>
      </View>
      <ScrollView
        horizontal
        role="tablist"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
      >
        {CATEGORIES.map((category) => {
          // Compares with the filter that the list is really loaded with. Beyond the tint, the
          // chosen tab gets a dot and bold text, so it can be told apart without colour.
          const chosen = category === model.filter;
          return (
            <AppPressable
              key={category}
              role="tab"
              aria-selected={chosen}
              testID={`collection-category-${category}`}
              onPress={() => model.setCategory(category)}
              style={[
                styles.row,
                styles.pill,
                { backgroundColor: chosen ? palette.tint : palette.field },
              ]}
            >
              {chosen && dot}
              <InkText
                variant="bodySmall"
                bold={chosen}
                color={chosen ? palette.primary : palette.secondary}
              >
                {t[category]}
              </InkText>
            </AppPressable>
          );
        })}
      </ScrollView>
      {model.list.total !== undefined && (
        <InkText variant="caption" color={palette.muted} style={styles.total}>
          {t.total(model.list.total)}
        </InkText>
      )}
    </View>
  );
}

/**
 * Shows the first case that applies: totals, then an error text, then a place for the spinner. The
 * order matters, because a query can hold data and an error at the same time.
 */
function Summary({ summary }: Pick<Collections, 'summary'>) {
  const { t, palette } = useCollectionsLook();
  // Totals once loaded stay on screen when a later read fails; ReadFeedback is then given the
  // error and the fetching state to show next to them.
  if (summary.data) {
    return (
      <>
        <InkText variant="caption" testID="collection-summary" color={palette.secondary}>
          {t.summary(summary.data.bookTotal, summary.data.learnedTotal)}
        </InkText>
        <ReadFeedback hasContent error={summary.error} fetching={summary.isFetching} />
      </>
    );
  }
  // Reached only without data. A network error is left out here and falls through to the spinner
  // box below, so this text is for other failures alone.
  if (summary.isError && !isNetworkReadError(summary.error)) {
    return (
      <InkText variant="caption" color={palette.secondary}>
        {t.summaryError}
      </InkText>
    );
  }
  // The box keeps its 20 by 20 size when nothing is being fetched, for instance after a network
  // error, so that the strip does not change height as the indicator comes and goes.
  return (
    <View style={styles.spinner}>
      {summary.isFetching && (
        <DelayedActivityIndicator
          networkRead
          size="small"
          aria-label={t.loading}
          color={palette.primary}
        />
      )}
    </View>
  );
}

/**
 * The pill is shared by the study button and the category tabs. With its minimum height of 40, the
 * hitSlop of 4 on the study button makes an area at least 48 high to press. In the strip, fill
 * goes to the texts only when they share a row with the button, where they should take the width
 * that is left.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 14, gap: 12 },
  strip: { gap: 10, padding: 14, borderRadius: 18 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  texts: { gap: 2 },
  fill: { flex: 1 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  pill: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 28,
  },
  total: { alignSelf: 'flex-end' },
  spinner: { width: 20, height: 20 },
});
