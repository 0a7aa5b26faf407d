// Runs in a Node of its own that has no JIT, as the phone's engine has none, and tells how much the
// app's scripts work. It is processor time, so a busy machine hardly counts.
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Context } from 'node:vm';
import { readNativeSide } from '../../../phone/nativeSide';
import { Phone } from '../../../phone/Phone';
import { PhoneTime } from '../../../phone/PhoneTime';
import { SCRIPTS } from '../../exportApp';
import type { Figure } from './bench';
import { moduleFiles, type WatchedModules, watchModules } from './watchModules';

export interface PhoneWork {
  /** Folders of Android exports. */
  readonly app: string;
  readonly smallest: string;
  readonly native: string;
  readonly server: string;
  /** Where the figures go. */
  readonly out: string;
}

const ROUNDS = 5;

/** Views of the other tabs, and the code for paying, maps, cameras and strokes. */
const LATER = [
  /^\/src\/(chat|community|dates|discovery|profile|translation)\/.*(Screen|Page|View|Content)\.tsx$/,
  /^\/src\/wallet\/(?!screens\.ts)|paymentSdk|stripe/,
  /^\/src\/platform\/map\/|react-native-maps|camera/i,
  /^\/src\/(hanzi\/strokes|platform\/recogniser)\/|hanzi-writer/,
];

const { app, smallest, native, server, out }: PhoneWork = JSON.parse(process.argv[2] ?? '');
const nativeSide = readNativeSide(native);

function usedMs(): number {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
}

const time = new PhoneTime(() => performance.now());
let tasks: number[] = [];
let begunAt = 0;
time.onTask = (begins) => {
  if (begins) begunAt = usedMs();
  else tasks.push(usedMs() - begunAt);
};

/** The script work that something takes, in milliseconds. */
async function measure(act: () => Promise<unknown>): Promise<{ total: number; longest: number }> {
  // What earlier measurements have left behind is not this one's.
  globalThis.gc?.();
  tasks = [];
  await act();
  return { total: tasks.reduce((sum, task) => sum + task, 0), longest: Math.max(0, ...tasks) };
}

let modules: WatchedModules;

function phoneWith(build: string): Phone {
  const prepare = (context: Context) => {
    modules = watchModules(context);
  };
  const phone = new Phone({ build, native: nativeSide, server, time, prepare });
  phone.device.permissions.notifications.status = 'granted';
  return phone;
}

type Shown = (phone: Phone) => unknown;

/** Starts again and again. The first time the engine also compiles, which a release has behind it. */
async function starts(phoneOf: () => Phone, isShown: Shown) {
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

/** The bar's own tabs; screens have others. */
const tabsOf = (phone: Phone) =>
  phone.views().filter(({ props: { accessibilityRole, role, testID } }) => {
    return (accessibilityRole ?? role) === 'tab' && String(testID).startsWith('tab-');
  });

/** Goes through the tabs, from left to right. */
async function visitTabs(phone: Phone) {
  const names = tabsOf(phone).map(({ props }) => props.testID);
  const visits: { name: string; total: number; longest: number }[] = [];
  for (const name of names) {
    const tab = tabsOf(phone).find(({ props }) => props.testID === name);
    if (tab) visits.push({ name: String(name).slice(4), ...(await measure(() => phone.tap(tab))) });
  }
  return visits;
}

async function openSnapshot(phone: Phone): Promise<Figure> {
  const store = modules.find('createSnapshotStorage')();
  let size = 0;
  const openings: number[] = [];
  while (openings.length < ROUNDS) {
    let text: string | null | undefined;
    const { total } = await measure(async () => {
      await time.task(() => {
        store.read().then((opened) => {
          text = opened;
        });
      });
      await phone.until(() => text !== undefined, 'open the snapshot');
    });
    size = text?.length ?? 0;
    openings.push(total);
  }
  const name = `opening the stored snapshot (${Math.round(size / 1000)} kB)`;
  return { name, value: Math.min(...openings), unit: 'ms', goal: 100 };
}

async function startsWithContent(person: 'manivanh' | 'xiaoyu') {
  const phone = phoneWith(app);
  await phone.start();
  await phone.signIn(person);
  await visitTabs(phone);
  // What the screens show is stored a little later.
  await phone.pass(10_000);
  const isShown = () => phone.text().includes('每日一句');
  return { phone, ...(await starts(() => phone, isShown)) };
}

async function main(): Promise<void> {
  const bare = await starts(
    () => phoneWith(smallest),
    (phone) => phone.text() === 'Quorvelin',
  );
  const cold = await starts(
    () => phoneWith(app),
    (phone) => phone.fields().length >= 2,
  );

  const other = await startsWithContent('xiaoyu');
  const { phone, ...warm } = await startsWithContent('manivanh');
  const visits = await visitTabs(phone);
  const files = moduleFiles(modules, join(app, SCRIPTS));
  const early = [...new Set([...warm.ran, ...other.ran])]
    .map((place) => files[place] ?? '')
    .filter((file) => LATER.some((pattern) => pattern.test(file)));

  const figures: Figure[] = [
    { name: 'smallest app: script work until its text', value: bare.first, unit: 'ms' },
    { name: 'script work until the sign-in screen', value: cold.first, unit: 'ms' },
    { name: "  times the smallest app's", value: cold.first / bare.first, unit: '', goal: 4 },
    { name: '  modules run', value: cold.ran.length, unit: 'modules', goal: 970 },
    { name: 'script work from stored content to the tabs', value: warm.first, unit: 'ms' },
    { name: "  times the sign-in screen's", value: warm.first / cold.first, unit: '', goal: 3 },
    { name: '  from there until rest', value: warm.rest, unit: 'ms' },
    {
      name: ['modules run by then that the first tab has no use for', ...early].join(' '),
      value: early.length,
      unit: 'modules',
      goal: 1,
    },
    await openSnapshot(phone),
    ...visits.map(
      ({ name, total }): Figure => ({ name: `first visit: ${name}`, value: total, unit: 'ms' }),
    ),
    {
      name: 'longest single task of these visits',
      value: Math.max(...visits.map(({ longest }) => longest)),
      unit: 'ms',
      goal: 50,
    },
  ];
  const troubles = [...phone.troubles, ...other.phone.troubles];
  if (troubles.length > 0) throw new Error(troubles.join('\n'));
  writeFileSync(out, JSON.stringify(figures));
  process.exit(0);
}

main().catch((error: Error) => {
  console.error(error);
  process.exit(1);
});
