/*
 * Renders the hook for a bookmark with no initial value, fails its first reads while offline, and
 * then lets the network return. Nothing calls `load` by hand: the value must come through the
 * hook's own recovery.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { NetworkError } from '../../core/errors/appError';
import { networkState } from '../../core/network/networkState';
import { learningApi } from '../data/learningApi';
import { settle, testScope } from '../data/testing';
import { favoriteOf, useBookmark } from './useBookmark';

const { scope: mockScope } = testScope();
// Jest lifts this call above the constant, which works because the scope is read only when the
// hook runs.
jest.mock('../data/useLearningScope', () => ({ useLearningScope: () => mockScope }));
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  // No navigator is rendered, so focus is played by a plain effect.
  useFocusEffect: (effect: unknown) => require('react').useEffect(effect, [effect]),
}));

test('a bookmark that could not be read comes with the network, and no failure shows', async () => {
  const read = jest.spyOn(learningApi, 'bookmarked').mockRejectedValue(new NetworkError());
  networkState.update({ connectivity: 'offline', foreground: true });
  const { result } = renderHook(() => useBookmark('word'));
  await act(settle);
  expect(favoriteOf(result.current)).toMatchObject({ selected: null, error: false });

  read.mockResolvedValue(true);
  act(() => networkState.update({ connectivity: 'online' }));
  await waitFor(() => expect(favoriteOf(result.current).selected).toBe(true));
});
