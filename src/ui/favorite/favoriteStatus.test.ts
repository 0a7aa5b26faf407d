/*
 * Sets combinations of facts against the one status each must yield, which fixes the order in
 * which the rules win over one another.
 */
import { type FavoriteFacts, favoriteStatus } from './favoriteStatus';

// With `busy` and `target: true`, an unselected item is still being added, but a selected one has
// reached its target and reads as reading.
test.each<[FavoriteFacts, string]>([
  [{ selected: false }, 'idle'],
  [{ selected: true }, 'selected'],
  [{ selected: null }, 'reading'],
  [{ selected: null, busy: true, error: true }, 'reading'],
  [{ selected: null, error: true }, 'retryAdd'],
  [{ selected: null, error: true, target: false }, 'retryRemove'],
  [{ selected: false, busy: true }, 'adding'],
  [{ selected: true, busy: true }, 'removing'],
  [{ selected: false, busy: true, target: true }, 'adding'],
  [{ selected: true, busy: true, target: true }, 'reading'],
  [{ selected: false, error: true }, 'retryAdd'],
  [{ selected: true, error: true }, 'retryRemove'],
  [{ selected: true, error: true, busy: true, uncertain: true }, 'checking'],
])('%j is %s', (facts, status) => {
  expect(favoriteStatus(facts)).toBe(status);
});
