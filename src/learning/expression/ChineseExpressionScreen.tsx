import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { useState } from 'react';
import { FlatList, StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { isReadWaiting } from '../../core/network/readErrors';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { FONT_FAMILIES } from '../../design/typography/scripts';
import { useGoBack } from '../../navigation/back/useGoBack';
import { openConfiguredTab } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { dismissKeyboard, KEYBOARD_DISMISS_MODE } from '../../platform/keyboard';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { TOP_APP_BAR_ACTION_STYLE } from '../../ui/appBar/appBarLayout';
import { IconAction } from '../../ui/appBar/IconAction';
import { AppButton } from '../../ui/button/AppButton';
import { useTypedText } from '../../ui/fields/useTypedText';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { StateView } from '../../ui/states/StateView';
import { useLearningScope } from '../data/useLearningScope';
import { ExpressionCourseCard } from './ExpressionCourseCard';
import { expressionCopy } from './expressionCopy';
import { matchesSearch } from './expressionCourses';
import { useExpressionCourses } from './useExpressionCourses';

/** The Chinese dialogue courses. Another account begins with the search closed. */
export function ChineseExpressionScreen() {
  return <ExpressionList key={useLearningScope().key} />;
}

function ExpressionList() {
  const { colors } = useTheme();
  const palette = colors.semantic.stitchCourseDirectory;
  const { bottom } = useSafeAreaInsets();
  const navigation = useSocialNavigation();
  const { lang } = useI18n();
  const copy = expressionCopy[lang];
  const read = useExpressionCourses();
  const { eligible, catalog, known, courses, resume } = read;
  const goBack = useGoBack(() =>
    openConfiguredTab(navigation, eligible ? 'learn-zh' : 'learn-lao'),
  );
  /** Null while the search is closed. */
  const [search, setSearch] = useState<string | null>(null);
  const searching = search !== null;
  const shown = courses.filter((course) => matchesSearch(course, search ?? ''));
  const Toggle = searching ? X : Search;

  function toggleSearch(): void {
    if (searching) dismissKeyboard();
    setSearch(searching ? null : '');
  }

  const header = (
    <View style={styles.header}>
      {searching && <SearchField value={search} onChange={setSearch} />}
      <View style={styles.section}>
        <AppText role="heading" bold m3Role="titleMedium" style={{ color: palette.ink }}>
          {search?.trim() ? copy.results : copy.all}
        </AppText>
        {known && (
          <AppText m3Role="bodySmall" style={{ color: palette.secondary }}>
            {copy.total(shown.length)}
          </AppText>
        )}
        {resume && (
          <AppButton
            variant="ghost"
            trailingIcon={<MainTabIcon name="play" filled size={14} color={colors.learning} />}
            title={copy.resume}
            onPress={() => navigation.navigate('LessonContent', resume)}
            style={styles.resume}
          />
        )}
      </View>
    </View>
  );

  return (
    <ScreenContainer
      testID="chinese-expression-screen"
      style={{ backgroundColor: palette.background }}
    >
      <AppTopAppBar
        title={copy.title}
        onBack={goBack}
        style={{ backgroundColor: palette.background }}
        action={
          eligible ? (
            <IconAction
              label={searching ? copy.closeSearch : copy.openSearch}
              aria-expanded={searching}
              onPress={toggleSearch}
            >
              <Toggle size={22} color={palette.ink} />
            </IconAction>
          ) : (
            <View style={TOP_APP_BAR_ACTION_STYLE} />
          )
        }
      />
      <FlatList
        data={shown}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <ExpressionCourseCard
            course={item}
            place={courses.indexOf(item)}
            onPress={() =>
              navigation.navigate('CourseStructure', {
                courseId: item.id,
                origin: 'chinese-expression',
              })
            }
          />
        )}
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={eligible ? header : null}
        ListEmptyComponent={<NoCourses read={read} onClear={() => setSearch('')} />}
        keyboardDismissMode={KEYBOARD_DISMISS_MODE}
        keyboardShouldPersistTaps="handled"
        refreshControl={
          <AppRefreshControl
            enabled={eligible}
            refreshing={catalog.isFetching && catalog.data !== undefined}
            onRefresh={() => void catalog.refetch({ cancelRefetch: false })}
            colors={[colors.learning]}
          />
        }
        style={styles.fill}
        contentContainerStyle={[styles.content, { paddingBottom: 24 + bottom }]}
      />
    </ScreenContainer>
  );
}

const Gap = () => <View style={styles.gap} />;

function SearchField({ value, onChange }: { value: string; onChange: (text: string) => void }) {
  const { colors } = useTheme();
  const { surface, divider, ink } = colors.semantic.stitchCourseDirectory;
  const { lang } = useI18n();
  const copy = expressionCopy[lang];
  const fontFamily = lang === 'lo' ? FONT_FAMILIES.laoRegular : FONT_FAMILIES.zh;
  const typed = useTypedText({
    shown: value || copy.placeholder,
    inputStyle: { fontFamily },
  });
  return (
    <TextInput
      allowFontScaling={!typed.scaled}
      autoFocus
      aria-label={copy.search}
      placeholder={copy.placeholder}
      placeholderTextColor={colors.semantic.placeholder}
      maxLength={128}
      returnKeyType="search"
      value={value}
      onChangeText={onChange}
      onSubmitEditing={dismissKeyboard}
      style={[
        styles.field,
        typed.style,
        {
          color: ink,
          backgroundColor: surface,
          borderColor: divider,
          outlineColor: colors.learning,
        },
      ]}
    />
  );
}

interface NoCoursesProps {
  readonly read: ReturnType<typeof useExpressionCourses>;
  readonly onClear: () => void;
}

function NoCourses({ read: { eligible, catalog, courses }, onClear }: NoCoursesProps) {
  const { surface } = useTheme().colors.semantic.stitchCourseDirectory;
  const { lang } = useI18n();
  const copy = expressionCopy[lang];
  const { error, isFetching } = catalog;
  if (!eligible) return <StateView kind="empty" title={copy.forChinese} />;
  if (isReadWaiting(catalog)) {
    return <StateView kind="loading" title={copy.loading} error={error} fetching={isFetching} />;
  }
  if (error) return <StateView kind="error" title={copy.failed} description={copy.failedHint} />;
  if (courses.length === 0) {
    return <StateView kind="empty" title={copy.empty} description={copy.emptyHint} />;
  }
  return (
    <View style={[styles.noMatch, { backgroundColor: surface }]}>
      <StateView compact kind="search-empty" title={copy.noMatch} />
      <AppButton variant="secondary" title={copy.clear} onPress={onClear} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 720,
    alignSelf: 'center',
    paddingHorizontal: 16,
  },
  header: { gap: 6, paddingTop: 8, paddingBottom: 4 },
  section: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 8,
    minHeight: 52,
  },
  resume: { marginLeft: 'auto' },
  field: {
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: 16,
  },
  noMatch: { padding: 20, borderRadius: 20 },
  gap: { height: 14 },
});
