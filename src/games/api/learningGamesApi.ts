/*
 * Talks to the learning games service: the library and preferences by plain calls, courses,
 * lessons and attempts within a fixed protocol version. For the latter, the version goes out in
 * the query or body, and `inProtocol` demands the same one back together with a readable shape.
 * Writes take a `requestId` from the caller, who can repeat it on a retry. Restarts and commands
 * also take the version that the caller expects the attempt to have.
 */
import { answerOf, pathSegment } from '../../core/http/checked';
import { isRecord } from '../../core/http/envelope';
import { httpClient } from '../../core/http/httpClient';
import { type GameAttempt, type GameCommand, isAttempt } from './attemptRecords';
import { courseList, type GameLesson, type GameStudyPreferences, isLesson } from './courseRecords';
import { library } from './knowledgeRecords';

const GAMES_PATH = '/api/v1/learning/games';
export const PROTOCOL_VERSION = 2;

export type GameLibraryQuery = Partial<
  Record<'courseId' | 'lessonId' | 'unitId', string | undefined>
>;

const protocol = { protocolVersion: PROTOCOL_VERSION };
const lessonPath = (id: string) => `${GAMES_PATH}/lessons/${pathSegment(id)}`;
const attemptPath = (id: string) => `${GAMES_PATH}/attempts/${pathSegment(id)}`;

/** The refusal is no `AppError` on purpose: a write that met it stays pending. */
async function inProtocol<Data>(
  request: Promise<{ data: Data }>,
  isReadable: (data: unknown) => boolean,
): Promise<Data> {
  const { data } = await request;
  // The version is compared before the shape, so an answer of another protocol is refused without
  // being examined further. An unreadable shape ends in the same error.
  if (!isRecord(data) || data.protocolVersion !== PROTOCOL_VERSION || !isReadable(data)) {
    throw new Error('学习服务暂不支持当前课程流程');
  }
  return data;
}

export const learningGamesApi = {
  async library(query: GameLibraryQuery = {}) {
    const path = `${GAMES_PATH}/library`;
    return answerOf(library, await httpClient.get(path, { query })).items;
  },

  async preferences() {
    return (await httpClient.get<GameStudyPreferences>(`${GAMES_PATH}/preferences`)).data;
  },

  async savePreferences(requestId: string, preferences: GameStudyPreferences) {
    const { onboarded, spelling, handwriting, listeningMix } = preferences;
    const body = { requestId, onboarded, spelling, handwriting, listeningMix };
    return (await httpClient.post<GameStudyPreferences>(`${GAMES_PATH}/preferences`, body)).data;
  },

  async courses(stage?: number) {
    const query = { ...protocol, stage };
    // Checked in two steps: `isRecord` lets any object of the right version through, then
    // `answerOf` applies the list's own shape. It expects a response, hence the data is wrapped as
    // `{ data }` again.
    const data = await inProtocol(httpClient.get(`${GAMES_PATH}/courses`, { query }), isRecord);
    return answerOf(courseList, { data }).items;
  },

  async lesson(courseId: string, lessonId: string) {
    const query = { courseId, ...protocol };
    return inProtocol(httpClient.get<GameLesson>(lessonPath(lessonId), { query }), isLesson);
  },

  async start(requestId: string, courseId: string, lessonId: string, mode: string, kind?: string) {
    // Spreading an undefined or empty `kind` adds nothing, so `questionKind` is then missing from
    // the body, not sent as an empty value.
    const body = { ...protocol, requestId, courseId, mode, ...(kind && { questionKind: kind }) };
    return inProtocol(
      httpClient.post<GameAttempt>(`${lessonPath(lessonId)}/start`, body),
      isAttempt,
    );
  },

  async attempt(attemptId: string) {
    return inProtocol(
      httpClient.get<GameAttempt>(attemptPath(attemptId), { query: protocol }),
      isAttempt,
    );
  },

  async restart(attemptId: string, requestId: string, expectedVersion: number) {
    const body = { ...protocol, requestId, expectedVersion };
    return inProtocol(
      httpClient.post<GameAttempt>(`${attemptPath(attemptId)}/restart`, body),
      isAttempt,
    );
  },

  // The answer is a whole attempt again and passes the same check as one that was read, so the
  // caller needs no second request to see the effect.
  async command(id: string, requestId: string, expectedVersion: number, command: GameCommand) {
    const body = { ...protocol, requestId, expectedVersion, command };
    return inProtocol(httpClient.post<GameAttempt>(`${attemptPath(id)}/commands`, body), isAttempt);
  },
};
