import AudioLines from 'lucide-react-native/icons/audio-lines';
import Award from 'lucide-react-native/icons/award';
import BookOpen from 'lucide-react-native/icons/book-open';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import GraduationCap from 'lucide-react-native/icons/graduation-cap';
import Layers from 'lucide-react-native/icons/layers';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { memo, type ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { COURSE_MAP_VISUAL_COLORS } from '../../design/theme/colorSets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useNameLines } from '../../design/typography/useNameLines';
import { CurriculumPicture } from '../../learning/content/CurriculumPicture';
import { AppPressable, AppSafeAreaView, AppTopAppBar } from '../../ui';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { LessonText } from '../material/LessonText';
import { type CourseCard, MAP_ACTIONS, type ViewAction } from './directoryRules';

const ICONS = [BookOpen, AudioLines, MessageSquareText, Layers, GraduationCap, Award, Sparkles];

export type CourseMapAction = ViewAction<typeof MAP_ACTIONS, CourseCard>;

interface CourseMapScreenProps {
  readonly view: {
    readonly menus: readonly CourseCard[];
    readonly menusLoading: boolean;
    readonly refreshing: boolean;
    readonly fetching: boolean;
    readonly readError: unknown;
    readonly emptyTitle?: string;
    readonly feedback: ReactElement | null;
  };
  readonly onAction: (action: CourseMapAction) => void;
}

export function CourseMapScreen({ view, onAction }: CourseMapScreenProps) {
  const { background, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  const { bottom } = useSafeAreaInsets();
  const { menus, menusLoading, feedback } = view;
  const header = (
    <>
      {feedback}
      <View style={styles.heading}>
        <LessonText bold variant="h3" role="heading">
          全部课程
        </LessonText>
        {!menusLoading && !feedback && (
          <LessonText isNum variant="caption" color={secondary}>
            {`共 ${menus.length} 个课程`}
          </LessonText>
        )}
      </View>
      {menusLoading && (
        <ReadFeedback pending fetching={view.fetching} error={view.readError} mode="page-error" />
      )}
    </>
  );
  const empty = (
    <View style={styles.empty}>
      <BookOpen size={36} color={secondary} />
      <LessonText center color={secondary}>
        {view.emptyTitle || '课程准备中，敬请期待'}
      </LessonText>
    </View>
  );
  return (
    <AppSafeAreaView edges={['top']} style={[styles.fill, { backgroundColor: background }]}>
      <AppTopAppBar
        title="课程列表"
        backAccessibilityLabel="返回"
        onBack={() => onAction({ name: MAP_ACTIONS.back, values: [] })}
      />
      <FlatList
        testID="course-map-list"
        data={menusLoading ? [] : menus}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <CourseMapCard item={item} index={index} onAction={onAction} />
        )}
        ItemSeparatorComponent={CourseSeparator}
        ListHeaderComponent={header}
        ListEmptyComponent={menusLoading ? null : empty}
        initialNumToRender={8}
        maxToRenderPerBatch={4}
        windowSize={3}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
        refreshControl={
          <AppRefreshControl
            refreshing={view.refreshing}
            onRefresh={() => onAction({ name: MAP_ACTIONS.refresh, values: [] })}
          />
        }
      />
    </AppSafeAreaView>
  );
}

const CourseSeparator = () => <View style={styles.separator} />;

interface CourseMapCardProps extends Pick<CourseMapScreenProps, 'onAction'> {
  readonly item: CourseCard;
  readonly index: number;
}

const CourseMapCard = memo(function CourseMapCard({ item, index, onAction }: CourseMapCardProps) {
  const { surface, divider, ink, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  const { cardBackgrounds, iconColors } = COURSE_MAP_VISUAL_COLORS;
  const Icon = ICONS[index % ICONS.length] ?? BookOpen;
  const nameLines = useNameLines();
  return (
    <AppPressable
      role="button"
      onPress={() => onAction({ name: MAP_ACTIONS.open, values: [], item })}
      style={[styles.card, { backgroundColor: surface, borderColor: divider }]}
    >
      <View
        aria-hidden
        style={[styles.tile, { backgroundColor: cardBackgrounds[index % cardBackgrounds.length] }]}
      >
        {item.coverImage ? (
          <CurriculumPicture
            thumbnail
            image={item.coverImage}
            label={item.name}
            style={styles.tile}
          />
        ) : (
          <Icon size={26} color={iconColors[index % iconColors.length] ?? ink} />
        )}
      </View>
      <View style={styles.fill}>
        <LessonText bold variant="h3" numberOfLines={nameLines} color={ink}>
          {item.name}
        </LessonText>
        <LessonText variant="bodySmall" numberOfLines={1} color={secondary}>
          {item.description ?? '精选老挝语体系化进阶课程'}
        </LessonText>
      </View>
      <ChevronRight size={20} color={secondary} />
    </AppPressable>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingHorizontal: 16 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 16,
  },
  empty: { alignItems: 'center', gap: 12, paddingVertical: 48 },
  separator: { height: 12 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
  },
  tile: { width: 56, height: 56, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
