import { act, renderHook } from '@testing-library/react-native';
import { networkState } from '../../core/network/networkState';
import { learningApi } from '../data/learningApi';
import { settle, testScope } from '../data/testing';
import { useBookmark } from './useBookmark';

const { scope: mockScope } = testScope();
jest.mock('../data/useLearningScope', () => ({ useLearningScope: () => mockScope }));
jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (effect: unknown) => require('react').useEffect(effect, [effect]),
}));

test('a bookmark is read once there is a network, and not again without one', async () => {
  const read = jest.spyOn(learningApi, 'bookmarked').mockResolvedValue(true);
  const become = (connectivity: 'online' | 'offline') =>
    act(async () => networkState.update({ connectivity }));
  await become('offline');
  const { result } = renderHook(() => useBookmark('word'));
  await act(settle);
  expect(read).not.toHaveBeenCalled();
  await become('online');
  await become('offline');
  expect(read).toHaveBeenCalledTimes(1);
  expect(result.current.state.value).toBe(true);
});
