import type { Page } from '@playwright/test';
import type { StartOptions } from '../../../e2e/kit/startApp';
import type { Sandbox } from '../../../sandbox/createSandbox';

export interface Figure {
  name: string;
  value: number;
  unit: 'ms' | 'MB' | 'kB' | 'rows' | 'modules' | 'requests' | 'renders' | '%' | '';
  /** The figure should stay below it. */
  goal?: number;
}

/** Each file has a backend of its own. Build and browser come only when a page is asked for. */
export interface Bench {
  sandbox: Sandbox;
  /** The whole app on a fresh phone, as in a journey. */
  start(options?: StartOptions): Promise<Page>;
  /** The default export of a file, built as for a release, on a page of its own. */
  component(file: string): Promise<Page>;
}

/** What a `*.bench.ts` file exports as `measure`. */
export type Measure = (bench: Bench) => Promise<Figure[]>;
