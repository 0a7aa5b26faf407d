// For programs that run in a Node of their own that has no JIT, as the phone's engine has none, and
// tell how much the app's scripts work. It is processor time, so a busy machine hardly counts.
import { writeFileSync } from 'node:fs';
import type { Context } from 'node:vm';
import { readNativeSide } from '../../../phone/nativeSide';
import { Phone } from '../../../phone/Phone';
import { PhoneTime } from '../../../phone/PhoneTime';
import { type WatchedModules, watchModules } from './watchModules';
import type { Given } from './withoutJit';

const ROUNDS = 5;

const { native, out }: Given = JSON.parse(process.argv[2] ?? '');
const nativeSide = readNativeSide(native);

function usedMs(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
}

export const time = new PhoneTime(() => performance.now());
let tasks: number[] = [];
let begunAt = 0;
time.onTask = (begins) => {
  if (begins) begunAt = usedMs();
  else tasks.push(usedMs() - begunAt);
};

/** The script work that something takes, in milliseconds. */
export async function measure(
  act: () => Promise<unknown>,
): Promise<{ total: number; longest: number }> {
  // What earlier measurements have left behind is not this one's.
  globalThis.gc?.();
  tasks = [];
  await act();
  return { total: tasks.reduce((sum, task) => sum + task, 0), longest: Math.max(0, ...tasks) };
}

/** Those of the app that was started last. */
export let modules: WatchedModules;

export function phoneWith(build: string, server: string): Phone {
  const prepare = (context: Context) => {
    modules = watchModules(context);
  };
  const phone = new Phone({ build, native: nativeSide, server, time, prepare });
  phone.device.permissions.notifications.status = 'granted';
  return phone;
}

type Shown = (phone: Phone) => unknown;

/** The first tab with its content. */
export const showsContent: Shown = (phone) => phone.text().includes('每日一句');

/** Starts again and again. The first time the engine also compiles, which a release has behind it. */
export async function starts(phoneOf: () => Phone, isShown: Shown) {
  let ran: number[] = [];
  const first: number[] = [];
  const rest: number[] = [];
  for (let round = 0; round <= ROUNDS; round += 1) {
    const phone = phoneOf();
    const start = await measure(async () => {
      await phone.launch();
      await phone.until(() => isShown(phone), 'show its first screen');
    });
    ran = modules.ran();
    const more = await measure(phone.rest);
    if (round === 0) continue;
    first.push(start.total);
    rest.push(more.total);
  }
  // Whatever else the machine does only adds.
  return { first: Math.min(...first), rest: Math.min(...rest), ran };
}

/** Hands over what the program has measured on these phones, and ends it. */
export function tell(measured: Promise<{ result: unknown; phones: Phone[] }>): void {
  measured
    .then(({ result, phones }) => {
      const troubles = phones.flatMap((phone) => phone.troubles);
      if (troubles.length > 0) throw new Error(troubles.join('\n'));
      writeFileSync(out, JSON.stringify(result));
      process.exit(0);
    })
    .catch((error: Error) => {
      console.error(error);
      process.exit(1);
    });
}
