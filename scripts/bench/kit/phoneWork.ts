// The script work of starts and of first visits to the tabs.
import { join } from 'node:path';
import type { Phone } from '../../../phone/Phone';
import { SCRIPTS } from '../../exportApp';
import type { Figure } from './bench';
import { measure, modules, phoneWith, showsContent, starts, tell, time } from './scriptWork';
import { moduleFiles } from './watchModules';
import type { Given } from './withoutJit';

export interface PhoneWork extends Given {
  /** Folder of the smallest app's export. */
  readonly smallest: string;
  readonly server: string;
}

/**
 * The snapshot is opened this often, and the fastest opening counts.
 */
const OPENINGS = 5;

/** Views of the other tabs, and the code for paying, maps, cameras and strokes. */
const LATER = [
  /^\/src\/(chat|community|dates|discovery|profile|translation)\/.*(Screen|Page|View|Content)\.tsx$/,
  /^\/src\/wallet\/(?!screens\.ts)|paymentSdk|stripe/,
  /^\/src\/platform\/map\/|react-native-maps|camera/i,
  /^\/src\/(hanzi\/strokes|platform\/recogniser)\/|hanzi-writer/,
];

/**
 * `scriptWork.ts` parses the same argument as it is imported, so the JSON must also hold `native`
 * and `out`. Without an argument the empty text makes `JSON.parse` throw.
 */
const { app, smallest, server }: PhoneWork = JSON.parse(process.argv[2] ?? '');

/** The bar's own tabs; screens have others. */
const tabsOf = (phone: Phone) =>
  phone.views().filter(({ props: { accessibilityRole, role, testID } }) => {
    return (accessibilityRole ?? role) === 'tab' && String(testID).startsWith('tab-');
  });

/** Goes through the tabs, from left to right. */
async function visitTabs(phone: Phone) {
  // Only the names are kept. Each tab's view is looked up again just before its tap, as the taps
  // before it may have changed what is drawn.
  const names = tabsOf(phone).map(({ props }) => props.testID);
  const visits: { name: string; total: number; longest: number }[] = [];
  for (const name of names) {
    const tab = tabsOf(phone).find(({ props }) => props.testID === name);
    // Cuts off "tab-", so "tab-chat" is told as "chat".
    if (tab) visits.push({ name: String(name).slice(4), ...(await measure(() => phone.tap(tab))) });
  }
  return visits;
}

/**
 * Reads through the store of the app that was started last, so no other phone may start between
 * this phone's last start and this call.
 */
async function openSnapshot(phone: Phone): Promise<Figure> {
  const store = modules.find('createSnapshotStorage')();
  let size = 0;
  const openings: number[] = [];
  while (openings.length < OPENINGS) {
    let text: string | null | undefined;
    const { total } = await measure(async () => {
      // `measure` adds up only what the clock reports as tasks, so the read has to begin inside
      // one.
      await time.task(() => {
        store.read().then((opened) => {
          text = opened;
        });
      });
      // Undefined means that the read has not ended yet. Null is an answer too: nothing was
      // stored, and the size becomes 0.
      await phone.until(() => text !== undefined, 'open the snapshot');
    });
    size = text?.length ?? 0;
    openings.push(total);
  }
  const name = `opening the stored snapshot (${Math.round(size / 1000)} kB)`;
  return { name, value: Math.min(...openings), unit: 'ms', goal: 100 };
}

/**
 * Signs in and visits the tabs first, so that the measured starts find stored content.
 */
async function startsWithContent(person: 'manivanh' | 'xiaoyu') {
  const phone = phoneWith(app, server);
  await phone.start();
  await phone.signIn(person);
  await visitTabs(phone);
  // What the screens show is stored a little later.
  await phone.pass(10_000);
  // Each round gets the same phone, which carries what it stored into the next start. The cold
  // starts make a new phone each time.
  return { phone, ...(await starts(() => phone, showsContent)) };
}

async function work() {
  const bare = await starts(
    () => phoneWith(smallest, server),
    (phone) => phone.text() === 'Quorvelin',
  );
  const cold = await starts(
    () => phoneWith(app, server),
    (phone) => phone.fields().length >= 2,
  );

  const other = await startsWithContent('xiaoyu');
  // Has to come after the other person's starts: `modules` belongs to the app started last, and
  // the visits, the file names and the snapshot below all go with this phone.
  const { phone, ...warm } = await startsWithContent('manivanh');
  // These are first visits because the last round of `starts` launched the app anew and let it
  // rest without tapping a tab.
  const visits = await visitTabs(phone);
  const files = moduleFiles(modules, join(app, SCRIPTS));
  // A module that ran for both people counts once. A place without a file becomes an empty text,
  // which none of the patterns matches.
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
  // `tell` ends the program with an error if either of these phones has noted a trouble.
  return { result: figures, phones: [phone, other.phone] };
}

tell(work());
