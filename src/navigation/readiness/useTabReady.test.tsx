import { render } from '@testing-library/react-native';
import { ReadVisibilityProvider } from '../../core/query';
import { tabReadiness } from './tabReadiness';
import { useTabReady } from './useTabReady';

function Page({ ready, enabled }: { ready: boolean; enabled?: boolean | undefined }) {
  useTabReady('chats', ready, enabled);
  return null;
}

const page = (visible: boolean, ready: boolean, enabled?: boolean) => (
  <ReadVisibilityProvider enabled={visible}>
    <Page ready={ready} enabled={enabled} />
  </ReadVisibilityProvider>
);

test('only a visible page that speaks for its tab is heard', () => {
  const { rerender, unmount } = render(page(false, true));
  const heard = [tabReadiness.ready('chats')];
  for (const next of [
    page(true, true),
    page(false, false),
    page(true, false, false),
    page(true, false),
  ]) {
    rerender(next);
    heard.push(tabReadiness.ready('chats'));
  }
  expect(heard).toEqual([false, true, true, true, false]);

  rerender(page(true, true));
  unmount();
  expect(tabReadiness.ready('chats')).toBe(true);
});
