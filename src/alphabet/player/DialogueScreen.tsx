/*
 * Lays out the dialogue player: an app bar, a lesson header, a scrolling list of line rows and,
 * when they apply, a footer, a player bar, a group chooser and a decomposition modal. Data comes
 * down in the view. Presses on the rows, the back button and the chooser go up through onAction,
 * while the player bar calls its callbacks on the view itself. Local state covers just the
 * translation switch and whether the chooser is open. The scroll ref, scroll handlers and map of
 * row views come from one useLineList call and belong together.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { ReaderProgressRoot } from '../../courses/progress/ProgressAnchor';
import type { ReaderProgressHandle } from '../../courses/progress/readingPlace';
import { READER_SCROLL_INTERVAL_MS } from '../../courses/progress/useReaderProgress';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppPressable, AppSafeAreaView, AppScrollView, AppTopAppBar } from '../../ui';
import { useDialogueReducedMotion } from './cardMotion';
import { DecomposeModal } from './DecomposeModal';
import { DialogueLessonState } from './DialogueLessonState';
import { DialogueSkeleton } from './DialogueSkeleton';
import { DialogueText } from './DialogueText';
import { DIALOGUE_ACTIONS, type OnDialogueAction } from './dialogueActions';
import type { DialogueLineItem, DialoguePlayerView } from './dialogueRecords';
import { GroupChooser } from './GroupChooser';
import { LessonHeader } from './LessonHeader';
import { LineRow } from './LineRow';
import { PlayerBar } from './PlayerBar';
import { playerCopy, wordsFor } from './playerCopy';
import { lineStateOf } from './playerRules';
import { useLineList } from './useLineList';

interface DialogueScreenProps {
  readonly view: DialoguePlayerView;
  /**
   * Optional: without it the lines still draw, and their presses have no effect.
   */
  readonly onAction?: OnDialogueAction;
  readonly language?: LanguageCode;
  /**
   * Seeds the switch on the first render alone. A later change of this prop does not move it.
   */
  readonly initialShowTranslation?: boolean;
  /** Its result, even an empty one, takes the place of the default star. */
  readonly renderFavorite?: (line: DialogueLineItem) => ReactNode;
  /** Takes the place of the list. */
  readonly contentState?: ReactNode;
  readonly learningProgress?: ReaderProgressHandle;
  /** From a line's id to its section's. */
  readonly progressSections?: ReadonlyMap<string, string>;
  /**
   * Sits between the list and the player bar, outside the scroll, and is drawn even while the
   * lines load or the list is empty.
   */
  readonly completionFooter?: ReactNode;
  /**
   * Scrolls below the last line, also when there are no lines, but is left out while they load or
   * while contentState stands in for them.
   */
  readonly teachingNotes?: ReactNode;
  /** Its presence also gives the lines of a dialogue the look of a conversation. */
  readonly headerContent?: ReactNode;
  /**
   * Changes the wording of the count, the closing text and the player bar, and turns off the
   * conversation look even when headerContent is given. An empty list then ends in a short text
   * instead of the empty lesson state with its back button.
   */
  readonly expressionMode?: boolean;
  /** A new value takes the list to its top. */
  readonly contentKey?: string;
}

