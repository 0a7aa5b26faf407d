// An exercise runs as an attempt on the server. Every call about it names it by its token.
import { pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import type {
  LessonContext,
  PracticeAnswerResult,
  PracticeAttempt,
  PracticeExercise,
  PracticeResult,
} from './practiceRecords';

const ATTEMPT = '/api/v1/learning/exercise-attempt';

const attemptsOf = (exerciseId: string) =>
  `/api/v1/learning/exercises/${pathSegment(exerciseId)}/attempts`;

const withToken = (token: string) => ({ headers: { 'X-Learning-Attempt-Token': token } });

export const practiceApi = {
  async start(exerciseId: string, lessonContext?: LessonContext): Promise<PracticeAttempt> {
    const body = lessonContext ? { lessonContext } : {};
    return (await httpClient.post<PracticeAttempt>(attemptsOf(exerciseId), body)).data;
  },

  async view(token: string): Promise<PracticeExercise> {
    return (await httpClient.get<PracticeExercise>(`${ATTEMPT}/definition`, withToken(token))).data;
  },

  async result(token: string): Promise<PracticeResult> {
    return (await httpClient.get<PracticeResult>(`${ATTEMPT}/result`, withToken(token))).data;
  },

  async answer(
    token: string,
    questionId: string,
    type: string,
    selectedOptionPosition: number,
  ): Promise<PracticeAnswerResult> {
    const path = `${ATTEMPT}/questions/${pathSegment(questionId)}/answers`;
    const body = { type, selectedOptionPosition };
    return (await httpClient.post<PracticeAnswerResult>(path, body, withToken(token))).data;
  },

  async complete(token: string): Promise<PracticeResult> {
    const path = `${ATTEMPT}/complete`;
    return (await httpClient.post<PracticeResult>(path, {}, withToken(token))).data;
  },

  async abandon(token: string): Promise<void> {
    await httpClient.post(`${ATTEMPT}/abandon`, {}, withToken(token));
  },

  /** Abandons the open attempt of an exercise whose token the app no longer has. */
  async recover(exerciseId: string): Promise<void> {
    await httpClient.post(`${attemptsOf(exerciseId)}/abandon-active`, {});
  },
};
