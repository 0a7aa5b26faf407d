import { useState } from 'react';
import { useController } from '../../core/state/useController';
import { createHeldSave, isLocked } from '../../discovery/partnerFilter/heldSave';
import { patchFilters } from '../../discovery/partnerFilter/partnerDraft';
import { useChosenPlace } from '../../discovery/places/useChosenPlace';
import type { DatePlace } from '../../social/dates/datePlace';
import type { DateSettingsSnapshot } from '../../social/dates/dateRecords';
import {
  type DateSettings,
  dateSettingsSchema,
  defaultDateSettings,
} from '../../social/dates/dateSettings';
import { datesApi } from '../../social/dates/datesApi';
import type { DateFilterPatch } from './dateFilterDraft';
import type { SettingsBody } from './settingsWriter';

export type DateFilterEditor = ReturnType<typeof useDateFilters>;

/** The draft of one opening. It is taken from the snapshot once; later snapshots do not reach it. */
export function useDateFilters(
  snapshot: DateSettingsSnapshot,
  write: (body: SettingsBody) => Promise<void>,
) {
  const [draft, setDraft] = useState(snapshot.settings);
  const [lastStep, setLastStep] = useState<'save' | 'reload'>('save');
  const chosen = useChosenPlace(draft.filters.place_id, datesApi.place);
  const [saving, saver] = useController(
    () =>
      createHeldSave<DateSettings, number>(snapshot.version, {
        write,
        readVersion: async (signal) => (await datesApi.settings(signal)).version,
      }),
    [],
  );
  const locked = isLocked(saving);

  function edit(change: (before: DateSettings) => DateSettings): void {
    if (!isLocked(saver.getSnapshot())) setDraft(change);
  }

  return {
    draft,
    locked,
    busy: saving.busy,
    outcomeUnknown: saving.outcomeUnknown,
    error: lastStep === 'save' ? saving.error : saving.refreshError,
    valid: dateSettingsSchema.safeParse(draft).success,
    place: chosen.place,
    placeFailed: chosen.failed,
    patch(patch: DateFilterPatch, place?: DatePlace): void {
      edit((before) => patchFilters(before, patch));
      if (place) chosen.know(place);
    },
    setSort: (sort: DateSettings['sort']) => edit((before) => ({ ...before, sort })),
    reset: () => edit(defaultDateSettings),
    save(): Promise<boolean> {
      setLastStep('save');
      return saver.save(draft);
    },
    async reloadVersion(): Promise<void> {
      await saver.refreshVersion();
      setLastStep('reload');
    },
  };
}
