import type { OverlayFocusRef } from '../../ui/overlays/overlayFocus';
import type { DialogName, SheetName } from './overlayFlow';
import type { SampleValues } from './sampleValues';
import type { Save } from './useSimulatedSave';

/** What every sheet of the page is given. */
export interface OverlaySheetProps {
  open: SheetName | null;
  saved: SampleValues;
  save: Save;
  /** `next` opens when the sheet has gone. */
  close: (next?: DialogName) => void;
  returnFocusRef: OverlayFocusRef | undefined;
}
