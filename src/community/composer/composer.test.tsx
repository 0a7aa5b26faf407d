import { act, waitFor } from '@testing-library/react-native';
import { renderSocial } from '../../social/testing';
import { useComposer } from './useComposer';

jest.mock('../../startup/startupCacheInstance', () => ({
  startupCache: { discardSocial: () => {} },
}));

jest.mock('./usePhotoLibraryRequest', () => ({ usePhotoLibraryRequest: () => () => {} }));

const Blank = () => null;

let composer: ReturnType<typeof useComposer>;
function Composer() {
  composer = useComposer();
  return null;
}

test('a post that arrives under an opened conversation shows on the way back', async () => {
  const screens = { Chat: Blank, SocialMyPosts: Blank };
  const { navigation, sandbox, account } = renderSocial(Composer, { screens });
  const shown = () => navigation.getCurrentRoute()?.name;
  act(() => composer.write({ text: '慢慢来' }));
  await waitFor(() => expect(composer.canProceed).toBe(true));
  const posts = sandbox.world.community.own(account.id).length;
  act(() => composer.publish());
  act(() => navigation.navigate('Chat', { conversationId: 'one' }));
  await waitFor(() => expect(composer.draft.text).toBe(''));
  expect(sandbox.world.community.own(account.id)).toHaveLength(posts + 1);
  expect(shown()).toBe('Chat');
  act(() => navigation.goBack());
  expect(shown()).toBe('SocialMyPosts');
});
