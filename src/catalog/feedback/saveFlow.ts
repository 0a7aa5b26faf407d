export type Outcome = 'success' | 'error' | 'pending';

interface SaveState {
  draft: string;
  saved: string;
  nameMissing: boolean;
  status: 'idle' | 'loading' | Outcome;
  /** The name on its way, and what becomes of it. */
  sent: string;
  outcome: Outcome;
}

export type SaveEvent =
  | { type: 'typed'; draft: string }
  | { type: 'save'; outcome: Outcome }
  | { type: 'check' }
  | { type: 'answered' };

export const NOTHING_SAVED_YET: SaveState = {
  draft: 'Quorvelin',
  saved: 'Quorvelin',
  nameMissing: false,
  status: 'idle',
  sent: '',
  outcome: 'success',
};

/** While it runs, and while nobody knows how it ended, nothing may be sent again. */
export const isLocked = ({ status }: SaveState): boolean =>
  status === 'loading' || status === 'pending';

/** A save from the press to its answer. A check asks about the save before it; it sends nothing. */
export function saveFlow(state: SaveState, event: SaveEvent): SaveState {
  switch (event.type) {
    case 'typed':
      return {
        ...state,
        draft: event.draft,
        nameMissing: state.nameMissing && event.draft.trim() === '',
      };
    case 'save': {
      if (isLocked(state)) return state;
      const sent = state.draft.trim();
      if (sent === '') return { ...state, nameMissing: true };
      return { ...state, nameMissing: false, status: 'loading', sent, outcome: event.outcome };
    }
    case 'check':
      return state.status === 'pending'
        ? { ...state, status: 'loading', outcome: 'success' }
        : state;
    case 'answered': {
      if (state.status !== 'loading') return state;
      const { outcome, sent, saved } = state;
      return { ...state, status: outcome, saved: outcome === 'success' ? sent : saved };
    }
  }
}
