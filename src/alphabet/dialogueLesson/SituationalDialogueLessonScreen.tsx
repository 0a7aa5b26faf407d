/*
 * Shows one lesson of a situational course and connects its playback to the shared dialogue player
 * screen. The lesson hook supplies the document, a read error, the playback state and the player's
 * state; these are shaped into lines and one view object. Presses come back as named actions and
 * go to the playback, whose new state draws the screen again. A renewal of addresses brings a new
 * document while a line plays, so values passed to the lines are kept identical where their
 * content is equal.
 */
import { StackActions } from '@react-navigation/native';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toAppError, toldKind } from '../../core/errors/appError';
import { useI18n } from '../../core/i18n/context';
import { textsFor } from '../../core/i18n/useText';
import { useNetworkState } from '../../core/network/useNetworkState';
import { replaceEqualDeep } from '../../core/query';
import type { LearningScope } from '../../learning/data/learningScope';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { DecompositionModal } from '../../learning/decomposition/DecompositionModal';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams } from '../../navigation/entries/useSocialNavigation';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { DialogueLessonState } from '../player/DialogueLessonState';
import { DialogueScreen } from '../player/DialogueScreen';
import { DIALOGUE_ACTIONS, type DialogueAction } from '../player/dialogueActions';
import type { DialogueLineItem, DialoguePlayerView } from '../player/dialogueRecords';
import { playerCopy } from '../player/playerCopy';
import { DialogueBookmarkAction, DialogueBookmarkSyncProvider } from './DialogueBookmarks';
import { lessonShape, lineItems } from './dialogueSources';
import { LessonTabs } from './LessonTabs';
import { lessonCopy } from './lessonCopy';
import { TeachingNotes } from './TeachingNotes';
import { useDialogueLesson } from './useDialogueLesson';

/**
 * The view asks for a set, but the bookmarks here are drawn through `renderFavorite`; one shared
 * empty set keeps its identity between renders.
 */
const NO_FAVORITES: ReadonlySet<string> = new Set();
/**
 * A press that waits or has failed is shown in the player's own terms.
 */
const START_STATES = { preparing: 'loading', failed: 'error' } as const;

/** Keeps what is equal the same, so that a renewal of addresses draws no line again. */
function useShared<Value>(value: Value): Value {
  const [held, setHeld] = useState(value);
  // Reuses the held parts wherever they are equal, down to single lines. This works on plain
  // arrays and objects, so the value should hold nothing else.
  const shared = useMemo(() => replaceEqualDeep(held, value), [held, value]);
  // Setting state while rendering makes React render again at once. In that pass the value equals
  // what is held, so the same reference comes back and the loop ends.
  if (shared !== held) setHeld(shared);
  return shared;
}

export function SituationalDialogueLessonScreen() {
  const { courseId, lessonId } = useRouteParams('SituationalDialogueLesson');
  const scope = useLearningScope();
  // A change of scope, course or lesson mounts the lesson afresh, so no mode, queue or open
  // decomposition carries over.
  const key = `${scope.key}:${courseId}:${lessonId}`;
  return <DialogueLesson key={key} scope={scope} courseId={courseId} lessonId={lessonId} />;
}

interface Props {
  readonly scope: LearningScope;
  readonly courseId: string;
  readonly lessonId: string;
}

