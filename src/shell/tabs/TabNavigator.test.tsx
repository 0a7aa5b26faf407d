import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { preloadRuntime } from '../../core/http/preloadRuntime';
import { QueryClientProvider, queryClient } from '../../core/query';
import { feedbackStore } from '../../design/feedback/feedbackStore';
import { Phone } from '../../design/testing';
import { tabReadiness } from '../../navigation/readiness/tabReadiness';
import type { TabParams } from '../../navigation/routes/params';
import { AuthContext, type AuthValue } from '../../startup/auth/AuthContext';
import { authCopy } from '../../startup/auth/authCopy';
import { PROMOTION_NAVIGATION } from '../../startup/tabs/navigationConfiguration';
import type { PresentationEntry } from '../../ui/gradient/surfaceCalls';
import { TabNavigator } from './TabNavigator';
import type { TabPreloadControllerProps } from './TabPreloadController';

const mockNow = {
  configuration: PROMOTION_NAVIGATION as object,
  learns: 'lo',
  controller: null as TabPreloadControllerProps | null,
  showsNatively: false,
  shown: [] as PresentationEntry[][],
  /** Where a screen reader was led. */
  led: [] as string[],
};
jest.mock('../../ui/gradient/preparedSurfaces', () => ({
  get supportsPreparedTabs() {
    return mockNow.showsNatively;
  },
  isNativeInputQuiet: () => true,
  prepareNativeTabSurface: async () => true,
  releaseNativeTabSurface() {},
  releaseNativeTabSurfaces() {},
  presentNativeTabViews: async (entries: PresentationEntry[]) => mockNow.shown.push(entries),
}));
jest.mock('../../platform/accessibility', () => ({
  ...jest.requireActual('../../platform/accessibility'),
  focusForScreenReader: (view: { props: { testID: string } } | null) =>
    view && mockNow.led.push(view.props.testID),
}));
const mockTags = new Map<unknown, number>();
jest.mock('../../platform/viewTag', () => ({
  nativeViewTag(view: unknown) {
    if (!mockTags.has(view)) mockTags.set(view, mockTags.size + 1);
    return mockTags.get(view);
  },
}));
jest.mock('../../startup/tabs/appNavigation', () => ({
  activeNavigation: () => mockNow.configuration,
  checkAppNavigationUpdate: async () => true,
}));
jest.mock('../../startup/presentation/useNavigationPresentation', () => ({
  useNavigationPresentation: () => ({ account: 'noy', learningLanguage: mockNow.learns }),
}));
jest.mock('../../startup/startupCacheInstance', () => ({
  startupCache: { view: () => 'dates' },
}));
jest.mock('./TabPreloadController', () => {
  const { TabPreloadController } = jest.requireActual('./TabPreloadController');
  return {
    TabPreloadController: (props: TabPreloadControllerProps) => {
      mockNow.controller = props;
      return TabPreloadController(props);
    },
  };
});
jest.mock('../preload/PreloadRun', () => ({
  PreloadRun: class {
    begin() {}
    end() {}
  },
}));
jest.mock('../../account/reads/useAccountNumber', () => ({
  useAccountNumber: () => ({ account: null }),
}));
jest.mock('../../social/queries/useSocialQuery', () => ({ useSocialData: () => undefined }));
/** A page shows its route and opens the menu. */
jest.mock('./tabPages', () => {
  const { useRoute } = require('@react-navigation/native');
  const { Text } = require('react-native');
  const { useTabMenu } = require('../../ui/appBar/appBarContexts');
  const Page = () => (
    <Text testID="page" onPress={useTabMenu()}>
      {useRoute().name}
    </Text>
  );
  return { tabPages: new Proxy({}, { get: () => () => Page }) };
});

const container = createNavigationContainerRef<TabParams>();
/** A menu opens only over the screen that is known to be the current one. */
const reportRoute = () => feedbackStore.setRoute(container.getCurrentRoute()?.key ?? '');
const session = { status: 'authenticated', subjectId: 'noy' };
const service = { getGeneration: () => 1, getSnapshot: () => session };
const refreshSession = jest.fn(async () => {});

let refresh: () => Promise<void>;

async function open(lang: 'zh' | 'lo' = 'zh') {
  const tree = () => (
    <Phone speaks={lang}>
      <AuthContext value={{ session, service, refreshSession } as unknown as AuthValue}>
        <NavigationContainer ref={container} onReady={reportRoute} onStateChange={reportRoute}>
          <QueryClientProvider client={queryClient}>
            <TabNavigator />
          </QueryClientProvider>
        </NavigationContainer>
      </AuthContext>
    </Phone>
  );
  const { unmount, rerender } = render(tree());
  refresh = async () => {
    rerender(tree());
    await act(async () => {});
  };
  await act(async () => {});
  return unmount;
}

const pages = () =>
  screen
    .queryAllByTestId('page', { includeHiddenElements: true })
    .map(({ props }) => props.children);
const press = (tab: string) =>
  act(async () => void fireEvent.press(screen.getByTestId(`tab-${tab}`)));
const menu = async () => {
  await act(async () => void fireEvent.press(screen.getByText('learn-lao')));
  await pass(400);
};
const pass = (ms: number) => act(async () => void jest.advanceTimersByTime(ms));

beforeEach(() => {
  jest.useFakeTimers();
  tabReadiness.reset();
  const configuration = PROMOTION_NAVIGATION;
  Object.assign(mockNow, { configuration, learns: 'lo', showsNatively: false, shown: [], led: [] });
});
afterEach(() => jest.useRealTimers());

