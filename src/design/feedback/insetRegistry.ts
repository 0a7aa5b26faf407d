import { createListeners } from '../../core/state/store';
import type { FeedbackScope } from './feedbackRules';
import { feedbackStore } from './feedbackStore';

/** A view at the bottom of the window that passing messages float above. */
export type ObstructionEntry = {
  /** Distance to keep from the bottom of the window. */
  readonly inset: number;
  readonly scope: FeedbackScope;
  /** The tab bar stays while its tabs change: only another account makes it outdated. */
  readonly tab: boolean;
};

const MIN_SNACKBAR_HEIGHT = 48;
const SNACKBAR_GAP = 8;

const entries = new Map<string, ObstructionEntry>();
const { subscribe, notify } = createListeners();
let snackbarHeight = 0;

export const isCurrentObstruction = ({ scope, tab }: Omit<ObstructionEntry, 'inset'>): boolean =>
  tab ? scope.ownerEpoch === feedbackStore.getScope().ownerEpoch : feedbackStore.isValid(scope);

export function setObstruction(id: string, entry: ObstructionEntry): void {
  if (!Number.isFinite(entry.inset) || entry.inset <= 0) return;
  const old = entries.get(id);
  if (old && old.inset === entry.inset && old.scope === entry.scope) return;
  entries.set(id, entry);
  notify();
}

export function removeObstruction(id: string): void {
  if (entries.delete(id)) notify();
}

export function feedbackBottomInset(): number {
  let inset = 0;
  for (const entry of entries.values()) {
    if (isCurrentObstruction(entry)) inset = Math.max(inset, entry.inset);
  }
  return inset;
}

export function setSnackbarHeight(height: number): void {
  const next = Number.isFinite(height) ? Math.max(0, height) : 0;
  if (next === snackbarHeight) return;
  snackbarHeight = next;
  notify();
}

/** The room a page leaves below its content, so that its last lines scroll clear of the card. */
export function snackbarContentInset(): number {
  const { active, paused } = feedbackStore.getSnapshot();
  return active && !paused ? (snackbarHeight || MIN_SNACKBAR_HEIGHT) + SNACKBAR_GAP : 0;
}

/** Hears the registry and everything that makes its entries valid or not. */
export function subscribeInsets(listener: () => void): () => void {
  const stopEntries = subscribe(listener);
  const stopScope = feedbackStore.subscribeScope(listener);
  return () => {
    stopEntries();
    stopScope();
  };
}

export function subscribeSnackbarInset(listener: () => void): () => void {
  const stopInsets = subscribeInsets(listener);
  const stopStore = feedbackStore.subscribe(listener);
  return () => {
    stopInsets();
    stopStore();
  };
}
