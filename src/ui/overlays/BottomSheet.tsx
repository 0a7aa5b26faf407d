import { type ReactNode, use, useRef } from 'react';
import type { FocusTarget } from '../../platform/accessibility';
import { FeedbackModal } from './FeedbackModal';
import { focusOverlay, type OverlayFocusRef, useOverlayFocus } from './overlayFocus';
import { SheetPanel } from './SheetPanel';
import { SheetPresence } from './SheetPresence';
import { SheetMotionContext, SheetPresenceContext } from './sheetMotion';

/** "selection" and "actions" are left by choosing: no close button, and the body drags too. */
type SheetKind =
  'content' | 'selection' | 'actions' | 'edit' | 'multi' | 'filter' | 'range' | (string & {});

export interface BottomSheetProps {
  title: string;
  children?: ReactNode;
  /** Asked to close; the sheet stays until `visible` turns false. */
  onClose: () => void;
  /** Takes the back button instead, for a sheet with steps of its own. */
  onBack?: (() => void) | undefined;
  visible?: boolean | undefined;
  kind?: SheetKind | undefined;
  /** Stays in place under the scrolling body. */
  footer?: ReactNode;
  /** Nothing closes the sheet while it is busy. */
  busy?: boolean | undefined;
  isLao?: boolean | undefined;
  appearance?: 'course' | undefined;
  /** Course look: the gap left free above the sheet. */
  topInset?: number | undefined;
  /** Shown in place of the title, which is still read out. */
  header?: ReactNode;
  headerAppearance?: 'brand' | undefined;
  testID?: string | undefined;
  backdropTestID?: string | undefined;
  backdropLabel?: string | undefined;
  closeLabel?: string | undefined;
  /** False lets the body reach the sides of the sheet. */
  contentPadding?: boolean | undefined;
  returnFocusRef?: OverlayFocusRef | undefined;
  /** Draws the sheet as a layer of the screen instead of a window. */
  inline?: boolean | undefined;
  /** The sheet has left; inside a `SheetPresence` that one tells it. */
  onExited?: (() => void) | undefined;
}

/** The app's sheet from the bottom edge: title, scrolling body, fixed footer. */
export function BottomSheet({ visible = true, onExited, ...sheet }: BottomSheetProps) {
  const presence = use(SheetPresenceContext);
  // Inside the content of another sheet, the presence around is that sheet's.
  const isNested = use(SheetMotionContext) !== null;
  if (presence && !isNested) return <SheetWindow {...sheet} visible={visible} />;
  return (
    <SheetPresence visible={visible && (presence?.visible ?? true)} onExited={onExited}>
      <SheetWindow {...sheet} visible={visible} />
    </SheetPresence>
  );
}

function SheetWindow({
  visible,
  inline,
  returnFocusRef,
  testID = 'bottom-sheet',
  ...sheet
}: Omit<BottomSheetProps, 'onExited'> & { visible: boolean }) {
  const presence = use(SheetPresenceContext);
  const heading = useRef<FocusTarget>(null);
  useOverlayFocus(presence?.present ?? visible, returnFocusRef);
  const goBack = () => {
    if (!visible || !presence?.visible || sheet.busy) return;
    (sheet.onBack ?? sheet.onClose)();
  };
  return (
    <FeedbackModal
      transparent
      animationType="slide"
      testID={`${testID}-modal`}
      visible={visible}
      inline={inline}
      bottomInsetExtraPadding={0}
      directManipulation
      onEntered={() => focusOverlay(heading)}
      onRequestClose={goBack}
    >
      <SheetPanel {...sheet} visible={visible} testID={testID} heading={heading} />
    </FeedbackModal>
  );
}
