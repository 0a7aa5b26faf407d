import { textLineHeight } from '../typography/typeScale';

// Labels of different lengths replace each other in one place. A box wide enough for any of them
// keeps the layout still, and grows in height where its row leaves it less room.

interface LabelLook {
  readonly fontSize: number;
  readonly fontScale: number;
  readonly isLao: boolean;
  readonly mainTabs: boolean;
}

export function labelBoxWidth({ fontSize, fontScale, isLao, mainTabs }: LabelLook): number {
  const letters = isLao ? 8 : mainTabs ? 4.2 : 4.1;
  return Math.ceil(fontSize * fontScale * letters);
}

export function labelLineHeight({ fontSize, isLao, mainTabs }: LabelLook): number {
  return textLineHeight(
    fontSize,
    mainTabs ? 1.5 * fontSize : Math.ceil((fontSize * 20) / 14),
    isLao,
  );
}

/** `measured` is the width the box really got, 0 before the first layout. */
export function labelBoxHeight(look: LabelLook, measured: number): number {
  const width = labelBoxWidth(look);
  const fits = measured === 0 || measured >= width - 1;
  const lines = fits ? 1 : Math.ceil(width / measured) + (look.isLao ? 1 : 0);
  return Math.ceil(labelLineHeight(look) * look.fontScale * lines);
}
