import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { twoDigits } from '../../core/i18n/twoDigits';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { CurriculumPicture } from '../../learning/content/CurriculumPicture';
import type { CurriculumImage } from '../../learning/content/courseRecords';
import { AppPressable, AppSafeAreaView, AppScrollView, AppTopAppBar } from '../../ui';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { LessonText } from '../material/LessonText';
import { Panel } from '../material/Panel';
import { ProgressBar } from '../progress/ProgressBar';
import {
  directoryCopy as COPY,
  LESSON_LIST_ACTIONS,
  type LessonRow,
  shownPercent,
  type ViewAction,
} from './directoryRules';

export type CourseLessonsAction = ViewAction<typeof LESSON_LIST_ACTIONS, LessonRow>;

interface CourseLessonsView {
  readonly coverImage: CurriculumImage | null | undefined;
  readonly categoryName: string;
  readonly refreshing: boolean;
  readonly fetching: boolean;
  readonly readError: unknown;
  readonly list: readonly LessonRow[];
  readonly completedCount: number | null;
  readonly progressPercent: number | null;
  readonly pagesLoading: boolean;
  readonly feedback: ReactElement | null;
}

interface CourseLessonsScreenProps {
  readonly view: CourseLessonsView;
  readonly onAction: (action: CourseLessonsAction) => void;
}

export function CourseLessonsScreen({ view, onAction }: CourseLessonsScreenProps) {
  const { canvas } = useTheme().colors.semantic.courseUi;
  const { pick } = useText();
  const { bottom } = useSafeAreaInsets();
  const { list, pagesLoading, coverImage, categoryName } = view;
  // A course that could not be read is not one without lessons.
  const isEmpty = list.length === 0 && !pagesLoading && !view.readError;
  return (
    <AppSafeAreaView edges={['top']} style={[styles.fill, { backgroundColor: canvas }]}>
      <AppTopAppBar
        title={categoryName || pick(COPY.lessons)}
        backAccessibilityLabel="返回上一页"
        onBack={() => onAction({ name: LESSON_LIST_ACTIONS.back, values: [] })}
      />
      <AppScrollView
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
        refreshControl={
          <AppRefreshControl
            refreshing={view.refreshing}
            onRefresh={() => onAction({ name: LESSON_LIST_ACTIONS.refresh, values: [] })}
          />
        }
      >
        {coverImage && <CurriculumPicture image={coverImage} label={categoryName} />}
        {(isEmpty || list.length > 0) && <Overview view={view} />}
        {view.feedback}
        {pagesLoading && (
          <ReadFeedback pending fetching={view.fetching} error={view.readError} mode="page-error" />
        )}
        {isEmpty && (
          <LessonText center colorVariant="secondary" style={styles.empty}>
            {COPY.noLessons}
          </LessonText>
        )}
        {!pagesLoading && list.length > 0 && (
          <Panel style={styles.rows}>
            {list.map((item, index) => (
              <Row
                key={item.id}
                row={item}
                index={index}
                onPress={() => onAction({ name: LESSON_LIST_ACTIONS.open, values: [], item })}
              />
            ))}
          </Panel>
        )}
      </AppScrollView>
    </AppSafeAreaView>
  );
}

function Overview({
  view: { list, completedCount, progressPercent },
}: {
  view: CourseLessonsView;
}) {
  const { primary, link, outline } = useTheme().colors.semantic.courseUi;
  const { text, pick } = useText();
  const total = list.length;
  const percent = shownPercent(progressPercent ?? 0);
  const done = `${pick(COPY.completed)} ${completedCount ?? 0}/${total} · ${percent}%`;
  // Its room is there before the progress is read, or the lessons would move under a finger.
  const unread = { 'aria-hidden': true, style: styles.unread } as const;
  return (
    <View style={styles.overview}>
      <View style={styles.counts}>
        <LessonText bold>{text(`共 ${total} 个课时`, `ທັງໝົດ ${total} ບົດຮຽນ`)}</LessonText>
        <View {...((completedCount === null || progressPercent === null) && unread)}>
          <LessonText variant="bodySmall" color={link} accessibilityLabel={done}>
            {done}
          </LessonText>
        </View>
      </View>
      <View {...(progressPercent === null && unread)}>
        <ProgressBar
          value={percent}
          max={100}
          label={pick(COPY.progress)}
          color={primary}
          track={outline}
        />
      </View>
    </View>
  );
}

function Row({ row, index, onPress }: { row: LessonRow; index: number; onPress: () => void }) {
  const { primary, audio, muted, outline, ink } = useTheme().colors.semantic.courseUi;
  const { pick } = useText();
  const completed = row.completed || row.progressState === 'completed';
  const begun = row.progressState === 'in_progress';
  const status = (completed && pick(COPY.completed)) || (begun && pick(COPY.inProgress));
  const color = (completed && primary) || (begun && audio) || muted;
  const number = twoDigits(index + 1);
  return (
    <AppPressable
      role="button"
      aria-label={`${number}. ${row.name}${status ? `, ${status}` : ''}`}
      onPress={onPress}
      style={[styles.row, index > 0 && [styles.ruled, { borderTopColor: outline }]]}
    >
      <LessonText isNum bold color={color}>
        {number}
      </LessonText>
      <View style={[styles.fill, styles.counts]}>
        <LessonText bold color={ink}>
          {row.name}
        </LessonText>
        {status && (
          <LessonText variant="caption" color={color}>
            {status}
          </LessonText>
        )}
      </View>
      <ChevronRight size={18} color={muted} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { gap: 10, padding: 16 },
  overview: { gap: 10, paddingTop: 6 },
  counts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  unread: { opacity: 0 },
  empty: { paddingVertical: 40 },
  rows: { gap: 0, padding: 0, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 60, padding: 14 },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth },
});
