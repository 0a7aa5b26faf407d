// The script work of a start on phones that have been used.
import { readFileSync } from 'node:fs';
import { deserialize } from 'node:v8';
import type { Phone } from '../../../phone/Phone';
import { phoneWith, showsContent, starts, tell, time } from './scriptWork';
import type { Given } from './withoutJit';

export interface StoredPhone {
  /** A file with what it keeps. */
  readonly kept: string;
  readonly server: string;
  /** What its clock shows. */
  readonly now: number;
}

export interface StoredStarts extends Given {
  readonly stored: readonly StoredPhone[];
}

/** Milliseconds until the first tab's content, and from there until rest. */
export interface StartWork {
  readonly first: number;
  readonly rest: number;
}

const { app, stored }: StoredStarts = JSON.parse(process.argv[2] ?? '');

async function work() {
  const phones: Phone[] = [];
  const result: StartWork[] = [];
  for (const { kept, server, now } of stored) {
    const phone = phoneWith(app, server);
    phones.push(phone);
    Object.assign(phone.device, deserialize(readFileSync(kept)));
    time.forget();
    await time.pass(now - time.now());
    const { first, rest } = await starts(() => phone, showsContent);
    result.push({ first, rest });
  }
  return { result, phones };
}

tell(work());
