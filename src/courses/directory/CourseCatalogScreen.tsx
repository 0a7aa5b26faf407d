import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { isReadWaiting } from '../../core/network/readErrors';
import { useQuery, useRefreshOnReturn } from '../../core/query';
import { courseApi } from '../../learning/content/courseApi';
import { useStudyLanguage } from '../../learning/today/useStudyLanguage';
import { goBackOr } from '../../navigation/back/useGoBack';
import {
  type RootNavigation,
  useRouteParams,
  useSocialNavigation,
} from '../../navigation/entries/useSocialNavigation';
import { type CourseMapAction, CourseMapScreen } from './CourseMapScreen';
import { courseCards, directoryCopy, MAP_ACTIONS } from './directoryRules';
import { isToldFailure, ReadFailure } from './ReadFailure';

/** Learners of Chinese find their courses on the expression screen. */
export function CourseCatalogScreen() {
  const navigation = useSocialNavigation();
  const { alphabetOnly = false } = useRouteParams('CourseCatalog');
  const learnsChinese = useStudyLanguage() === 'zh';
  const focused = useIsFocused();
  useEffect(() => {
    if (learnsChinese && focused) navigation.replace('ChineseExpression');
  }, [learnsChinese, focused, navigation]);
  if (learnsChinese) return null;
  return <LaoCourseCatalogScreen navigation={navigation} alphabetOnly={alphabetOnly} />;
}

interface LaoCourseCatalogScreenProps {
  readonly navigation: RootNavigation;
  readonly alphabetOnly: boolean;
}

function LaoCourseCatalogScreen({ navigation, alphabetOnly }: LaoCourseCatalogScreenProps) {
  const { pick } = useText();
  const query = useQuery({
    queryKey: ['courses', 'catalog', 'lo'],
    queryFn: () => courseApi.getCatalog('lo'),
  });
  useRefreshOnReturn(query);
  const { data, error, refetch } = query;
  const menus = useMemo(() => courseCards(data ?? [], alphabetOnly), [data, alphabetOnly]);

  const onAction = useCallback(
    ({ name, item }: CourseMapAction) => {
      if (name === MAP_ACTIONS.back) return goBackOr(navigation, 'MainTabs');
      if (name === MAP_ACTIONS.refresh) return void refetch();
      const course = menus.find(({ id }) => id === item?.id);
      if (!course) return;
      const params = { courseId: course.id };
      if (course.presentationKind === 'situational_dialogue') {
        navigation.navigate('SituationalDialogueCourse', params);
      } else navigation.navigate('CourseStructure', params);
    },
    [navigation, refetch, menus],
  );

  return (
    <View testID="course-catalog-screen" style={styles.fill}>
      <CourseMapScreen
        onAction={onAction}
        view={{
          menus,
          menusLoading: !data && isReadWaiting(query),
          refreshing: query.isRefetching,
          fetching: query.isFetching,
          readError: error,
          emptyTitle: pick(error ? directoryCopy.catalogFailed : directoryCopy.noCourses),
          feedback: isToldFailure(error) ? <ReadFailure error={error} /> : null,
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
