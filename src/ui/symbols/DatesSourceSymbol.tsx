/*
 * Draws a glyph in one of a fixed set of looks: the caller picks a variant by key, and the table
 * turns it into the weight and fill that MaterialSymbol takes.
 */
import { MaterialSymbol, type MaterialSymbolProps } from './MaterialSymbol';

/** The looks in which the screens of meet-ups draw their glyphs. */
const VARIANTS = {
  rounded400: { weight: 400, fill: false },
  rounded500Outline: { weight: 500, fill: false },
  rounded500Filled: { weight: 500, fill: true },
  outlined400: { weight: 400, fill: false },
  outlined450: { weight: 450, fill: false },
  outlined500: { weight: 500, fill: false },
  similarTime: { weight: 400, fill: false },
  detail: { weight: 400, fill: false },
  detailFilled: { weight: 400, fill: true },
  cancelledDetail: { weight: 450, fill: false },
  cancelledNotice: { weight: 400, fill: false },
} as const;

export type DatesSymbolVariant = keyof typeof VARIANTS;

type DatesSourceSymbolProps = Pick<MaterialSymbolProps, 'name' | 'size' | 'color' | 'style'> & {
  readonly variant: DatesSymbolVariant;
};

export function DatesSourceSymbol({ variant, ...glyph }: DatesSourceSymbolProps) {
  // The variant is spread last, so its weight and fill win over props of the same name;
  // detailFilled, for one, gives weight 400 with fill true.
  return <MaterialSymbol {...glyph} {...VARIANTS[variant]} />;
}
