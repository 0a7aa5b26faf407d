import { randomUUID } from 'node:crypto';
import { resolve } from 'node:path';
import type { BrowserContext, Page } from '@playwright/test';
import { build } from 'esbuild';
import { accountOf, type Who } from '../../sandbox/backend';
import type { Sandbox } from '../../sandbox/createSandbox';
import type { RunningSandbox } from '../../sandbox/server';
import type { TrialSwitches } from '../../src/platform/trialSwitches';
import { setTrial } from '../trial';
import type { EarlierUse } from './storeSession';

export interface StartOptions {
  /** "manivanh" (the default) learns Chinese, "xiaoyu" Lao; any account will do. Null: nobody. */
  as?: Who | null;
  /** Of the interface; Chinese when not given. */
  language?: 'zh' | 'lo';
  /** 1 is normal, 2 the largest that the app is made for. */
  textSize?: number;
  /** Where the app opens. With null the page waits, prepared, for a `goto`. */
  path?: string | null;
  /** The page's time is the sandbox's and can be moved with it. */
  clock?: boolean;
  /** The other tabs are prepared in the background, as they are for a person. */
  preload?: boolean;
  trial?: Partial<TrialSwitches>;
}

/** Keeps the preloader from adding to counted calls, and from using up planted faults. */
export const NO_PRELOADING = { network: 'lowData' } as const;

let storageScript: Promise<string> | undefined;

/** The app's own storage code, so that nothing here needs to know how it keeps its secrets. */
export async function bundleForPage(entry: string, globalName: string): Promise<string> {
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    globalName,
    // Required on the phone only.
    external: ['expo-crypto'],
    resolveExtensions: ['.web.ts', '.ts', '.js'],
    define: { __DEV__: 'false', 'process.env': '{}' },
  });
  return outputFiles.map(({ text }) => text).join('');
}

function openSession(sandbox: Sandbox, who: Who): EarlierUse['session'] {
  const account = accountOf(sandbox, who);
  const installationId = randomUUID();
  account.devices.unshift({
    installation_id: installationId,
    platform: 'android',
    device_name: 'Chromium',
    last_seen_at: sandbox.clock.iso(),
    revoked: false,
  });
  const refreshToken = sandbox.sessions.open(account.id, installationId).refresh_token;
  return { subjectId: account.id, refreshToken, installationId, learningLanguage: account.learns };
}

/** Opens the app in a fresh context, as on a phone where somebody has signed in before. */
export async function startApp(
  context: BrowserContext,
  { url, sandbox }: RunningSandbox,
  options: StartOptions = {},
): Promise<Page> {
  const { as = 'manivanh', language = 'zh', textSize = 1, path = '/', clock, preload } = options;
  if (clock) await context.clock.install({ time: sandbox.now() });
  if (textSize !== 1) {
    await context.addInitScript(`{
      const sheet = new CSSStyleSheet();
      sheet.replaceSync('html { font-size: ${textSize * 100}% }');
      document.adoptedStyleSheets.push(sheet);
    }`);
  }
  const page = await context.newPage();
  await setTrial(page, { ...(!preload && NO_PRELOADING), ...options.trial });

  const earlier: EarlierUse = {
    interfaceLanguage: language,
    session: as === null ? null : openSession(sandbox, as),
  };
  storageScript ??= bundleForPage(resolve(__dirname, 'storeSession.ts'), 'earlierUse');
  await page.goto(`${url}/__sandbox/blank`);
  await page.evaluate(
    `${await storageScript}; earlierUse.storeSession(${JSON.stringify(earlier)})`,
  );
  if (path !== null) await page.goto(url + path);
  return page;
}