function DialogueLesson({ scope, courseId, lessonId }: Props) {
  const { lang } = useI18n();
  const { pick } = textsFor(lang);
  const offline = useNetworkState().connectivity === 'offline';
  const requestSignIn = useSignInRequest();
  const lesson = useDialogueLesson(scope, courseId, lessonId);
  const { document, error, playback, audio } = lesson;
  const { mode, dialogueIndex, activeId, start, queue, target } = lesson.state;

  // A renewed document gives a new shape even if only addresses differ; the sharing below keeps
  // that from reaching the lines.
  const shape = useMemo(
    () => lessonShape(document, mode, dialogueIndex),
    [document, mode, dialogueIndex],
  );
  const { expressionView, noDialogue } = shape;
  // Both values are shared together: the ids without material are a dependency of
  // `renderFavorite`, so a new array would redraw the bookmarks.
  const { list, withoutMaterial } = useShared(
    useMemo(
      () => ({
        list: lineItems(shape, lang),
        withoutMaterial: shape.sources.filter(({ line }) => !line.material).map(({ id }) => id),
      }),
      [shape, lang],
    ),
  );

  const leave = useGoBack((navigation) =>
    navigation.dispatch(StackActions.popTo('SituationalDialogueCourse', { courseId })),
  );
  const goBack = useCallback(() => {
    // Stops the sound before navigating, so it does not play on during the transition.
    playback.resetPlayback();
    leave();
  }, [playback, leave]);

  const onAction = useCallback(
    ({ name, item }: DialogueAction) => {
      // Handled before the check for an item, since going back needs no line.
      if (name === DIALOGUE_ACTIONS.back) goBack();
      // The remaining actions need a line with an id; anything else is dropped.
      if (!item || !('id' in item)) return;
      if (name === DIALOGUE_ACTIONS.play) void playback.play(item.id);
      if (name === DIALOGUE_ACTIONS.decompose) playback.decompose(item.id);
    },
    [playback, goBack],
  );

  const { authenticated } = scope;
  // A line gets no bookmark button when nobody is signed in or when it has no material.
  const renderFavorite = useCallback(
    (line: DialogueLineItem) =>
      authenticated && !withoutMaterial.includes(line.id) ? (
        <DialogueBookmarkAction contentId={line.content_id} text={line.lao} language={lang} />
      ) : null,
    [authenticated, withoutMaterial, lang],
  );

  // Takes the revision from the moment of the press, not from the current document, so the
  // sentence stays the one that was chosen.
  const decomposed = useMemo(
    () =>
      target && {
        contentId: target.contentId,
        lesson: { courseId, lessonId, revisionId: target.revisionId },
      },
    [target, courseId, lessonId],
  );

  const group = { id: lessonId, name: document?.title || pick(playerCopy.title) };
  // Used only outside the expression view, which has a name of its own.
  const category = noDialogue ? lessonCopy.sceneExpressions : lessonCopy.conversation;
  // A line counts as playing only while sound is coming out; when it pauses or buffers,
  // `activeAudioId` still points at it. A press that waits or has failed outranks the player's own
  // state. Playing all is not offered in the expression view.
  const view: DialoguePlayerView = {
    categoryName: pick(expressionView ? lessonCopy.expressions : category),
    currentGroup: group,
    groupList: [group],
    activePageId: lessonId,
    itemsLoading: !document && !error,
    list,
    playingId: audio.state === 'playing' && !audio.isBuffering ? activeId : undefined,
    activeAudioId: activeId,
    audioState: start ? START_STATES[start] : audio.state,
    audioBuffering: audio.isBuffering,
    starting: start === 'preparing',
    favSet: NO_FAVORITES,
    onPlayAll: expressionView ? undefined : playback.playAll,
    onSkipQueue: playback.skipQueue,
    queueIndex: queue?.index,
    queueWaitingReason: queue?.waiting,
    audioCurrentTimeSeconds: audio.currentTimeSeconds,
    audioDurationSeconds: audio.durationSeconds,
  };

  // An error comes first: an unauthorized one asks for sign-in, others show the error state. Being
  // offline matters only while there is neither a document nor an error; otherwise this is false
  // and nothing is laid over the content.
  const contentState = error ? (
    <DialogueLessonState
      kind={toldKind(toAppError(error)) === 'unauthorized' ? 'login-required' : 'error'}
      language={lang}
      onBack={goBack}
      onLogin={requestSignIn}
    />
  ) : (
    !document && offline && <ReadFeedback pending />
  );

  // The keys decide what starts over: a new revision remounts the player screen, another scope or
  // lesson remounts the bookmarks, and another sentence remounts the decomposition.
  return (
    <View testID="situational-dialogue-lesson-screen" style={styles.screen}>
      <DialogueBookmarkSyncProvider key={`${scope.key}:${lessonId}`}>
        <DialogueScreen
          key={lesson.revisionId}
          view={view}
          onAction={onAction}
          language={lang}
          expressionMode={expressionView || noDialogue}
          contentKey={`${expressionView}:${dialogueIndex}`}
          headerContent={
            document ? (
              <LessonTabs
                shape={shape}
                dialogueIndex={dialogueIndex}
                onMode={playback.chooseMode}
                onDialogue={playback.chooseDialogue}
              />
            ) : (
              <View style={styles.notice}>
                <RestoreNotice />
              </View>
            )
          }
          teachingNotes={document && expressionView && <TeachingNotes document={document} />}
          contentState={contentState}
          renderFavorite={renderFavorite}
        />
      </DialogueBookmarkSyncProvider>
      {decomposed && (
        <DecompositionModal
          key={`${decomposed.contentId}:${decomposed.lesson.revisionId}`}
          target={decomposed}
          onClose={playback.closeDecomposition}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, notice: { paddingHorizontal: 16 } });
