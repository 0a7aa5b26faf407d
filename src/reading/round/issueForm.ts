import { createStore } from '../../core/state/store';
import type { IssueCategory, Protocol } from '../api/reviewRecords';
import type { ReviewModel } from '../outbox/reviewModel';

export interface IssueTarget {
  readonly roundId: string;
  readonly itemId: string;
  readonly protocol: Protocol;
}

interface Draft {
  readonly category: IssueCategory;
  readonly description: string;
}

interface IssueFormState extends Draft {
  readonly sending: boolean;
  readonly status: 'issueSuccess' | 'issuePending' | 'issueFailed' | null;
}

const EMPTY = { category: 'audio_mismatch', description: '', status: null } as const;

function createIssueForm(model: ReviewModel) {
  const store = createStore<IssueFormState>({ ...EMPTY, sending: false });
  let lastTarget = '';
  let confirmedKey = model.getSnapshot().issueConfirmedKey;

  model.subscribe(() => {
    const before = confirmedKey;
    confirmedKey = model.getSnapshot().issueConfirmedKey;
    if (confirmedKey !== before) store.update({ status: 'issueSuccess' });
  });

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    edit: (change: Partial<Draft>) => store.update(change),

    openOn({ roundId, itemId, protocol }: IssueTarget): void {
      if (model.getSnapshot().issuePending) return;
      const target = `${roundId}:${itemId}:${protocol}`;
      const isDone = store.getSnapshot().status === 'issueSuccess';
      if (target !== lastTarget || isDone) store.update(EMPTY);
      lastTarget = target;
    },

    async submit({ roundId, itemId, protocol }: IssueTarget): Promise<void> {
      const { category, description, sending } = store.getSnapshot();
      if (sending) return;
      store.update({ sending: true, status: null });
      try {
        await model.submitIssue(roundId, itemId, protocol, { category, description });
      } catch {
        store.update({ status: model.getSnapshot().issuePending ? 'issuePending' : 'issueFailed' });
      } finally {
        store.update({ sending: false });
      }
    },
  };
}

const forms = new WeakMap<ReviewModel, ReturnType<typeof createIssueForm>>();

/** The form lives with the model: typed text outlasts a dialog that a restore or a reload hides. */
export function issueFormOf(model: ReviewModel) {
  const form = forms.get(model) ?? createIssueForm(model);
  forms.set(model, form);
  return form;
}
