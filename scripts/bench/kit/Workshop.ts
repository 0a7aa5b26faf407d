import { type Browser, type BrowserContext, chromium } from '@playwright/test';
import { launchOptions, PHONE } from '../../../e2e/kit/phone';
import { startApp } from '../../../e2e/kit/startApp';
import { startServer } from '../../../sandbox/server';
import { serveComponent } from '../../componentPage';
import { ownFolder, runAlone } from '../../steps';
import { API_PLACEHOLDER, ownWebBuild } from '../../webBuild';
import type { Figure, Measure } from './bench';

/** tsx wraps named functions in this helper, also those that are sent into the page. */
const NAMING_HELPER = 'globalThis.__name = (named) => named';

/** Holds the one build and the one browser of a run, and clears up after each measurement. */
export class Workshop {
  private readonly folder = ownFolder('web');
  private built: Promise<void> | undefined;
  private browser: Promise<Browser> | undefined;

  async run(measure: Measure): Promise<Figure[]> {
    const server = await startServer({
      web: { folder: this.folder, placeholder: API_PLACEHOLDER },
    });
    const closers: (() => unknown)[] = [server.close];
    const phone = async (): Promise<BrowserContext> => {
      this.browser ??= chromium.launch(launchOptions());
      const context = await (await this.browser).newContext({ ...PHONE, baseURL: server.url });
      closers.unshift(() => context.close());
      await context.addInitScript(NAMING_HELPER);
      return context;
    };
    try {
      return await measure({
        sandbox: server.sandbox,
        start: async (options) => {
          this.built ??= runAlone(ownWebBuild(this.folder));
          await this.built;
          return startApp(await phone(), server, options);
        },
        async component(file) {
          const served = await serveComponent(file, { NODE_ENV: 'production' });
          closers.push(served.close);
          const page = await (await phone()).newPage();
          await page.goto(served.url);
          return page;
        },
      });
    } finally {
      for (const close of closers) await close();
    }
  }

  async close(): Promise<void> {
    await (await this.browser)?.close();
  }
}
