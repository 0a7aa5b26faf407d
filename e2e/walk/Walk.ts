// A seeded random walk through the signed-in app on a bad network. It goes in legs: open a screen,
// poke about while there is something new, then find the way back to the tabs. The seed fixes every
// choice, but not how far the app has got when a step comes, so a finding carries its own trail.
import { setTimeout as wait } from 'node:timers/promises';
import type { BrowserContext } from '@playwright/test';
import type { RunningSandbox } from '../../sandbox/server';
import type { TabsSwitch } from '../../sandbox/world/platform';
import { ANONYMOUS_ROUTES, SIGNED_IN_ROUTES } from '../../src/navigation/routes/routeNames';
import { Curiosity, HANDS_OVER, SIGNS_OUT } from './Curiosity';
import { Dice } from './dice';
import { Faults } from './faults';
import type { Complain, Finding } from './findings';
import type { Control, View } from './inPage';
import { Phone } from './Phone';
import { STARTS, type Start } from './starts';

export interface Plan {
  /** Also says who walks, in which language, and whether the app preloads. */
  seed: number;
  steps: number;
  /** The most steps between two starts. */
  leg?: number;
  starts?: readonly Start[];
  /** Also sends well-formed answers with a field missing, null or of the wrong kind. */
  spoil?: boolean;
  /** How long a blank screen or a closed door may last. It has to outlast a busy machine. */
  patienceMs?: number;
  onFinding?: (finding: Finding, phone: Phone) => Promise<void>;
}

/** Nobody looks at its pixels, and a quarter of them is drawn faster. */
export const WALKING_PHONE = { deviceScaleFactor: 1 };

const ALL_TABS: TabsSwitch = {
  tabs: ['learning', 'translate', 'community', 'discover', 'chats', 'profile'],
  default_tab: 'community',
};

const LONGEST_LEG = 60;
/** No leg can stack more screens; who passes more is going round. */
const DEEPEST = LONGEST_LEG + 5;
const GLANCE_MS = 30;
/** A send may have met the slowest of the faults just before the leg ended. */
const ARRIVAL_MS = 3000;
const SIGNED_OUT: string[] = ANONYMOUS_ROUTES.filter(
  (name) => !SIGNED_IN_ROUTES.some((other) => other === name),
);

export class Walk {
  steps = 0;
  readonly findings: Finding[] = [];
  readonly routes = new Set<string>();
  readonly faults: Faults;
  readonly curiosity: Curiosity;
  phone!: Phone;
  private view!: View;
  private readonly dice: Dice;
  private readonly trail: string[] = [];
  private readonly patienceMs: number;
  private reported = 0;

  constructor(
    private readonly context: BrowserContext,
    private readonly server: RunningSandbox,
    private readonly plan: Plan,
  ) {
    this.patienceMs = plan.patienceMs ?? 20_000;
    this.dice = new Dice(plan.seed);
    this.curiosity = new Curiosity(this.dice);
    this.faults = new Faults(plan, server.sandbox, this.complain, this.note);
  }

  private readonly note = (line: string) => void this.trail.push(line);

  private readonly complain: Complain = (broken, detail) => {
    if (this.findings.some((known) => known.broken === broken && known.detail === detail)) return;
    const route = this.view?.route ?? '';
    this.findings.push({ broken, detail, step: this.steps, route, trail: this.trail.slice(-60) });
  };

  async run(): Promise<Finding[]> {
    // The app takes them over at its next start, which is the walk's first reload.
    if (this.plan.seed % 7 < 2) this.server.sandbox.world.platform.setTabs(ALL_TABS);
    await this.signIn();
    while (this.steps < this.plan.steps) {
      await this.wander();
      await this.rest();
      await this.leave();
      await this.findSent();
    }
    return this.findings;
  }

  async signIn(): Promise<void> {
    const { seed } = this.plan;
    this.faults.losses.forget();
    Object.assign(this.faults, { weather: 'calm', offline: false, signOutAsked: false });
    await this.phone?.page.close();
    const options = {
      as: seed % 2 ? 'manivanh' : 'xiaoyu',
      language: seed & 2 ? 'lo' : 'zh',
      preload: seed % 3 !== 0,
      trial: { location: 'granted' },
    } as const;
    this.faults.loops.touched();
    this.phone = await Phone.start(this.context, this.server, options, this.complain);
    // Most walks spare the machine the motion.
    if (seed % 5 !== 0) await this.phone.page.emulateMedia({ reducedMotion: 'reduce' });
    if (!(await this.until(({ home }) => home, 60_000))) throw new Error('The app did not start.');
  }