const READY = {
  dataReady: true,
  mediaReady: true,
  renderReady: true,
  refreshing: false,
  degraded: false,
  missing: [],
};
const FEW = { version: 3, tabs: ['chats', 'learning', 'profile'], default_tab: 'chats' };
const NAMED = {
  version: 4,
  tabs: ['community', 'learning', 'chats'],
  default_tab: 'learning',
  labels: { community: { zh: '圈子' } },
};
test.each([
  ['学老挝语 翻译 发现 消息 我的', 'learn-lao', PROMOTION_NAVIGATION, 'zh', 'lo'],
  ['消息 学中文 我的', 'chats', FEW, 'zh', 'zh'],
  ['ຂໍ້ຄວາມ ຮຽນພາສາຈີນ ໂປຣໄຟລ໌', 'chats', FEW, 'lo', 'zh'],
  ['圈子 学中文 消息', 'learn-zh', NAMED, 'zh', 'zh'],
  ['ໝູ່ເພື່ອນ ຮຽນພາສາຈີນ ຂໍ້ຄວາມ', 'learn-zh', NAMED, 'lo', 'zh'],
] as const)('%s opens with %s', async (titles, first, configuration, lang, learns) => {
  Object.assign(mockNow, { configuration, learns });
  await open(lang);
  expect(pages()).toEqual([first]);
  const tabs = within(screen.getByTestId('bottom-tab-bar')).getAllByRole('tab');
  expect(tabs.map((tab) => within(tab).getByText(/./).props.children).join(' ')).toBe(titles);
});

test('back leads through the tabs in the order they were seen', async () => {
  await open();
  await press('discover');
  expect(tabReadiness.selected()).toBe('dates');
  await press('chats');
  expect(pages()).toEqual(['learn-lao', 'discover', 'chats']);
  const seen = [];
  while (container.canGoBack()) {
    await act(async () => container.goBack());
    seen.push(container.getCurrentRoute()?.name);
  }
  expect(seen).toEqual(['discover', 'learn-lao']);
  expect(tabReadiness.selected()).toBe('learning');
});

test('who changes what they learn stays on the learning tab', async () => {
  await open();
  await press('profile');
  await press('learn-lao');
  mockNow.learns = 'zh';
  await refresh();
  expect(container.getCurrentRoute()?.name).toBe('learn-zh');
  await act(async () => container.goBack());
  expect(container.getCurrentRoute()?.name).toBe('profile');
});

test('a prepared tab shows natively before the navigator gets there', async () => {
  mockNow.showsNatively = true;
  await open();
  await press('chats');
  await press('learn-lao');
  for (const page of screen.getAllByTestId('page', { includeHiddenElements: true })) {
    fireEvent(page, 'layout', { nativeEvent: { layout: { width: 360, height: 600 } } });
  }
  expect(screen.getAllByTestId('page').map(({ props }) => props.children)).toEqual(['learn-lao']);
  tabReadiness.configure(['chats']);
  tabReadiness.track('chats', () => READY);
  mockNow.shown = [];
  await press('chats');
  const scenes = mockNow.shown.map((entries) =>
    entries.find(([, on, settled]) => on && settled !== undefined),
  );
  const tag = scenes[0]?.[0];
  expect(scenes).toEqual([
    [tag, 1, 0],
    [tag, 1, 1],
  ]);
});

test('a hidden tab that was asked for gets its page in a quiet moment', async () => {
  await open();
  await act(async () => {
    tabReadiness.requestScene('chats');
    mockNow.controller?.prepareScene('chats');
  });
  expect(pages()).toEqual(['learn-lao']);
  await pass(1000);
  expect(pages()).toEqual(['learn-lao', 'chats']);
  await act(async () => tabReadiness.releaseUnvisitedScenes());
  expect(pages()).toEqual(['learn-lao']);

  await press('chats');
  await press('learn-lao');
  await act(async () => tabReadiness.releaseUnvisitedScenes());
  expect(pages()).toEqual(['learn-lao', 'chats']);
});

test('an open menu counts as one interaction until it has gone', async () => {
  const before = preloadRuntime.foregroundInteractions();
  const held = () => preloadRuntime.foregroundInteractions() - before;
  const unmount = await open();
  await menu();
  expect(screen.getByTestId('profile-row-settings')).toBeTruthy();
  expect(held()).toBe(1);
  await act(
    async () => void fireEvent(screen.getByTestId('profile-home-sheet'), 'accessibilityEscape'),
  );
  await pass(2000);
  expect(held()).toBe(0);
  await menu();
  unmount();
  expect(held()).toBe(0);
});

test('a screen reader is led into the menu, and back to the control that opened it', async () => {
  await open();
  const currentTarget = { props: { testID: 'the control' } };
  await act(async () => void fireEvent.press(screen.getByText('learn-lao'), { currentTarget }));
  await pass(400);
  expect(mockNow.led).toEqual(['profile-home-sheet']);
  await act(
    async () => void fireEvent(screen.getByTestId('profile-home-sheet'), 'accessibilityEscape'),
  );
  expect(mockNow.led).toEqual(['profile-home-sheet', 'the control']);
});

test("a row of one's own account tries to restore the sign-in while there is none", async () => {
  await open();
  await menu();
  await act(async () => void fireEvent.press(screen.getByText('我的收藏')));
  expect(refreshSession).toHaveBeenCalledTimes(1);
  await pass(2000);
  expect(feedbackStore.getSnapshot().active?.message).toBe(authCopy.zh.restoreFailed);
});
