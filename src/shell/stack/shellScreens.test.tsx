/*
 * Checks the screen tables of anonymous and signed-in sessions, then drives some signed-in screens
 * through a real native stack. `open` mounts one route as the whole history, `press` taps a button
 * by its accessible name, and `stack` reads back the routes that resulted. The closing table calls
 * `routeOptions` directly, without rendering.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Phone } from '../../design/testing';
import type { RootParams, SignedInRoute } from '../../navigation/routes/params';
import { ANONYMOUS_ROUTES, SIGNED_IN_ROUTES } from '../../navigation/routes/routeNames';
import { anonymousScreens } from './anonymousScreens';
import { routeOptions } from './routeOptions';
import { signedInScreens } from './signedInScreens';

jest.mock('../../startup/presentation/useNavigationPresentation', () => ({
  useNavigationPresentation: () => ({ account: 'me', learningLanguage: 'zh' }),
}));
/** Of a tab's page only its bar matters here. */
jest.mock('../../profile/tab/ProfilePage', () => {
  // Jest lifts the mock above the imports, so its factory may not use an imported name and has to
  // require the bar itself.
  const { AppTopAppBar } = require('../../ui/appBar/AppTopAppBar');
  return { ProfilePage: () => <AppTopAppBar variant="tab" /> };
});

test('every route has a screen, and keeps the same one', () => {
  const loaders = [
    ...ANONYMOUS_ROUTES.map((name) => anonymousScreens[name]),
    ...SIGNED_IN_ROUTES.map((name) => signedInScreens[name]),
  ];
  // A route added to or taken from either name list fails here until the number is changed too.
  expect(loaders).toHaveLength(105);
  for (const load of loaders) {
    expect(load()).toBeTruthy();
    // React takes a different component function for a different type and would remount the
    // screen, losing its state, so a loader must not build a new one per call.
    expect(load()).toBe(load());
  }
});

const Stack = createNativeStackNavigator<RootParams>();
const container = createNavigationContainerRef<RootParams>();

const Elsewhere = () => <Text>elsewhere</Text>;

/** Opens one screen with nothing below it. */
async function open(name: SignedInRoute, params?: object, lang: 'zh' | 'lo' = 'zh') {
  // The buttons under test navigate to these two routes, so both must exist; the filter prevents
  // registering the opened one twice, which the navigator rejects.
  const others = (['MainTabs', 'CourseCatalog'] as const).filter((other) => other !== name);
  render(
    <Phone speaks={lang}>
      <NavigationContainer
        ref={container}
        initialState={{ routes: [{ name, ...(params && { params }) }] }}
      >
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name={name} getComponent={signedInScreens[name]} />
          {others.map((other) => (
            <Stack.Screen key={other} name={other} component={Elsewhere} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </Phone>,
  );
  // The empty async act lets effects and promises started by mounting finish before the test goes
  // on.
  await act(async () => {});
}

const press = (name: string) =>
  act(async () => void fireEvent.press(screen.getByRole('button', { name })));
/**
 * Route keys are generated, so only names and params are compared.
 */
const stack = () => container.getRootState()?.routes.map(({ name, params }) => [name, params]);

test('a link that leads nowhere says where it led, and gives way to the tabs', async () => {
  await open('NotFound', { path: 'translate/image' });
  expect(screen.getByText('无法解析路由：translate/image')).toBeTruthy();
  await press('返回概览');
  // One entry, not two: the unknown route is replaced rather than left below the tabs.
  expect(stack()).toEqual([['MainTabs', undefined]]);
});

test.each([
  ['zh', '口语跟读', '返回', '浏览课程'],
  ['lo', 'ຝຶກເວົ້າ', 'ກັບຄືນ', 'ເບິ່ງຫຼັກສູດ'],
] as const)(
  'a page that is not open yet offers ways on (%s)',
  async (lang, heading, back, courses) => {
    await open('Shadow', undefined, lang);
    expect(screen.getByText(heading)).toBeTruthy();
    await press(courses);
    expect(stack()?.at(-1)).toEqual(['CourseCatalog', undefined]);
    // The history is now Shadow, CourseCatalog. Going back leaves Shadow alone, so its own back
    // button has nothing to return to and must put the tabs in its place.
    await act(async () => container.goBack());
    await press(back);
    expect(stack()).toEqual([['MainTabs', undefined]]);
  },
);

test("a tab's page as a screen of its own leads back to the tabs", async () => {
  await open('ProfileEntry');
  await press('返回');
  expect(stack()?.at(-1)).toEqual(['MainTabs', { screen: 'profile' }]);
});

// The same route changes its presentation by params alone: `gender` opens as a transparent modal,
// `bio` as an ordinary screen, and a chat is modal only when it carries a `discoveryTransition`.
test.each([
  ['SocialField', { field: 'gender' }, 'transparentModal'],
  ['SocialField', { field: 'bio' }, undefined],
  ['Chat', { conversationId: 'c', discoveryTransition: 't' }, 'transparentModal'],
  ['Chat', { conversationId: 'c' }, undefined],
] as const)('%s with %p', (name, params, presentation) => {
  const options = routeOptions(name) as (screen: object) => { presentation?: string };
  expect(options({ route: { key: 'k', name, params } }).presentation).toBe(presentation);
});