  private async wander(): Promise<void> {
    const { dice, faults } = this;
    faults.weather = dice.weighted({ calm: 2, showers: 5, storm: 1, patchy: 2, outage: 1 });
    const [name, params] = dice.pick(this.plan.starts ?? STARTS);
    const { place } = this.view;
    await this.step(`open ${name}, ${faults.weather}`, () =>
      params ? this.phone.ask('open', name, params) : this.phone.ask('open', name),
    );
    await this.until((view) => view.place !== place && this.curiosity.hasNews(view), 1500);
    const leftHome = !this.view.home;
    const end = Math.min(this.steps + (this.plan.leg ?? LONGEST_LEG), this.plan.steps);
    for (let bored = 0; this.steps < end && bored < 8 && !(leftHome && this.view.home); ) {
      // What was asked for a moment ago may be about to be drawn.
      const hasNews = (view: View) => this.curiosity.hasNews(view);
      if (!hasNews(this.view) && Date.now() - faults.lastCallAt < 300)
        await this.until(hasNews, 400);
      bored = hasNews(this.view) ? 0 : bored + 1;
      await this.act();
    }
  }

  private async act(): Promise<void> {
    const { dice, faults, phone, curiosity } = this;
    if (faults.writeLost) {
      faults.writeLost = false;
      await wait(300);
      await this.until((view) => curiosity.retry(view) !== undefined, 1000);
      const retry = curiosity.retry(this.view);
      if (retry) return this.step(`retry "${retry.name}"`, () => phone.tap(retry));
    }

    const { view } = this;
    const deed = dice.weighted({
      press: view.controls.length > 0 ? 80 : 0,
      scroll: !view.scrolls ? 0 : curiosity.hasNews(view) ? 8 : 40,
      swipe: 3,
      back: 2,
      reload: 0.7,
      network: faults.offline ? 20 : 1.2,
      weather: faults.weather === 'outage' ? 20 : 2,
    });
    const spot = () => ({ x: dice.between(20, 340), y: dice.between(120, 640) });
    switch (deed) {
      case 'press':
        return this.press();
      case 'scroll':
        return this.step(deed, () => phone.ask('scroll', dice.pick([0.7, 0.7, 3, -1])));
      case 'swipe':
        return this.step(deed, () => phone.swipe(spot(), spot()));
      case 'back':
        return this.step(deed, () => phone.back());
      case 'reload':
        return this.reload();
      case 'network':
        return this.setOffline(!faults.offline);
      case 'weather':
        faults.weather = dice.weighted({ calm: 3, showers: 4, storm: 1, patchy: 1, outage: 1 });
        return this.note(faults.weather);
    }
  }

  private press(): Promise<void> {
    return this.use(this.curiosity.choose(this.view));
  }

  async use(control: Control): Promise<void> {
    const { phone, curiosity, view } = this;
    const what = `"${control.name}" (${control.kind})`;
    if (control.takes) {
      const text = curiosity.text(control, this.steps);
      return this.step(`type "${text.slice(0, 20)}" into ${what}`, () => phone.type(control, text));
    }
    const how = this.dice.weighted({ tap: 90, twice: 8, hold: 2 });
    await this.step(`${how} ${what}`, async () => {
      if (how === 'twice') await phone.tap(control);
      await (how === 'hold' ? phone.hold(control) : phone.tap(control));
    });
    if (HANDS_OVER.test(control.name)) this.faults.losses.pressed(view, this.view);
  }

  private reload(): Promise<void> {
    this.faults.effects.forget();
    return this.step('reload', async () => {
      await this.phone.page.reload();
      await this.until(({ controls }) => controls.length > 0);
    });
  }

  private setOffline(offline: boolean): Promise<void> {
    this.faults.offline = offline;
    if (offline) this.server.sandbox.world.realtime.closeSockets(1001);
    return this.step(offline ? 'offline' : 'online', () => this.phone.ask('setOffline', offline));
  }

