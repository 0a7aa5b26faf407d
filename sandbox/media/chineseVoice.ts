// The synthesiser needs a fifth of a second for a sentence. In a thread of its own, started on first
// use and shared by all sandboxes of the process, it holds up no other answer.
import { resolve } from 'node:path';
import { Worker } from 'node:worker_threads';
import type { Sound, Voice } from './speech';

const REMEMBERED = 200;

let thread: Worker | undefined;
/** The thread answers in the order in which it was asked. */
const waiting: { done(sound: Sound): void; fail(error: Error): void }[] = [];
const sounds = new Map<string, Promise<Sound>>();

function startThread(): Worker {
  const worker = new Worker(resolve(__dirname, 'chineseVoiceThread.mjs'), { execArgv: [] });
  worker.on('message', (sound: Sound) => {
    waiting.shift()?.done(sound);
    if (waiting.length === 0) worker.unref();
  });
  worker.on('error', (error) => {
    thread = undefined;
    sounds.clear();
    for (const { fail } of waiting.splice(0)) fail(error);
  });
  return worker;
}

export function spokenChinese(text: string, voice: Voice): Promise<Sound> {
  const key = `${voice} ${text}`;
  const known = sounds.get(key);
  if (known) return known;
  const sound = new Promise<Sound>((done, fail) => {
    waiting.push({ done, fail });
    thread ??= startThread();
    thread.ref();
    thread.postMessage({ text, voice });
  });
  if (sounds.size >= REMEMBERED) sounds.clear();
  sounds.set(key, sound);
  return sound;
}
