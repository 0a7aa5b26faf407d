/*
 * Draws the look-up mode: a row of group buttons, a search field and the results. `lookup`
 * supplies the chosen group, the form control and the paged answer, and `sounds` the page's shared
 * player, so the components here only show state and pass presses on. Switching the group, opening
 * a lesson and refreshing each stop the sound before they act, while loading a further page leaves
 * it playing.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppButton, FormField, StateView } from '../../ui';
import { PinyinSoundCard } from './PinyinSoundCard';
import { pinyinCopy } from './pinyinCopy';
import type { CardSounds } from './useCardSounds';
import type { PinyinLookup } from './usePinyinLookup';

/**
 * Each value is at once a key of `pinyinCopy`, the argument of `setGroup` and the end of a test
 * ID, and the order here is the order on screen. `as const` keeps the literal types that indexing
 * `pinyinCopy` relies on.
 */
const GROUPS = ['initial', 'final', 'tone'] as const;

interface LookupProps {
  readonly lookup: PinyinLookup;
  readonly sounds: CardSounds;
}

export function LookupView({ lookup, sounds }: LookupProps) {
  const { pick } = useText();
  return (
    <View style={styles.page}>
      <View style={styles.wrapping}>
        {GROUPS.map((group) => (
          <AppButton
            key={group}
            title={pick(pinyinCopy[group])}
            variant={group === lookup.group ? 'primary' : 'secondary'}
            selected={group === lookup.group}
            fullWidth={false}
            context="learning"
            testID={`pinyin-group-${group}`}
            onPress={() => {
              // Stops first, because the playing card may not be among the new group's results,
              // and then no card on screen could pause it.
              sounds.stop();
              lookup.setGroup(group);
            }}
            style={styles.group}
          />
        ))}
      </View>
      <FormField
        control={lookup.control}
        name="q"
        label={pick(pinyinCopy.search)}
        inputProps={{ maxLength: 256, autoCapitalize: 'none', autoCorrect: false }}
      />
      <Results lookup={lookup} sounds={sounds} />
    </View>
  );
}

function Results({ lookup: { pages, items }, sounds }: LookupProps) {
  const { pick } = useText();
  const { colors } = useTheme();
  const navigation = useSocialNavigation();
  // The early returns replace only the results. The group buttons and the search field are drawn
  // by `LookupView`, so they stay in reach during loading and after a failure.
  if (pages.isPending) return <StateView kind="loading" title={pick(pinyinCopy.loading)} />;
  // An error takes the place of the whole result list, including cards that were loaded before it.
  if (pages.error) {
    return (
      <StateView
        kind="error"
        title={pick(pinyinCopy.lookupFailed)}
        retryLabel={pick(pinyinCopy.retry)}
        onRetry={() => pages.refetch()}
      />
    );
  }
  // All cards receive the same `sounds.card`; the `contentId` passed as `itemKey` tells them
  // apart. A lesson without a title gets no button. The button key joins both IDs, so lesson `x`
  // in courses `a` and `b` gives `a:x` and `b:x` instead of a duplicate.
  return (
    <>
      {items.length === 0 && <StateView kind="empty" title={pick(pinyinCopy.noResults)} />}
      {items.map(({ contentId, material, lessons }) => (
        <View key={contentId}>
          <PinyinSoundCard material={material} itemKey={contentId} {...sounds.card} />
          <View style={styles.wrapping}>
            {lessons.map(({ courseId, lessonId, title }) =>
              title ? (
                <AppButton
                  key={`${courseId}:${lessonId}`}
                  title={title}
                  variant="ghost"
                  fullWidth={false}
                  leadingIcon={<BookOpen size={18} color={colors.primary} />}
                  onPress={() => {
                    // Silences the card at once, without waiting for the clean-up that
                    // `PinyinScreen` runs when it loses focus.
                    sounds.stop();
                    navigation.navigate('LessonContent', { courseId, lessonId });
                  }}
                />
              ) : null,
            )}
          </View>
        </View>
      ))}
      {pages.hasNextPage && (
        <AppButton
          title={pick(pinyinCopy.more)}
          variant="secondary"
          context="learning"
          loading={pages.isFetchingNextPage}
          testID="pinyin-lookup-more"
          onPress={() => void pages.fetchNextPage()}
          style={styles.stretched}
        />
      )}
      <AppButton
        title={pick(pinyinCopy.refreshSounds)}
        variant="ghost"
        testID="pinyin-lookup-refresh"
        onPress={() => {
          // A new answer may carry new audio links. A card drops its expired state when its link
          // arrives with another `expiresAt` that has not run out.
          sounds.stop();
          void pages.refetch();
        }}
        style={styles.stretched}
      />
    </>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  group: { flexGrow: 1 },
  stretched: { alignSelf: 'stretch' },
});
