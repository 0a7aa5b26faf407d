/*
 * Composes the Chinese tab from the resume card, the daily sentence and two groups of entries, all
 * inside the shared frame. Handlers are reached through one ref at the moment of a press, so the
 * memoised parts keep stable props although the page passes new functions on each render. Font
 * scaling is taken over by the texts of this page, except within the daily content, where the
 * context is set back to false.
 */
import { memo, type ReactNode, type RefObject, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../../core/i18n/useText';
import { useLatest } from '../../../core/state/useLatest';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { LearningLanguageSwitcher, TranslationShortcut } from '../BarActions';
import { HomeFrame, SectionHeader } from '../HomeFrame';
import { HomeText, OwnScalingContext } from '../HomeText';
import { CoreGrid, CoreTile, ToolRow, ToolTile } from '../HomeTiles';
import { useHomeLayout } from '../homeLook';
import { CORE_ENTRIES, type EntryAction, TOOL_ENTRIES } from './chineseEntries';
import { NO_PROGRESS, ResumeCard, type ResumeCardProps } from './ResumeCard';

/**
 * Ties each action name to a handler prop: a new name in EntryAction fails to compile until the
 * page supplies the handler.
 */
type EntryActions = Readonly<Record<EntryAction, () => void>>;

interface ChineseLearningScreenProps extends ResumeCardProps, EntryActions {
  readonly dailyContent: ReactNode;
  /**
   * Undefined means that the language cannot be switched, and the switcher then gets no onPress.
   */
  readonly onSwitchLanguage?: (() => void) | undefined;
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
}

export function ChineseLearningScreen(props: ChineseLearningScreenProps) {
  const { text } = useText();
  // Each read draws this screen again, and of its parts only the one that shows the read.
  const actions = useLatest(props);
  // The empty dependency list is sound only as long as useLatest returns the same ref object on
  // every render. Capturing props.onResume directly would freeze the handler of the first render,
  // with the record it knew then.
  const resume = useCallback(() => actions.current.onResume(), []);
  // Reduced to a boolean on purpose: the page makes a new function on each render, so depending on
  // the function itself would rebuild the bar actions every time. As it stands they are rebuilt
  // only when switching becomes possible or stops being so.
  const canSwitch = props.onSwitchLanguage !== undefined;
  const barActions = useMemo(
    () => (
      <>
        <LearningLanguageSwitcher
          current="zh"
          onPress={canSwitch ? () => actions.current.onSwitchLanguage?.() : undefined}
        />
        <TranslationShortcut
          appearance="learningHome"
          onPress={() => actions.current.onTranslate()}
        />
      </>
    ),
    [canSwitch],
  );
  // A text of size 16 at a font scale of 1.5 is laid out here at 24 with the system's scaling
  // turned off. Without that switch it would be enlarged twice.
  return (
    <OwnScalingContext value>
      <HomeFrame
        testID="chinese-learning-screen"
        scrollTestID="chinese-learning-scroll"
        title={text('学中文', 'ຮຽນພາສາຈີນ')}
        refreshing={props.refreshing}
        onRefresh={props.onRefresh}
        actions={barActions}
      >
        <ResumeCard
          resumeProgress={props.resumeProgress}
          resumeTitle={props.resumeTitle}
          resumeHint={props.resumeHint}
          resumeDisabled={props.resumeDisabled}
          resumeLoading={props.resumeLoading}
          onResume={resume}
        />
        <OwnScalingContext value={false}>{props.dailyContent}</OwnScalingContext>
        <Entries actions={actions} />
      </HomeFrame>
    </OwnScalingContext>
  );
}

/** No read changes them, so none draws them again. */
const Entries = memo(function Entries({ actions }: { readonly actions: RefObject<EntryActions> }) {
  const { text } = useText();
  // In the narrow layout the hint beside the first heading is dropped, leaving the title alone on
  // its line.
  const { narrow } = useHomeLayout();
  return (
    <>
      <SectionHeader
        title={text('核心学习', 'ການຮຽນຫຼັກ')}
        hint={narrow ? undefined : text('听说读写', 'ຟັງ ເວົ້າ ອ່ານ ຂຽນ')}
      />
      <CoreGrid>
        {CORE_ENTRIES.map(({ id, action, ...face }) => (
          <CoreTile
            key={id}
            {...face}
            testID={`chinese-entry-${id}`}
            onPress={() => actions.current[action]()}
          >
            <EmptyTrack />
          </CoreTile>
        ))}
      </CoreGrid>

      <SectionHeader title={text('学习工具', 'ເຄື່ອງມືເພີ່ມເຕີມ')} />
      <ToolRow>
        {TOOL_ENTRIES.map(({ id, action, ...face }) => (
          <ToolTile
            key={id}
            {...face}
            testID={`chinese-entry-${id}`}
            onPress={() => actions.current[action]()}
          />
        ))}
      </ToolRow>
    </>
  );
});

/** Decoration: a tile has no progress of its own. */
function EmptyTrack() {
  // The dash is the same sign that the resume card shows when its percentage is unknown.
  const { fill, muted } = useTheme().colors.semantic.mainTabs;
  return (
    <View aria-hidden style={styles.row}>
      <View style={[styles.track, { backgroundColor: fill }]} />
      <HomeText size={10} color={muted}>
        {NO_PROGRESS}
      </HomeText>
    </View>
  );
}

/**
 * The negative margin tightens the tile's own spacing: its gap of 10 above the track becomes 6,
 * and its bottom padding of 12 becomes 8.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: -4 },
  track: { flex: 1, height: 5, borderRadius: 3 },
});
