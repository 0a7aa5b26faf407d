import { resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { BrowserContext, CDPSession, Page } from '@playwright/test';
import type { RunningSandbox } from '../../sandbox/server';
import { bundleForPage, type StartOptions, startApp } from '../kit/startApp';
import type { Complain } from './findings';
import type * as InPage from './inPage';

interface Point {
  x: number;
  y: number;
}

const PHOTO = resolve(__dirname, '../../assets/favicon.png');
let eyes: Promise<string> | undefined;

/** The walker's hands and eyes. They wait for nothing, so that a step is cheap and may come too early. */
export class Phone {
  private constructor(
    readonly page: Page,
    private readonly devtools: CDPSession,
  ) {}

  static async start(
    context: BrowserContext,
    server: RunningSandbox,
    options: StartOptions,
    complain: Complain,
  ): Promise<Phone> {
    const page = await startApp(context, server, { ...options, path: null });
    eyes ??= bundleForPage(resolve(__dirname, 'inPage.ts'), 'walker');
    await page.addInitScript(`if (window === top) { ${await eyes}; window.walker = walker }`);
    page.on('pageerror', (error) => complain('uncaught error', error.stack || error.message));
    page.on('console', (message) => {
      if (message.text().includes('[error-boundary]')) complain('error page', message.text());
    });
    // A chooser or window may have gone with a reload before it is served.
    const gone = () => {};
    page.on('filechooser', (chooser) => chooser.setFiles(PHOTO).catch(gone));
    page.on('popup', (popup) => popup.close().catch(gone));
    await page.goto(server.url);
    return new Phone(page, await context.newCDPSession(page));
  }

  async ask<Name extends keyof typeof InPage>(
    name: Name,
    ...values: Parameters<(typeof InPage)[Name]>
  ): Promise<ReturnType<(typeof InPage)[Name]>> {
    const { result, exceptionDetails } = await this.devtools.send('Runtime.evaluate', {
      expression: `walker.${name}(...${JSON.stringify(values)})`,
      returnByValue: true,
      userGesture: true,
    });
    if (exceptionDetails) throw new Error(`${name}: ${exceptionDetails.exception?.description}`);
    return result.value;
  }

  private touch(type: 'touchStart' | 'touchMove' | 'touchEnd', point?: Point) {
    const touchPoints = point ? [{ x: point.x, y: point.y }] : [];
    return this.devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  }

  async tap({ x, y }: Point): Promise<void> {
    await this.ask('tap', x, y);
  }

  async hold(point: Point): Promise<void> {
    await this.touch('touchStart', point);
    await wait(650);
    await this.touch('touchEnd');
  }

  async swipe(from: Point, to: Point): Promise<void> {
    await this.touch('touchStart', from);
    for (const share of [0.1, 0.4, 0.7, 1]) {
      const along = (axis: keyof Point) => from[axis] + (to[axis] - from[axis]) * share;
      await this.touch('touchMove', { x: along('x'), y: along('y') });
    }
    await this.touch('touchEnd');
  }

  async type(field: Point, text: string): Promise<void> {
    await this.tap(field);
    await this.ask('selectAll');
    await this.page.keyboard.insertText(text);
  }

  async back(): Promise<void> {
    await this.page.keyboard.press('Escape');
  }
}