/** Owns no lesson and no sound: it draws the view that it is given and reports every intent. */
export function DialogueScreen(props: DialogueScreenProps) {
  const { view, onAction, contentState, teachingNotes, headerContent, progressSections } = props;
  const { language = 'zh', expressionMode = false, initialShowTranslation = true } = props;
  const { list, groupList } = view;
  const { pick } = textsFor(language);
  const colors = useScenarioDialogueColors();
  const reducedMotion = useDialogueReducedMotion();
  // In large text the header and the player would leave a small phone no room for the lines.
  const pinned = useWindowDimensions().height >= LAYOUT_TOKENS.window.shortHeight * useFontScale();
  const [showTranslation, setShowTranslation] = useState(initialShowTranslation);
  const [choosing, setChoosing] = useState(false);
  // The rows write their views into this map through LineRow, and the scroll view below must
  // receive both the ref and the reader's handlers for the hook to work on the same list.
  const { scroll, reader, views } = useLineList(
    view,
    props.contentKey,
    props.learningProgress,
    reducedMotion,
  );

  const goBack = () => onAction?.({ name: DIALOGUE_ACTIONS.back, values: [] });
  // Gates the line count, the translation switch and the player bar together, so none of them
  // appears beside a skeleton, an empty list or a contentState.
  const hasContent = !contentState && !view.itemsLoading && list.length > 0;
  const count = `${list.length} ${pick(expressionMode ? playerCopy.items : playerCopy.lines)}`;
  // Gives undefined for a line without a section and when no map was passed. A row starts a
  // section when this differs from the row before: sections a, a, b give true, false, true. With
  // no map, the first row alone counts as a start.
  const sectionOf = (line: DialogueLineItem | undefined) => line && progressSections?.get(line.id);

  // Built once and placed in one of two spots: above the scroll view when the window is tall
  // enough, otherwise as the first thing inside it. The height needed grows with the font scale,
  // so at a scale of 1.5 it is one and a half times shortHeight. An empty group name falls back to
  // the general title.
  const header = (
    <>
      <LessonHeader
        title={view.currentGroup?.name || pick(playerCopy.title)}
        caption={hasContent ? `${view.categoryName} · ${count}` : view.categoryName}
        language={language}
        translated={hasContent ? showTranslation : undefined}
        onTranslate={setShowTranslation}
      />
      {headerContent}
    </>
  );

  // The order of the checks matters: contentState wins over loading, and loading wins over the
  // list, so an empty list is not reported as an empty lesson before its items have arrived.
  function content(): ReactNode {
    if (contentState) return contentState;
    if (view.itemsLoading) return <DialogueSkeleton label={pick(playerCopy.loading)} />;
    return (
      <>
        {list.map((line, index) => (
          <LineRow
            key={line.id}
            line={line}
            index={index}
            sectionId={sectionOf(line)}
            sectionStart={index === 0 || sectionOf(line) !== sectionOf(list[index - 1])}
            views={views}
            state={lineStateOf(line, view)}
            saved={view.favSet.has(line.id)}
            language={language}
            conversation={Boolean(headerContent) && !expressionMode}
            showTranslation={showTranslation}
            reducedMotion={reducedMotion}
            renderFavorite={props.renderFavorite}
            onAction={onAction}
          />
        ))}
        {teachingNotes}
        {hasContent || expressionMode ? (
          <DialogueText center variant={hasContent ? 'caption' : 'body'} colorVariant="secondary">
            {pick(hasContent ? wordsFor(expressionMode).end : playerCopy.noExpressions)}
          </DialogueText>
        ) : (
          <DialogueLessonState kind="empty" language={language} onBack={goBack} />
        )}
      </>
    );
  }

  // The chooser and its button share the condition of more than one group. With one or none, an
  // empty view of the same size keeps the place of the button in the app bar.
  return (
    <AppSafeAreaView
      edges={['top', 'bottom']}
      style={[styles.fill, { backgroundColor: colors.background }]}
    >
      <AppTopAppBar
        title={pick(playerCopy.title)}
        onBack={goBack}
        action={
          groupList.length > 1 ? (
            <AppPressable
              role="button"
              accessibilityLabel={pick(playerCopy.more)}
              onPress={() => setChoosing(true)}
              style={styles.action}
            >
              <Ellipsis size={24} color={colors.onSurface} />
            </AppPressable>
          ) : (
            <View style={styles.action} />
          )
        }
      />
      {pinned && header}
      <AppScrollView
        scrollRef={scroll}
        testID="dialogue-scroll"
        scrollEventThrottle={READER_SCROLL_INTERVAL_MS}
        onLayout={reader.onLayout}
        onContentSizeChange={reader.onContentSizeChange}
        onScroll={reader.onScroll}
        onScrollBeginDrag={reader.onScrollBeginDrag}
        style={styles.fill}
        contentContainerStyle={styles.content}
      >
        <ReaderProgressRoot registry={reader.registry} style={styles.lines}>
          {!pinned && <View style={styles.scrolledHeader}>{header}</View>}
          {content()}
        </ReaderProgressRoot>
      </AppScrollView>
      {props.completionFooter}
      {hasContent && view.onPlayAll && (
        <PlayerBar view={view} expressionMode={expressionMode} language={language} />
      )}
      {groupList.length > 1 && (
        <GroupChooser
          visible={choosing}
          groups={groupList}
          activeId={view.activePageId}
          language={language}
          onClose={() => setChoosing(false)}
          onChoose={(item) => onAction?.({ name: DIALOGUE_ACTIONS.group, values: [], item })}
        />
      )}
      {view.decomposition && <DecomposeModal view={view.decomposition} onAction={onAction} />}
    </AppSafeAreaView>
  );
}

/**
 * The negative margins of scrolledHeader cancel the 14 above and the 16 at each side that content
 * adds, so the header reaches the edges as it does when pinned. Change these numbers together.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  action: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
  },
  content: { gap: 14, paddingTop: 14, paddingHorizontal: 16, paddingBottom: 28 },
  scrolledHeader: { marginTop: -14, marginHorizontal: -16 },
  lines: { gap: 18 },
});
