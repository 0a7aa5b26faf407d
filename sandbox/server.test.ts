import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type RunningSandbox, startServer } from './server';

let folder: string;
let server: RunningSandbox;

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'web-'));
  mkdirSync(join(folder, 'web'));
  writeFileSync(join(folder, 'web/index.html'), 'the app');
  for (const name of ['secret', 'secret.json']) writeFileSync(join(folder, name), 'a secret');
  server = await startServer({ web: { folder: join(folder, 'web'), placeholder: '-' } });
});

afterAll(async () => {
  await server.close();
  rmSync(folder, { recursive: true });
});

/** Asks for exactly this path, which other clients would tidy up first. */
const ask = (path: string, headers: Record<string, string>) =>
  new Promise<string>((resolve, reject) => {
    const { port } = new URL(server.url);
    get({ host: '127.0.0.1', port, path, headers }, async (response) => {
      let body = '';
      for await (const part of response.setEncoding('utf8')) body += part;
      resolve(`${response.statusCode} ${body}`.trim());
    }).on('error', reject);
  });

const CODES = '/__sandbox/outbox';

test.each<[string, string, Record<string, string>, RegExp]>([
  ['the app', '/settings', {}, /^200 the app$/],
  ['a file outside the web folder', '/..%2fsecret', {}, /^200 the app$/],
  ['another one', '/../..%5c/%2e%2e/secret.json', {}, /^404$/],
  ['its own page', CODES, { host: 'localhost:4173', 'sec-fetch-site': 'same-origin' }, /^200 {/],
  ['the emulator', CODES, { host: '10.0.2.2:4174' }, /^200 {/],
  ['its own page, by number', CODES, { host: '0.0.0.0:1', origin: 'http://0.0.0.0:1' }, /^200 {/],
  ['a page of another site', CODES, { 'sec-fetch-site': 'cross-site' }, /^403$/],
  ['one whose browser says no more', CODES, { origin: 'https://evil.example' }, /^403$/],
  ['a page without an origin', CODES, { origin: 'null' }, /^403$/],
  ['a stranger’s name for this machine', CODES, { host: 'evil.example:4173' }, /^403$/],
  ['such a name like a number', CODES, { host: '127.0.0.1.evil.example' }, /^403$/],
])('%s', async (_, path, headers, answer) => {
  expect(await ask(path, headers)).toMatch(answer);
});

test('beside another server it takes a free port, and pages of this machine may read it', async () => {
  const port = Number(new URL(server.url).port);
  const second = await startServer({ port, openToOrigins: true });
  const readers = ['http://localhost:8082', 'https://evil.example'].map(async (origin) => {
    const { headers } = await fetch(second.url + CODES, { headers: { origin } });
    return [headers.get('access-control-allow-origin'), headers.get('vary')];
  });
  expect(await Promise.all(readers)).toEqual([
    ['http://localhost:8082', 'origin'],
    [null, null],
  ]);
  expect(second.url).not.toBe(server.url);
  await second.close();
});
