import { createContext } from 'react';

/** True around the label of a control: its painted letters are centred, not its line box. */
export const ControlTextAlignmentContext = createContext(false);

/** Chooses a family for a text and weight, or leaves the choice to the script. */
export type TextTypeface = (
  text: string,
  fontWeight: string | number | undefined,
) => string | null | undefined;

export const TextTypefaceContext = createContext<TextTypeface | null>(null);

export interface TextScaling {
  allowed: boolean;
  /** Cap of the growth; 0 means none. */
  maximum: number;
  /** Whether a text stands inside another one, as part of its lines. */
  nested: boolean;
}

export const TextScalingContext = createContext<TextScaling>({
  allowed: true,
  maximum: 0,
  nested: false,
});
