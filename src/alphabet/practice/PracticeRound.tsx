/*
 * Runs an opened practice round on screen: it builds the controller, shows the question or the
 * results, and moves on by itself after a right answer. The controller is handed the letter
 * player, the sound effects, and the functions that save a session and prepare new questions. The
 * views below read its state and call back into it. This component adds what depends on the
 * screen: the timer for the next step, the scope sheet and the way out.
 */
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import Volume2 from 'lucide-react-native/icons/volume-2';
import VolumeX from 'lucide-react-native/icons/volume-x';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useReadVisibility } from '../../core/query';
import { useController } from '../../core/state/useController';
import { layout, useCoursePalette } from '../../games/kit/look';
import { useGameSoundEnabled } from '../../games/sounds/GameSoundProvider';
import { gameSoundEffects } from '../../games/sounds/gameSounds';
import { AppPressable, AppSafeAreaView, AppTopAppBar } from '../../ui';
import { SingleChoiceSheet } from '../../ui/overlays/SingleChoiceSheet';
import { useTapShield } from '../../ui/tapShield/useTapShield';
import { useLetterPlayer } from '../letters/useLetterPlayer';
import { prepareAlphabetPractice } from '../round/prepareAlphabetPractice';
import { PRACTICE_SCOPES } from '../round/questions';
import { currentQuestion } from '../round/session';
import { savePracticeSession } from '../round/sessionStorage';
import type { OpenedRound } from './openRound';
import { practiceCopy } from './practiceCopy';
import { QuestionView } from './QuestionView';
import { ResultsView } from './ResultsView';
import { createRoundController } from './roundController';
import { Remark } from './roundParts';

const STEP_ON_MS = 1400;

function SoundToggle() {
  const { pick } = useText();
  const { pathLabel } = useCoursePalette();
  // The switch keeps no state of its own: a press writes to the shared gameSoundEffects, and what
  // is shown comes from this hook.
  const on = useGameSoundEnabled();
  const Icon = on ? Volume2 : VolumeX;
  return (
    <AppPressable
      role="switch"
      aria-checked={on}
      accessibilityLabel={pick(on ? practiceCopy.soundOff : practiceCopy.soundOn)}
      interactionSound={false}
      testID="alphabet-practice-sound"
      onPress={() => gameSoundEffects.setEnabled(!on)}
      style={[layout.centred, styles.control]}
    >
      <Icon size={22} color={pathLabel} />
    </AppPressable>
  );
}

interface Props extends OpenedRound {
  readonly account: string;
  readonly onBack: () => void;
}

export function PracticeRound({ account, initial, restored, onBack }: Props) {
  const { pick } = useText();
  const { pathLabel } = useCoursePalette();
  const [choosing, setChoosing] = useState(false);
  const [sound, letters] = useLetterPlayer();
  // The factory closes over the account and the letter player, hence both are dependencies: a
  // controller kept from an earlier account would go on saving under that one.
  const [state, round] = useController(
    () =>
      createRoundController(
        { initial, restored },
        {
          letters,
          sounds: gameSoundEffects,
          save: (session) => savePracticeSession(account, session),
          prepare: (scope, ids) => prepareAlphabetPractice(Math.random, scope, ids),
        },
      ),
    [account, letters],
  );
  const { session } = state;
  useTapShield(session);

  const visible = useReadVisibility();
  // Covers the letter from its request to the end of its playback. If one of these phases were
  // left out, it would count as silence and the step to the next question could begin while the
  // letter is still to be heard.
  const sounding =
    sound.request === 'loading' ||
    sound.buffering ||
    ['loading', 'playing'].includes(sound.playback);
  // Before an answer, picked is null and equals no id, and after a wrong pick the learner goes on
  // with the button in the feedback. A hidden screen, an open scope sheet or a sounding letter
  // holds the step back as well.
  const stepsOn =
    session.picked === currentQuestion(session).answer.id && visible && !choosing && !sounding;
  // The wait begins when all conditions hold, not at the pick, and starts over in full after an
  // interruption: a sheet opened after 1000 ms and then closed is followed by another 1400 ms, not
  // by the remaining 400.
  useEffect(() => {
    if (!stepsOn) return undefined;
    const timer = setTimeout(() => round.goToNext(true), STEP_ON_MS);
    return () => clearTimeout(timer);
  }, [stepsOn, round]);

  // Used by the app bar and by the results alike, so that either way out stops the letter before
  // the navigation begins.
  function leave(): void {
    letters.stop();
    onBack();
  }

  return (
    <>
      <AppTopAppBar
        title={pick(session.finished ? practiceCopy.results : practiceCopy.title)}
        onBack={leave}
        action={
          <View style={styles.controls}>
            <SoundToggle />
            <AppPressable
              role="button"
              accessibilityLabel={pick(practiceCopy.chooseScope)}
              testID="alphabet-practice-scope"
              onPress={() => setChoosing(true)}
              style={[layout.centred, styles.control]}
            >
              <SlidersHorizontal size={22} color={pathLabel} />
            </AppPressable>
          </View>
        }
      />
      <AppSafeAreaView edges={['bottom']} style={layout.fill}>
        {session.finished ? (
          <ResultsView state={state} sound={sound} round={round} onLeave={leave} />
        ) : (
          <QuestionView state={state} sound={sound} round={round} />
        )}
      </AppSafeAreaView>
      <SingleChoiceSheet
        visible={choosing}
        title={pick(practiceCopy.scopeTitle)}
        value={session.nextScope}
        options={PRACTICE_SCOPES.map((value) => ({ value, label: pick(practiceCopy[value]) }))}
        feedback={
          <View style={styles.note}>
            <Remark text={practiceCopy.scopeNote} />
          </View>
        }
        testID="alphabet-practice-scope-sheet"
        optionTestID={(scope) => `alphabet-practice-scope-${scope}`}
        select={(scope) => {
          // The sheet's value is session.nextScope, so the choice goes to the controller and is
          // not kept here. Closing the sheet also lets a step that it held back begin its wait.
          round.chooseScope(scope);
          setChoosing(false);
        }}
        close={() => setChoosing(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  controls: { flexDirection: 'row' },
  control: { width: 48, height: 48, borderRadius: 24 },
  note: { paddingHorizontal: 16, paddingTop: 8 },
});
