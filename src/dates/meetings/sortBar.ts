// Four choices stand for three stored sorts, so the highlight is the bar's own. A save of unknown
// outcome is held, and nothing else is sent until the server has said what became of it.
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { createStore } from '../../core/state/store';
import type { DateSettingsSnapshot } from '../../social/dates/dateRecords';
import type { DateSettings } from '../../social/dates/dateSettings';
import {
  createSettingsWriter,
  type OnSettingsApplied,
  type SettingsBody,
} from '../filters/settingsWriter';

type Sort = DateSettings['sort'];

export const SORT_CHOICES = ['recommended', 'nearest', 'newest', 'upcoming'] as const;

type SortChoice = (typeof SORT_CHOICES)[number];

const storedSort = (choice: SortChoice): Sort => (choice === 'recommended' ? 'upcoming' : choice);

export function shownChoice(highlighted: SortChoice | null, held: Sort): SortChoice {
  if (highlighted && storedSort(highlighted) === held) return highlighted;
  return held === 'upcoming' ? 'recommended' : held;
}

interface SortBarState {
  readonly highlighted: SortChoice | null;
  readonly saving: boolean;
  readonly failed: boolean;
  readonly pending: { readonly choice: SortChoice; readonly body: SettingsBody } | null;
}

export interface SortBarPorts {
  readonly onApplied: OnSettingsApplied;
  readonly onReloadSettings: () => void;
}

export function createSortBar({ onApplied, onReloadSettings }: SortBarPorts) {
  const { getSnapshot, subscribe, update } = createStore<SortBarState>({
    highlighted: null,
    saving: false,
    failed: false,
    pending: null,
  });
  const writer = createSettingsWriter(onApplied);
  let gone = false;

  return {
    getSnapshot,
    subscribe,
    activate(): void {
      gone = false;
    },
    dispose(): void {
      gone = true;
    },

    async choose(choice: SortChoice, held: DateSettingsSnapshot | undefined): Promise<void> {
      const before = getSnapshot();
      if (!held || before.saving) return;
      const sort = storedSort(choice);
      if (!before.pending && sort === held.settings.sort) {
        update({ highlighted: choice });
        return;
      }
      const pending = before.pending ?? {
        choice,
        body: { ...held.settings, sort, expected_version: held.version },
      };
      update({ pending, saving: true, failed: false });
      try {
        await writer.write(pending.body);
        update({ pending: null, saving: false, highlighted: pending.choice });
      } catch (failure) {
        const isRefused = !isOutcomeUnknown(failure);
        update({ pending: isRefused ? null : pending, saving: false, failed: true });
        if (!isRefused || gone) return;
        writer.forget();
        onReloadSettings();
      }
    },
  };
}
