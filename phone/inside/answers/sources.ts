// Players and picture views fetch what they are given by themselves.
import { device, outside, time } from '../outside';

const READING_MS = 30;

type Tell = (isThere: boolean) => void;

/** As by a cache, each address is fetched once; whoever asks meanwhile waits along. */
const fetched = new Set<string>();
const underWay = new Map<string, Tell[]>();

export function open(uri: string, headers: Record<string, string>, tell: Tell): void {
  if (!/^https?:/.test(uri) || fetched.has(uri)) {
    const isThere = !uri.startsWith('file:') || device.files.has(uri);
    time.schedule(() => tell(isThere), READING_MS);
    return;
  }
  const waiting = underWay.get(uri) ?? [];
  waiting.push(tell);
  if (waiting.length > 1) return;
  underWay.set(uri, waiting);
  outside.send({ method: 'GET', url: uri, headers, body: null }, (answer) => {
    underWay.delete(uri);
    const isThere = answer !== null && answer.status < 400;
    if (isThere) fetched.add(uri);
    for (const one of waiting) one(isThere);
  });
}
