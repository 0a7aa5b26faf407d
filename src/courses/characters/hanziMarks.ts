import { createLatest } from '../../core/async/latest';
import type { TextPair } from '../../core/i18n/useText';
import { createStore } from '../../core/state/store';
import { type LearningScope, scoped } from '../../learning/data/learningScope';
import {
  type HanziAssessmentRecord,
  type HanziMark,
  hanziAssessmentApi,
  type MarkedLesson,
} from './hanziAssessmentApi';
import { hanziCopy, markedAs } from './hanziCopy';

export interface HanziMarksState {
  readonly records: Readonly<Record<string, HanziAssessmentRecord>>;
  readonly loading: boolean;
  readonly saving: boolean;
  readonly pending: { readonly contentId: string; readonly assessment: HanziMark } | null;
  readonly error: boolean;
  /** The failure came from a read. */
  readonly readError: unknown;
  /** The failure came from a write. */
  readonly operationFailed?: true;
  readonly enabled: boolean;
}

export interface HanziAssessmentHandle extends HanziMarksState {
  readonly reload: () => Promise<void>;
  /** Never fails: a failure shows in `error`, and stays until the marks are read again. */
  readonly save: (contentId: string, assessment: HanziMark) => Promise<void>;
}

/** The marks of one lesson revision; there is none without a course or an account. */
export function createHanziMarks(scope: LearningScope, lesson: MarkedLesson | null) {
  const enabled = lesson !== null;
  const unread = {
    records: {},
    loading: enabled,
    saving: false,
    pending: null,
    error: false,
    readError: null,
    enabled,
  };
  const store = createStore<HanziMarksState>(unread);
  const reads = createLatest(scope.current);

  async function reload(): Promise<void> {
    const { isCurrent } = reads.begin();
    // The failure stands until a read succeeds: by it the pauses between the tries grow.
    store.set({ ...unread, readError: store.getSnapshot().readError });
    if (!lesson) return;
    try {
      const items = await scoped(scope, () => hanziAssessmentApi.read(lesson));
      const records = Object.fromEntries(items.map((record) => [record.contentId, record]));
      if (isCurrent()) store.update({ records, loading: false, readError: null });
    } catch (readError) {
      if (isCurrent()) store.update({ error: true, readError, loading: false });
    }
  }

  async function save(contentId: string, assessment: HanziMark): Promise<void> {
    const { records, loading, error, saving } = store.getSnapshot();
    const record = records[contentId];
    if (!lesson || loading || error || saving || !record || record.assessment === assessment)
      return;
    const { isCurrent } = reads.current();
    const settled = { saving: false, pending: null };
    store.update({ saving: true, pending: { contentId, assessment } });
    try {
      const body = { ...lesson, contentId, assessment, expectedVersion: record.version };
      const written = await scoped(scope, () => hanziAssessmentApi.save(body));
      if (isCurrent()) store.update({ ...settled, records: { ...records, [contentId]: written } });
    } catch {
      if (isCurrent()) store.update({ ...settled, error: true, operationFailed: true });
    }
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    activate: () => void reload(),
    dispose: reads.cancel,
    reload,
    save,
  };
}

export function markStatus(marks: HanziMarksState, contentId: string): TextPair {
  if (marks.loading) return hanziCopy.readingMarks;
  if (marks.error) return marks.operationFailed ? hanziCopy.writeFailed : hanziCopy.readFailed;
  if (marks.saving)
    return marks.pending?.contentId === contentId ? hanziCopy.savingThis : hanziCopy.savingOther;
  if (!marks.enabled) return hanziCopy.signIn;
  const mark = marks.records[contentId]?.assessment;
  if (!mark) return hanziCopy.choose;
  return markedAs(mark === 'mastered' ? hanziCopy.mastered : hanziCopy.unfamiliar);
}
