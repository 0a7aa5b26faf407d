import { createHash } from 'node:crypto';

/** The same UUID for the same key in every run: a browser keeps its caches when the sandbox restarts. */
export function idOf(key: string): string {
  const hex = createHash('sha1').update(key).digest('hex');
  const part = (from: number, length: number) => hex.slice(from, from + length);
  return `${part(0, 8)}-${part(8, 4)}-4${part(12, 3)}-8${part(15, 3)}-${part(18, 12)}`;
}

/** Something that an editor can publish anew. */
export interface Revised {
  id: string;
  revision: number;
}

export const revisionOf = ({ id, revision }: Revised): string => idOf(`${id}:${revision}`);
