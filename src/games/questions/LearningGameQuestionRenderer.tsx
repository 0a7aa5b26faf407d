import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import type { GameAnswer, GameQuestion } from '../api/questionRecords';
import { ArgonReveal } from '../kit/ArgonReveal';
import { AText } from '../kit/AText';
import { gameRendererCopy } from '../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../kit/look';
import { GameBadge } from '../kit/surfaces';
import { AssessmentPairs } from './choosing/AssessmentPairs';
import { ChoiceQuestion } from './choosing/ChoiceQuestion';
import { PairQuestion } from './choosing/PairQuestion';
import { QuestionMaterial } from './material/QuestionMaterial';
import { Alert, Hint } from './notes';
import { type ActionSlot, ActionSlotContext } from './QuestionAction';
import {
  hasSpellingLayout,
  isMaterialMissing,
  isPairQuestion,
  isWholeQuestion,
  questionTitle,
} from './questionRules';
import type { QuestionViewProps } from './questionViews';
import { HandwritingQuestion } from './writing/HandwritingQuestion';
import { TextQuestion } from './writing/TextQuestion';
import { TokenQuestion } from './writing/TokenQuestion';

type Optional = 'fullExperience' | 'showPhonetics' | 'disabled' | 'audioDisabled';

type ContentProps = Omit<QuestionViewProps, Optional> & Partial<Pick<QuestionViewProps, Optional>>;

/** Shows a question and turns the learner's input into one answer. It never grades. */
export function LearningGameQuestionRenderer({
  onActionChange,
  ...props
}: ContentProps & { readonly onActionChange?: ActionSlot }) {
  return (
    <ActionSlotContext value={onActionChange}>
      <QuestionContent key={props.question.id} {...props} />
    </ActionSlotContext>
  );
}

function viewOf(question: GameQuestion) {
  if (isPairQuestion(question)) return isWholeQuestion(question) ? AssessmentPairs : PairQuestion;
  if (question.kind === 'R03') return TokenQuestion;
  if (question.kind === 'W01' || question.kind === 'W02') return TextQuestion;
  return question.kind === 'W03' ? HandwritingQuestion : ChoiceQuestion;
}

function QuestionContent(props: ContentProps) {
  const {
    question,
    locale,
    fullExperience = false,
    showPhonetics = true,
    disabled = false,
  } = props;
  const { primary } = useCoursePalette();
  const [busy, setBusy] = useState(false);
  const inFlight = useRef(false);
  // The footer's button was made some drawings ago, and must still answer for the present one.
  const latest = useLatest(props);

  async function submit(answer: GameAnswer) {
    if (latest.current.disabled || inFlight.current) return;
    inFlight.current = true;
    setBusy(true);
    try {
      await latest.current.onAnswer(answer);
    } finally {
      inFlight.current = false;
      setBusy(false);
    }
  }

  const missing = isMaterialMissing(question, fullExperience);
  const view: QuestionViewProps = {
    ...props,
    fullExperience,
    showPhonetics,
    onAnswer: submit,
    disabled: disabled || busy || missing,
    audioDisabled: (props.audioDisabled ?? disabled) || busy,
  };
  const KindView = viewOf(question);
  const readings = Object.values(question.pronunciations ?? {})
    .filter(Boolean)
    .join(' · ');
  return (
    <ArgonReveal
      testID={`game-question-${question.kind}`}
      popIn={fullExperience}
      style={{ gap: fullExperience ? 16 : 24 }}
    >
      {!(question.kind === 'W01' && hasSpellingLayout(view)) && (
        <View style={layout.between}>
          <AText
            accessibilityRole="header"
            isLao={locale === 'lo'}
            size={fullExperience ? 16 : 20}
            style={layout.fill}
          >
            {questionTitle(view)}
          </AText>
          {fullExperience && KindView === PairQuestion && (
            <GameBadge>
              <AText
                color={primary}
              >{`${question.matchedPairs?.length ?? 0}/${question.left?.length ?? 0}`}</AText>
            </GameBadge>
          )}
        </View>
      )}
      <QuestionMaterial {...view} disabled={disabled || busy} />
      {!fullExperience && showPhonetics && readings !== '' && <Hint center>{readings}</Hint>}
      {missing && <Alert>{gameRendererCopy[locale].materialMissing}</Alert>}
      <KindView {...view} />
    </ArgonReveal>
  );
}
