// An exercise runs as an attempt on the server. Every call about it names it by its token.
import { pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import {
  type AnswerFeedback,
  type ExerciseDefinition,
  type ExerciseResult,
  isAttempt,
  isExercise,
  isFeedback,
  isResult,
  type LessonContext,
  type PracticeAttempt,
} from './practiceRecords';

const ATTEMPT = '/api/v1/learning/exercise-attempt';

const attemptsOf = (exerciseId: string) =>
  `/api/v1/learning/exercises/${pathSegment(exerciseId)}/attempts`;

const withToken = (token: string, validate?: HttpCallOptions['validate']) => ({
  headers: { 'X-Learning-Attempt-Token': token },
  validate,
});

export const practiceApi = {
  /** An exercise has few attempts: the key keeps a start that is repeated from taking a second one. */
  async start(
    exerciseId: string,
    lessonContext: LessonContext | undefined,
    key: string,
  ): Promise<PracticeAttempt> {
    const body = lessonContext ? { lessonContext } : {};
    const options = { headers: { 'Idempotency-Key': key }, validate: isAttempt };
    return (await httpClient.post<PracticeAttempt>(attemptsOf(exerciseId), body, options)).data;
  },

  async view(token: string): Promise<ExerciseDefinition> {
    const path = `${ATTEMPT}/definition`;
    return (await httpClient.get<ExerciseDefinition>(path, withToken(token, isExercise))).data;
  },

  async result(token: string): Promise<ExerciseResult> {
    const path = `${ATTEMPT}/result`;
    return (await httpClient.get<ExerciseResult>(path, withToken(token, isResult))).data;
  },

  async answer(
    token: string,
    questionId: string,
    type: string,
    selectedOptionPosition: number,
  ): Promise<AnswerFeedback> {
    const path = `${ATTEMPT}/questions/${pathSegment(questionId)}/answers`;
    const body = { type, selectedOptionPosition };
    const options = withToken(token, isFeedback);
    return (await httpClient.post<AnswerFeedback>(path, body, options)).data;
  },

  async complete(token: string): Promise<ExerciseResult> {
    const path = `${ATTEMPT}/complete`;
    return (await httpClient.post<ExerciseResult>(path, {}, withToken(token, isResult))).data;
  },

  async abandon(token: string): Promise<void> {
    await httpClient.post(`${ATTEMPT}/abandon`, {}, withToken(token));
  },

  /** Abandons the open attempt of an exercise whose token the app no longer has. */
  async recover(exerciseId: string): Promise<void> {
    await httpClient.post(`${attemptsOf(exerciseId)}/abandon-active`, {});
  },
};
