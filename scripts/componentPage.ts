// One component, bundled for the browser in a second or two, on a page of its own.
import { readdirSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { basename, extname, resolve } from 'node:path';
import { build } from 'esbuild';
import { root } from './steps';

/**
 * esbuild tries these in order for an import without an extension, so the browser variant has to
 * come first: './Button' finds Button.web.tsx before Button.tsx.
 */
const EXTENSIONS = [
  '.web.tsx',
  '.web.ts',
  '.web.js',
  '.tsx',
  '.ts',
  '.jsx',
  '.mjs',
  '.js',
  '.json',
];

/** The files of the page by name: the script, and the fonts and pictures that it names. */
async function bundle(
  component: string,
  buildValues: Record<string, string>,
): Promise<Map<string, Uint8Array>> {
  // The spread comes last, so a caller's value replaces a default: passing NODE_ENV 'production'
  // wins over 'development' and also turns __DEV__ to false further down.
  const environment = Object.entries({
    NODE_ENV: 'development',
    EXPO_OS: 'web',
    EXPO_PUBLIC_API_URL: 'http://localhost',
    EXPO_PUBLIC_APP_ENV: 'development',
    ...buildValues,
  });
  // With write off, the result stays in memory and outdir only shapes the output paths. The longer
  // define keys win over 'process.env', which becomes an empty object, so a variable that nobody
  // defined reads as undefined instead of failing for want of process in the browser.
  const { outputFiles } = await build({
    stdin: {
      contents: `
        import { AppRegistry } from 'react-native';
        import Component from ${JSON.stringify(resolve(component))};
        AppRegistry.registerComponent('component', () => Component);
        AppRegistry.runApplication('component', { rootTag: document.getElementById('root') });`,
      resolveDir: root,
      loader: 'tsx',
    },
    bundle: true,
    write: false,
    outdir: resolve(root, 'dist/component'),
    publicPath: '/',
    format: 'iife',
    target: 'chrome110',
    jsx: 'automatic',
    sourcemap: 'inline',
    logLevel: 'error',
    nodePaths: [resolve(root, 'node_modules')],
    alias: { 'react-native': 'react-native-web' },
    conditions: ['browser', 'import', 'module'],
    mainFields: ['browser', 'module', 'main'],
    resolveExtensions: EXTENSIONS,
    loader: { '.js': 'jsx', '.ttf': 'file', '.wav': 'file', '.png': 'file', '.svg': 'file' },
    define: {
      __DEV__: String(buildValues.NODE_ENV !== 'production'),
      global: 'globalThis',
      ...Object.fromEntries(
        environment.map(([name, value]) => [`process.env.${name}`, JSON.stringify(value)]),
      ),
      'process.env': '{}',
    },
  });
  // Bare file names are enough as keys because publicPath makes the script ask for its fonts and
  // pictures directly under the root.
  return new Map(outputFiles.map(({ path, contents }) => [basename(path), contents]));
}

/**
 * esbuild gives this name to the output of an entry that came through stdin; PAGE must ask for
 * exactly that.
 */
const SCRIPT = 'stdin.js';

const PAGE = `<!doctype html><meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1">
<style>html,body,#root{height:100%;margin:0}#root{display:flex}</style>
<div id="root"></div><script src="/${SCRIPT}"></script>`;

/**
 * The empty key belongs to the page itself, since extname('') is ''. An extension that is not
 * listed gets no content-type header.
 */
const TYPES: Record<string, string> = {
  '': 'text/html',
  '.js': 'text/javascript',
  '.svg': 'image/svg+xml',
};

/**
 * The name is compared with the folder's listing and never joined into a path, so only direct
 * entries match: 'fonts/a.ttf' finds a.ttf.
 */
function publicFont(name: string): Buffer | undefined {
  const folder = resolve(root, 'public/fonts');
  const file = readdirSync(folder).find((each) => name === `fonts/${each}`);
  return file ? readFileSync(resolve(folder, file)) : undefined;
}

/**
 * The caller has to call close, because a listening server keeps the Node process alive.
 */
export interface ComponentPage {
  url: string;
  close(): void;
}

export async function serveComponent(
  component: string,
  buildValues: Record<string, string> = {},
): Promise<ComponentPage> {
  // Bundling happens once, before the server exists; a later change to the source shows only after
  // a new start.
  const files = await bundle(component, buildValues);
  const server = createServer((request, response) => {
    // '/stdin.js?v=1' becomes 'stdin.js', and '/' becomes '', which selects PAGE.
    const name = request.url?.slice(1).split('?')[0] ?? '';
    const content = name ? (files.get(name) ?? publicFont(name)) : PAGE;
    if (!content) {
      response.writeHead(404).end();
      return;
    }
    const type = TYPES[extname(name)];
    if (type) response.setHeader('content-type', `${type}; charset=utf-8`);
    response.end(content);
  });
  // Port 0 lets the system pick a free one, so the address can be read only after listening has
  // begun.
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}/`,
    close: () => server.close(),
  };
}
