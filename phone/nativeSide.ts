import { readFileSync } from 'node:fs';
import type { Surface } from './surface/surface';

/** What lies under the app: what the packages offer, and the script that answers for them. */
export interface NativeSide {
  readonly surface: Surface;
  readonly script: string;
}

export const readNativeSide = (file: string): NativeSide => JSON.parse(readFileSync(file, 'utf8'));
