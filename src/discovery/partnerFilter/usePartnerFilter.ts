/*
 * Holds the edits of the partner filter and sends them through a version-guarded save. The
 * settings and the age texts are two separate states, which only `save` joins into one body. The
 * saver's state decides whether edits count: while it is busy or an outcome is unknown, changes to
 * either state are dropped silently.
 */
import { useState } from 'react';
import { useController } from '../../core/state/useController';
import type { PartnerSettings, PartnerSettingsRecord } from '../../social/api/discoveryRecords';
import { socialApi } from '../../social/api/socialApi';
import type { DatePlace } from '../../social/dates/datePlace';
import { useSocialOperation } from '../../social/queries/useSocialOperation';
import { useChosenPlace } from '../places/useChosenPlace';
import { agesFromSlider, ageTexts, validPartnerAges } from './ages';
import { createHeldSave, isLocked } from './heldSave';
import {
  canReset,
  type FilterPatch,
  patchFilters,
  resetPartnerDraft,
  settingsToSave,
} from './partnerDraft';

export type PartnerFilter = ReturnType<typeof usePartnerFilter>;

/** The draft of the sheet. It is taken from the snapshot once; later snapshots do not reach it. */
export function usePartnerFilter(snapshot: PartnerSettingsRecord) {
  const [draft, setDraft] = useState(snapshot.settings);
  const [ages, setAges] = useState(() => ageTexts(snapshot.settings.filters));
  const chosen = useChosenPlace(draft.filters.place_id, socialApi.partnerPlace);
  const { mutateAsync } = useSocialOperation('partner-settings', socialApi.applyPartnerSettings);
  const [saving, saver] = useController(
    () =>
      createHeldSave<PartnerSettings, unknown>(snapshot.version, {
        write: (body) => mutateAsync(body),
        readVersion: async (signal) => (await socialApi.partnerSettings(signal)).version,
      }),
    [],
  );
  const locked = isLocked(saving);
  // Passing a function to `setDraft` lets two edits in one event build on each other.
  const edit = (change: (before: PartnerSettings) => PartnerSettings) => {
    if (!locked) setDraft(change);
  };

  return {
    ...saving,
    locked,
    draft,
    ages,
    place: chosen.place,
    placeFailed: chosen.failed,
    valid: validPartnerAges(ages.lower, ages.upper),
    canReset: canReset(draft, ages),
    edit,
    patch(patch: FilterPatch, place?: DatePlace): void {
      edit((before) => patchFilters(before, patch));
      if (place) chosen.know(place);
    },
    setAges(min: number, max: number): void {
      if (!locked) setAges(agesFromSlider(min, max));
    },
    // The ages live outside the draft, so they need clearing of their own; no bounds give two
    // empty texts.
    reset(): void {
      edit(resetPartnerDraft);
      if (!locked) setAges(ageTexts({}));
    },
    // While an earlier save's outcome is unknown, the saver sends the held body again and ignores
    // this one.
    save: () => saver.save(settingsToSave(draft, ages)),
    refreshVersion: saver.refreshVersion,
  };
}
