export interface Figure {
  name: string;
  value: number;
  unit: 'ms' | 'MB' | 'rows';
  /** The figure should stay below it. */
  goal?: number;
}