  /** A loop shows only while nobody touches the app. */
  async rest(): Promise<void> {
    await wait(150);
    const end = Date.now() + 6000;
    while (this.faults.loops.suspicious && Date.now() < end) await wait(100);
  }

  /** Back has to lead to the tabs, or else some control that does; a good network is granted. */
  async leave(): Promise<void> {
    const { faults } = this;
    faults.weather = 'calm';
    if (faults.offline) await this.setOffline(false);
    const tried: string[] = [];
    const passed = new Set<string>();
    let progress = { turn: 0, at: Date.now() };
    let inVain = 0;
    for (let turn = 0; !this.view.home; turn += 1) {
      const { place, route, controls } = this.view;
      if (!passed.has(place) && passed.size < DEEPEST) progress = { turn, at: Date.now() };
      passed.add(place);
      if (turn - progress.turn > 10) {
        if (Date.now() - progress.at > this.patienceMs) {
          this.complain('no way out', `${route}: ${controls.map(({ name }) => name).join(', ')}`);
          await this.report();
          return this.signIn();
        }
        await wait(300);
      }
      if (inVain < 3 || controls.length === 0) {
        await this.step('back, to leave', () => this.phone.back());
        inVain = this.view.place === place ? inVain + 1 : 0;
        continue;
      }
      // Back may ask a question, which another back only takes away again: so their number varies.
      inVain = this.dice.between(0, 4);
      const exit = this.curiosity.exit(this.view, tried);
      tried.push(exit.kind);
      await this.step(`tap "${exit.name}" (${exit.kind}), to leave`, () => this.phone.tap(exit));
    }
    faults.effects.forget();
  }

  /** What was sent has arrived by now, or is still offered where it was written. */
  async findSent(): Promise<void> {
    const { losses } = this.faults;
    const end = Date.now() + ARRIVAL_MS;
    while (losses.missing.length > 0 && Date.now() < end) await wait(100);
    for (const { text, route, params } of losses.missing) {
      await this.step(`open ${route}, to find "${text.slice(0, 20)}"`, () =>
        this.phone.ask('open', route, ...(params ? [params] : [])),
      );
      const until = Date.now() + this.patienceMs;
      let found = false;
      while (!found && Date.now() < until) {
        await wait(100);
        found = await this.phone.ask('shows', text);
      }
      if (!found) this.complain('lost text', `${route}: ${text.slice(0, 40)}`);
      await this.leave();
    }
    losses.forget();
  }

  /** One deed, and then the judgement of what it has brought. */
  async step(what: string, deed: () => Promise<unknown>): Promise<void> {
    const { faults } = this;
    this.steps += 1;
    this.note(`${this.steps} ${this.view.route}: ${what}`);
    faults.loops.touched();
    if (SIGNS_OUT.test(what)) faults.signOutAsked = true;
    await deed();
    await wait(GLANCE_MS);
    this.view = await this.phone.ask('look');
    if (faults.loops.suspicious) await this.rest();
    if (this.view.controls.length === 0) await this.until((view) => view.controls.length > 0, 300);

    const stuck = this.view.blank && !(await this.until(({ blank }) => !blank));
    const { route, errorPage } = this.view;
    const signedOut = SIGNED_OUT.includes(route);
    if (route) this.routes.add(route);
    if (stuck) this.complain('blank screen', route);
    const isNews = !this.findings.some(({ broken }) => broken === 'error page');
    if (errorPage && isNews) this.complain('error page', route);
    if (signedOut && !faults.signOutAsked) this.complain('lost session', route);
    await this.report();
    if (stuck || signedOut || (errorPage && !route)) await this.signIn();
  }

  private async until(holds: (view: View) => boolean, ms = this.patienceMs) {
    const end = Date.now() + ms;
    for (;;) {
      this.view = await this.phone.ask('look');
      if (holds(this.view)) return true;
      if (Date.now() > end) return false;
      await wait(50);
    }
  }

  private async report(): Promise<void> {
    const fresh = this.findings.slice(this.reported);
    this.reported += fresh.length;
    for (const finding of fresh) await this.plan.onFinding?.(finding, this.phone);
  }
}
