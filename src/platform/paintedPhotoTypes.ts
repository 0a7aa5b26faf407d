/** Strokes over a photo, in the photo's upright pixels. */
export interface PaintedPhoto {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
  /** SVG path data; ends and joins are round. */
  readonly paths: readonly string[];
  readonly color: string;
  readonly strokeWidth: number;
}
