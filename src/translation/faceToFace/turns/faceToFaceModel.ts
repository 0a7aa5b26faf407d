import { type LanguageCode, oppositeLanguage } from '../../../core/i18n/languageProfile';
import { isTextFinal } from '../../jobs/jobRules';
import type { RulesVersion, TranslationJob } from '../../jobs/translationTypes';

export { jobIsActive as faceToFaceJobActive } from '../../jobs/jobRules';

/** "unknown": nobody can tell whether the server has the submission, or what became of its job. */
type FaceToFaceStage = 'confirm' | 'submitting' | 'translating' | 'ready' | 'failed' | 'unknown';

/** One submission, fixed when it is made. */
interface FaceToFaceIntent {
  readonly key: string;
  readonly text: string;
  readonly target: LanguageCode;
  readonly rulesVersion: RulesVersion;
}

export interface FaceToFaceTurn {
  readonly id: string;
  readonly sourceLanguage: LanguageCode;
  /** As written, untrimmed. */
  readonly draft: string;
  readonly stage: FaceToFaceStage;
  readonly intent: FaceToFaceIntent | null;
  readonly job: TranslationJob | null;
  /** The order number of the last job response that was accepted. */
  readonly jobResponseOrder: number;
}

export interface FaceToFaceSession {
  /** Raised by every reset; what was started in another one is ignored. */
  readonly generation: number;
  /** Stays here when it is ready, until the next one begins. */
  readonly current: FaceToFaceTurn | null;
  /** The finished turns, oldest first. */
  readonly turns: readonly FaceToFaceTurn[];
  readonly reviewingId: string | null;
}

type TurnAction = { readonly turnId: string; readonly generation: number } & (
  | { readonly type: 'draft'; readonly text: string }
  | { readonly type: 'discard' }
  | { readonly type: 'submit'; readonly key: string; readonly rulesVersion: RulesVersion }
  | { readonly type: 'unknown' | 'rejected'; readonly intentKey: string }
);

interface JobAction {
  readonly type: 'job';
  readonly turnId: string;
  readonly generation: number;
  readonly intentKey: string;
  readonly responseOrder: number;
  readonly job: TranslationJob;
}

export type FaceToFaceAction =
  | { readonly type: 'reset' }
  | { readonly type: 'review'; readonly turnId: string | null }
  | { readonly type: 'begin'; readonly id: string; readonly language: LanguageCode }
  | TurnAction
  | JobAction;

export const emptyFaceToFaceSession = (): FaceToFaceSession => ({
  generation: 0,
  current: null,
  turns: [],
  reviewingId: null,
});

export const canStartFaceToFaceTurn = ({ current }: FaceToFaceSession): boolean =>
  current === null || current.stage === 'ready';

export const isUnsubmitted = (turn: FaceToFaceTurn | null): boolean =>
  turn?.stage === 'confirm' || turn?.stage === 'failed';

export const hasUnsubmittedFaceToFaceInput = ({ current }: FaceToFaceSession): boolean =>
  isUnsubmitted(current);

export const isUnderWay = ({ stage }: FaceToFaceTurn): boolean =>
  stage === 'submitting' || stage === 'translating' || stage === 'unknown';

export const findTurn = ({ current, turns }: FaceToFaceSession, id: string | null) =>
  current?.id === id ? current : turns.find((turn) => turn.id === id);

const UNSENT = { stage: 'confirm', intent: null, job: null } as const;

/** An action that does not apply gives the very same session back. */
export function faceToFaceSessionReducer(
  session: FaceToFaceSession,
  action: FaceToFaceAction,
): FaceToFaceSession {
  const isFinished = (id: string) => session.turns.some((turn) => turn.id === id);
  switch (action.type) {
    case 'reset':
      return { ...emptyFaceToFaceSession(), generation: session.generation + 1 };
    case 'review':
      if (action.turnId !== null && !isFinished(action.turnId)) return session;
      return { ...session, reviewingId: action.turnId };
    case 'begin': {
      if (!canStartFaceToFaceTurn(session) || isFinished(action.id)) return session;
      const { id, language: sourceLanguage } = action;
      const current = { ...UNSENT, id, sourceLanguage, draft: '', jobResponseOrder: 0 };
      return { ...session, current, reviewingId: null };
    }
  }
  if (action.generation !== session.generation) return session;
  if (action.type === 'job') return withJob(session, action);
  if (session.current?.id !== action.turnId) return session;
  const current = changeTurn(session.current, action);
  if (current === session.current) return session;
  return { ...session, current, reviewingId: current && session.reviewingId };
}

function changeTurn(turn: FaceToFaceTurn, action: TurnAction): FaceToFaceTurn | null {
  switch (action.type) {
    case 'draft':
      return isUnsubmitted(turn) ? { ...turn, ...UNSENT, draft: action.text } : turn;
    case 'discard':
      return isUnsubmitted(turn) ? null : turn;
    case 'submit': {
      const { key, rulesVersion } = action;
      const text = turn.draft.trim();
      if (!isUnsubmitted(turn) || !text || !key || !rulesVersion || key === turn.intent?.key) {
        return turn;
      }
      const intent = { key, text, target: oppositeLanguage(turn.sourceLanguage), rulesVersion };
      return { ...turn, stage: 'submitting', intent, job: null, jobResponseOrder: 0 };
    }
    case 'unknown':
      if (action.intentKey !== turn.intent?.key || !isUnderWay(turn)) return turn;
      return { ...turn, stage: 'unknown' };
    case 'rejected':
      if (action.intentKey !== turn.intent?.key) return turn;
      return turn.stage === 'submitting' || turn.stage === 'unknown'
        ? { ...turn, ...UNSENT }
        : turn;
  }
}

function accepts(turn: FaceToFaceTurn, { intentKey, responseOrder, job }: JobAction): boolean {
  const held = turn.job;
  if (intentKey !== turn.intent?.key || responseOrder <= turn.jobResponseOrder) return false;
  if (job.surface && job.surface !== 'face_to_face') return false;
  if (!held) return true;
  // A final text never changes; later answers that agree with it bring the speech.
  return held.jobId === job.jobId && (!isTextFinal(held) || held.textStatus === job.textStatus);
}

function stageOf({ textStatus, translation }: TranslationJob): FaceToFaceStage {
  if (textStatus === 'failed') return 'failed';
  return textStatus === 'succeeded' && translation ? 'ready' : 'translating';
}

function withJob(session: FaceToFaceSession, action: JobAction): FaceToFaceSession {
  const before = findTurn(session, action.turnId);
  if (!before || !accepts(before, action)) return session;
  const { job, responseOrder: jobResponseOrder } = action;
  const turn = { ...before, job, jobResponseOrder, stage: stageOf(job) };
  const turns = session.turns.map((other) => (other.id === turn.id ? turn : other));
  if (turn.stage === 'ready' && !turns.includes(turn)) turns.push(turn);
  return { ...session, turns, current: session.current?.id === turn.id ? turn : session.current };
}
