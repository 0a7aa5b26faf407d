// Today's deck: show the first card, post its rating exactly once, read the deck again. A rating whose
// fate is unknown keeps its key, and nothing else happens until it is settled.
import { createLatest, type Latest } from '../../core/async/latest';
import { isAppError } from '../../core/errors/appError';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { createStore } from '../../core/state/store';
import { type LearningScope, scoped } from '../data/learningScope';
import type {
  StudyApi,
  StudyOutcome,
  StudyResultInput,
  TodayStudyDeck,
  TodayStudyItem,
} from './studyApi';

export interface StudyState {
  readonly data: TodayStudyDeck | null;
  /** A read runs, or none has finished yet. */
  readonly loading: boolean;
  readonly revealed: boolean;
  readonly saving: boolean;
  readonly error: 'load' | 'save' | 'conflict' | null;
  /** Why the deck is missing or old, until a read succeeds. */
  readonly readError: unknown;
}

/** A card is another one as soon as its study record has changed. */
export const cardKey = (item: TodayStudyItem | undefined) =>
  item && `${item.contentId}:${item.expectedUpdatedAt}`;

/** The item has changed on the server, so the same rating can never be accepted. */
function isConflict(failure: unknown): boolean {
  const code = (isAppError(failure) && failure.code) || '';
  return code === 'CONFLICT' || code.startsWith('LEARNING_');
}

export class StudyController {
  private readonly store = createStore<StudyState>({
    data: null,
    loading: true,
    revealed: false,
    saving: false,
    error: null,
    readError: null,
  });
  readonly getSnapshot = this.store.getSnapshot;
  readonly subscribe = this.store.subscribe;

  private readonly operations: Latest;
  private live = false;
  private pending: { readonly input: StudyResultInput; readonly key: string } | null = null;

  constructor(
    private readonly scope: LearningScope,
    private readonly language: LanguageCode,
    private readonly api: StudyApi,
    private readonly makeKey: () => string,
  ) {
    this.operations = createLatest(() => this.live && scope.current());
  }

  get state(): StudyState {
    return this.getSnapshot();
  }

  activate(): void {
    this.live = true;
  }

  dispose(): void {
    this.live = false;
    this.operations.cancel();
  }

  readonly reveal = (): void => {
    if (this.card()) this.store.update({ revealed: true });
  };

  readonly load = async (): Promise<void> => {
    if (!this.live || !this.scope.canSend() || this.pending) return;
    const { isCurrent } = this.operations.begin();
    // What went wrong shows until there is another card: the old one may have been rated.
    this.store.update({ loading: true });
    try {
      const data = await this.api.today(this.language);
      if (!isCurrent()) return;
      const before = this.state;
      const revealed = before.revealed && cardKey(data.items[0]) === cardKey(before.data?.items[0]);
      this.store.update({ data, revealed, loading: false, error: null, readError: null });
    } catch (readError) {
      if (isCurrent()) this.store.update({ loading: false, error: 'load', readError });
    }
  };

  readonly rate = async (outcome: StudyOutcome): Promise<void> => {
    const card = this.card();
    if (!card || !this.state.revealed || this.pending || !this.scope.current()) return;
    const { contentId, expectedUpdatedAt } = card;
    this.pending = { input: { contentId, outcome, expectedUpdatedAt }, key: this.makeKey() };
    await this.retry();
  };

  readonly retry = async (): Promise<void> => {
    const { pending } = this;
    if (!pending) return this.load();
    if (this.state.saving || !this.live || !this.scope.current()) return;
    const { isCurrent } = this.operations.begin();
    this.store.update({ saving: true, error: null });
    try {
      await scoped(this.scope, () => this.api.submit(pending.input, pending.key));
    } catch (failure) {
      if (!isCurrent()) return;
      const conflict = isConflict(failure);
      if (conflict) this.pending = null;
      this.store.update({ saving: false, error: conflict ? 'conflict' : 'save' });
      return;
    }
    if (!isCurrent()) return;
    this.pending = null;
    // Loading from now on, even if the read has to wait: the card has been rated.
    this.store.update({ saving: false, loading: true });
    await this.load();
  };

  /** The card that can be worked on now. */
  private card(): TodayStudyItem | undefined {
    const { data, loading, error } = this.state;
    return loading || error ? undefined : data?.items[0];
  }
}
