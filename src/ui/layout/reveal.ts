// What opens on a page may open out of sight: above a text that was scrolled, or below the screen.
import { createContext } from 'react';
import type { View } from 'react-native';
import { distanceToShow } from './pageLayout';

export type Measurable = Pick<View, 'measureInWindow'>;

/** Scrolls the page around as far as it takes to see a part of it. */
export const RevealContext = createContext<(part: Measurable | null) => void>(() => {});

export function revealIn(
  viewport: Measurable | null | undefined,
  part: Measurable | null | undefined,
  scrollBy: (distance: number) => void,
): void {
  viewport?.measureInWindow((_left, viewTop, _width, viewHeight) => {
    part?.measureInWindow((_partLeft, top, _partWidth, height) => {
      const distance = distanceToShow({ top, height }, { top: viewTop, height: viewHeight });
      if (distance !== 0) scrollBy(distance);
    });
  });
}
