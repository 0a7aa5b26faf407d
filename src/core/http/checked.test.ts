import { ValidationError } from '../errors/appError';
import { pathSegment } from './checked';

test.each(['a/../b?c#d', '%2e%2e', '好😀', '...'])('the id %p stays one segment', (id) => {
  const { pathname } = new URL(`https://api.test/posts/${pathSegment(id)}/like`);
  expect(pathname.split('/').map(decodeURIComponent)).toEqual(['', 'posts', id, 'like']);
});

test.each(['', '.', '..', '\uD83D'])('the id %j is refused', (id) => {
  expect(() => pathSegment(id)).toThrow(ValidationError);
});
