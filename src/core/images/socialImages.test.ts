/*
 * Checks which image addresses may be loaded publicly, how query keys are built and how a variant
 * is picked. The table runs one function over pairs of path and production flag.
 */
import { publicSocialImageUrl, socialImageQueryKey, socialImageUrl } from './socialImages';

const LOCAL = '/api/v1/social/public-images/7';

test.each([
  ['https://img.test/7.png', true, 'https://img.test/7.png'],
  ['http://img.test/7.png', false, undefined],
  ['/api/v1/account/7', false, undefined],
  [LOCAL, true, undefined],
  [LOCAL, false, `http://localhost:8080${LOCAL}`],
])('%s, in production %s: %s', (path, isProduction, expected) => {
  // The base address ends in a slash and the path starts with one; the expected result has just
  // one between them.
  const config = { appEnv: 'staging', logLevel: 'info', apiBaseUrl: 'http://localhost:8080/' };
  expect(publicSocialImageUrl(path, { ...config, isProduction } as never)).toBe(expected);
});

test('query keys and variants', () => {
  expect(socialImageQueryKey('a')).toEqual(['image', 'a']);
  // Only a variant left out shortens the key: 0 and null stay in it.
  expect(socialImageQueryKey('a', 0)).toEqual(['image', 'a', 0]);
  expect(socialImageQueryKey('a', null)).toEqual(['image', 'a', null]);
  const item = { image_urls: { original: 'o', avatar: 'a' } };
  expect([socialImageUrl(item), socialImageUrl(item, 'avatar')]).toEqual(['o', 'a']);
  expect([socialImageUrl(item, 'feed'), socialImageUrl(undefined)]).toEqual(['', '']);
});
