/*
 * Shows the scrolling body of the filter drawer: a reset button, the filter sections and, below
 * them, whatever is wrong with the draft or the last save. State and actions come from the editor,
 * so this component decides only what is visible and enabled. Confirming happens in the drawer's
 * header, not here.
 */
import { useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Text } from '../../social/kit/Text';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DateText } from '../page/DateText';
import { useFilterTones } from './DateFilterOptions';
import { differsFromDefaults } from './dateFilterDraft';
import { FilterSections } from './FilterSections';
import { FILTER_COPY as COPY } from './filterCopy';
import type { DateFilterEditor } from './useDateFilters';

interface DateFiltersPageProps {
  readonly editor: DateFilterEditor;
  /**
   * Asks the drawer to swap this page for the place search.
   */
  readonly onPlaces: () => void;
}

export function DateFiltersPage({ editor, onPlaces }: DateFiltersPageProps) {
  const { pick } = useText();
  const { selectedInk } = useFilterTones();
  // The failure notice scrolls to the end from its own onLayout, when it has been measured;
  // scrolling as the error arrives could stop short of it.
  const scroll = useRef<ScrollView>(null);
  // The reset follows locked, while the reload button follows busy.
  const { locked, error, outcomeUnknown } = editor;

  // Reset appears only when the draft differs from the defaults. After a failure there are two
  // cases: with an unknown outcome the notice only explains, because the header then offers the
  // retry; with a known one a button reloads the version. An unknown outcome shows the notice even
  // without an error.
  return (
    <AppScrollView
      scrollRef={scroll}
      testID="date-filter-content"
      contentContainerStyle={styles.content}
    >
      {/* The row keeps its room, so that nothing moves under the finger at the first choice. */}
      <View style={styles.resetRow}>
        {differsFromDefaults(editor.draft) && (
          <AppPressable
            role="button"
            aria-label={pick(COPY.reset)}
            disabled={locked}
            onPress={editor.reset}
            style={[styles.reset, locked && styles.faded]}
          >
            <DateText weight={500} color={selectedInk}>
              {pick(COPY.reset)}
            </DateText>
          </AppPressable>
        )}
      </View>
      <FilterSections editor={editor} onPlaces={onPlaces} />
      {!editor.valid && (
        <Text role="alert" colorVariant="error">
          {pick(COPY.invalid)}
        </Text>
      )}
      {(Boolean(error) || outcomeUnknown) && (
        // The confirm is in the header, far from here: a failed save brings its notice into view.
        <View
          style={styles.failure}
          onLayout={() => scroll.current?.scrollToEnd({ animated: false })}
        >
          <ErrorNotice operation error={error} />
          {outcomeUnknown ? (
            <Text role="alert" colorVariant="secondary">
              {pick(COPY.outcomeUnknown)}
            </Text>
          ) : (
            <Button
              variant="secondary"
              title={pick(COPY.reloadVersion)}
              disabled={editor.busy}
              onPress={() => void editor.reloadVersion()}
            />
          )}
        </View>
      )}
    </AppScrollView>
  );
}

/**
 * The reset row is 44 high but gives back 16 through its negative margin, so it takes up 28 and
 * the first section slides under it; zIndex keeps the button on top and pressable there. The right
 * margin of -10 cancels the button's padding of 10, which lines its text up with the content's
 * edge.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 20, paddingBottom: 20 },
  resetRow: {
    alignItems: 'flex-end',
    minHeight: 44,
    marginRight: -10,
    marginBottom: -16,
    zIndex: 1,
  },
  reset: { minHeight: 44, justifyContent: 'center', borderRadius: 12, paddingHorizontal: 10 },
  faded: { opacity: 0.5 },
  failure: { gap: 10 },
});
