/*
 * Shows the date filters in a drawer, edits a draft of the saved settings and writes it on
 * confirm. The outer component stays mounted and owns the writer; the inner sheet exists only
 * while the drawer is visible and owns the draft through useDateFilters. The sheet swaps between
 * the filter page and the place search, and both work on the same editor, so a chosen place lands
 * in the same draft.
 */
import { useState } from 'react';
import { useText } from '../../core/i18n/useText';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { FilterDrawer } from '../../discovery/partnerFilter/FilterDrawer';
import type { DateSettingsSnapshot } from '../../social/dates/dateRecords';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { DrawerHeader } from '../../ui/overlays/DrawerHeader';
import { DateFilterPlaces } from './DateFilterPlaces';
import { DateFiltersPage } from './DateFiltersPage';
import { FILTER_COPY as COPY } from './filterCopy';
import { createSettingsWriter, type OnSettingsApplied, type SettingsBody } from './settingsWriter';
import { useDateFilters } from './useDateFilters';

interface DateFiltersDrawerProps {
  readonly visible: boolean;
  readonly snapshot: DateSettingsSnapshot;
  readonly close: () => void;
  readonly onApplied: OnSettingsApplied;
}

/** Each opening edits afresh; only the idempotency key outlives it. */
export function DateFiltersDrawer({ visible, snapshot, close, onApplied }: DateFiltersDrawerProps) {
  // The writer is built once and would otherwise keep calling the onApplied of the first render;
  // reading current at the time of the call reaches the latest one.
  const applied = useLatest(onApplied);
  // The initialiser function runs on the first render only, so the same writer serves each
  // opening.
  const [writer] = useState(() => createSettingsWriter((...saved) => applied.current(...saved)));
  // Hiding the drawer unmounts the sheet, which throws away an unsaved draft.
  return visible && <FiltersSheet snapshot={snapshot} close={close} write={writer.write} />;
}

interface FiltersSheetProps extends Pick<DateFiltersDrawerProps, 'snapshot' | 'close'> {
  readonly write: (body: SettingsBody) => Promise<void>;
}

function FiltersSheet({ snapshot, close, write }: FiltersSheetProps) {
  const { pick } = useText();
  const { dateFilter: tones } = useTheme().colors.semantic;
  const editor = useDateFilters(snapshot, write);
  // Kept apart from the editor, so going to the place search and back leaves the draft as it was.
  const [placesOpen, setPlacesOpen] = useState(false);
  const { busy } = editor;
  // Sent while the session is being restored, a held save would pass for a refused one.
  const canSend = useCanSend();

  // The drawer closes only if save() reports success; otherwise it stays open with the draft, and
  // the page can show what went wrong.
  async function confirm(): Promise<void> {
    if (await editor.save()) close();
  }

  // Back leaves the place search first and closes the drawer only from the filter page.
  function stepBack(): void {
    if (placesOpen) setPlacesOpen(false);
    else close();
  }

  return (
    <FilterDrawer
      name="date"
      color={tones.sheet}
      backdropLabel={pick(COPY.backdrop)}
      locked={busy}
      close={close}
      back={stepBack}
    >
      {placesOpen ? (
        <DateFilterPlaces
          filters={editor.draft.filters}
          selected={editor.place}
          close={() => setPlacesOpen(false)}
          onChange={editor.patch}
        />
      ) : (
        <>
          <DrawerHeader
            title={pick(COPY.title)}
            cancelLabel={pick(COPY.close)}
            confirmLabel={editor.outcomeUnknown ? pick(COPY.retry) : undefined}
            inkColor={tones.ink}
            actionColor={tones.selectedInk}
            busy={busy}
            disabled={!editor.valid || !canSend}
            onCancel={() => close()}
            onConfirm={() => void confirm()}
          />
          <DateFiltersPage editor={editor} onPlaces={() => setPlacesOpen(true)} />
        </>
      )}
    </FilterDrawer>
  );
}
