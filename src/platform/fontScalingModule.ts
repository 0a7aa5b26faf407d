/** Sizes are in layout units; each method may be missing. Both answer at once. */
export interface FontScalingModule {
  /** What the system's font-size setting makes of a size; large sizes may grow less. */
  scaledSp?(size: number): number;
  /** Where the painted letters begin and end, counted from the baseline, upwards negative. */
  textInkBounds?(
    text: string,
    fontFamily: string,
    weight: number,
    italic: boolean,
    fontSize: number,
  ): { top: number; bottom: number };
}
