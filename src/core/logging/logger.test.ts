import { createLogger, setLogLevel } from './logger';
import { REDACTED, redactValue } from './redact';

/** The value inside as many nested lists. */
const nested = (depth: number, value: unknown): unknown =>
  depth === 0 ? value : [nested(depth - 1, value)];

test.each([
  [
    'sensitive keys in any spelling',
    {
      refresh_token: 'a',
      'X-Auth': 1,
      businessCode: null,
      author: ['b'],
      kind: 'c',
    },
    {
      refresh_token: REDACTED,
      'X-Auth': REDACTED,
      businessCode: REDACTED,
      author: REDACTED,
      kind: 'c',
    },
  ],
  [
    'credential texts',
    ['Bearer abc', 'basic  eA==', 'Bearer', 'a Bearer b'],
    [REDACTED, REDACTED, 'Bearer', 'a Bearer b'],
  ],
  ['a credential text below the cut', nested(9, 'bearer x'), nested(7, REDACTED)],
  ['an object at the cut', nested(7, { password: 'x' }), nested(7, REDACTED)],
  [
    'the last object searched',
    nested(6, { password: 'x', n: 1 }),
    nested(6, { password: REDACTED, n: 1 }),
  ],
  [
    'a key that would set the prototype',
    JSON.parse('{"__proto__":{"pin":1}}'),
    JSON.parse('{"__proto__":{"pin":1}}'),
  ],
  ['no object', 5, 5],
])('redacts %s', (_name, value, expected) => {
  expect(redactValue(value)).toEqual(expected);
});

test('drops lines below the threshold and survives any context', () => {
  const lines: unknown[][] = [];
  const write = (...parts: unknown[]) => lines.push(parts);
  jest.spyOn(console, 'log').mockImplementation(write);
  jest.spyOn(console, 'warn').mockImplementation(write);
  const log = createLogger('http');
  const circular: Record<string, unknown> = {};
  circular.self = circular;
  const hostile = Object.defineProperty({}, 'x', {
    enumerable: true,
    get: () => {
      throw new Error('no');
    },
  });

  log.debug('dropped');
  log.info('kept', 0);
  log.warn('circular', circular);
  log.warn('hostile', hostile);
  setLogLevel('warn');
  log.info('dropped');

  expect(lines.map((line) => line.slice(0, 2))).toEqual([
    ['[INFO][http]', 'kept'],
    ['[WARN][http]', 'circular'],
    ['[WARN][http]', 'hostile'],
  ]);
  expect(lines[0]?.[2]).toBe('');
  setLogLevel('info');
  jest.restoreAllMocks();
});
