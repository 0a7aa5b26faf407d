// Which overlay is open, and what follows it. Two windows never stand side by side: the next one
// opens when the one before has left the screen.

export type ChoiceName = 'gender' | 'language' | 'sort';
export type SheetName =
  ChoiceName | 'actions' | 'signature' | 'interests' | 'range' | 'date' | 'filter';
export type DialogName = 'input' | 'information' | 'confirmation' | 'destructive' | 'discard';
/** A button on the page; it has the name of what it opens. */
export type EntryName = SheetName | Exclude<DialogName, 'discard'>;

interface OverlayFlow {
  sheet: SheetName | null;
  dialog: DialogName | null;
  dialogAfterSheet: DialogName | null;
  sheetAfterDialog: SheetName | null;
  /** The button that all this began with. The screen reader returns to it. */
  entry: EntryName;
}

export type OverlayEvent =
  | { type: 'open'; entry: EntryName }
  | { type: 'close-sheet'; next?: DialogName | undefined }
  | { type: 'close-dialog'; next?: SheetName | undefined }
  | { type: 'sheet-gone' }
  | { type: 'dialog-gone' };

export const NOTHING_OPEN: OverlayFlow = {
  sheet: null,
  dialog: null,
  dialogAfterSheet: null,
  sheetAfterDialog: null,
  entry: 'input',
};

const DIALOGS: ReadonlySet<string> = new Set<DialogName>([
  'input',
  'information',
  'confirmation',
  'destructive',
]);
const isDialog = (entry: EntryName): entry is EntryName & DialogName => DIALOGS.has(entry);

export function overlayFlow(flow: OverlayFlow, event: OverlayEvent): OverlayFlow {
  switch (event.type) {
    case 'open':
      return {
        ...NOTHING_OPEN,
        entry: event.entry,
        ...(isDialog(event.entry) ? { dialog: event.entry } : { sheet: event.entry }),
      };
    // A sheet may ask to close a second time, which must not drop what was to follow.
    case 'close-sheet':
      return { ...flow, sheet: null, dialogAfterSheet: event.next ?? flow.dialogAfterSheet };
    case 'close-dialog':
      return { ...flow, dialog: null, sheetAfterDialog: event.next ?? flow.sheetAfterDialog };
    case 'sheet-gone':
      return { ...flow, dialog: flow.dialogAfterSheet ?? flow.dialog, dialogAfterSheet: null };
    case 'dialog-gone':
      return { ...flow, sheet: flow.sheetAfterDialog ?? flow.sheet, sheetAfterDialog: null };
  }
}
