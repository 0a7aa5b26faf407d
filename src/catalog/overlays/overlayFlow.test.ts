/*
 * Runs lists of events through the reducer, feeding each result into the next step, and compares
 * what is open after each one.
 */
import { NOTHING_OPEN, type OverlayEvent, overlayFlow } from './overlayFlow';

/**
 * Typed as events up front, so the steps below can reuse them.
 */
const OPEN: OverlayEvent = { type: 'open', entry: 'signature' };
const SHEET_GONE: OverlayEvent = { type: 'sheet-gone' };
const DIALOG_GONE: OverlayEvent = { type: 'dialog-gone' };

// Each step with what is open after it: the sheet, then the dialog.
test.each<[string, [OverlayEvent, string][]]>([
  [
    'a changed signature asks about itself, and comes back',
    [
      [OPEN, 'signature/'],
      [{ type: 'close-sheet', next: 'discard' }, '/'],
      [{ type: 'close-sheet' }, '/'],
      [SHEET_GONE, '/discard'],
      [{ type: 'close-dialog', next: 'signature' }, '/'],
      [DIALOG_GONE, 'signature/'],
      [{ type: 'close-sheet' }, '/'],
      [SHEET_GONE, '/'],
    ],
  ],
  [
    'a dialog opened from the page is followed by nothing',
    [
      [{ type: 'open', entry: 'destructive' }, '/destructive'],
      [{ type: 'close-dialog' }, '/'],
      [DIALOG_GONE, '/'],
    ],
  ],
])('%s', (_name, steps) => {
  // Carried from step to step, because what follows an overlay is remembered from an earlier
  // event. The second close-sheet names nothing, yet the discard dialog still opens.
  let flow = NOTHING_OPEN;
  for (const [event, open] of steps) {
    flow = overlayFlow(flow, event);
    // Nothing open reads as a lone slash, so a sheet and a dialog open together would show a name
    // on both sides and fail.
    expect(`${flow.sheet ?? ''}/${flow.dialog ?? ''}`).toBe(open);
  }
});
