/*
 * Runs the back hooks inside a real native stack and compares the routes that are left. `open`
 * builds the stack from route names, and the screens put what their hooks return into module
 * variables, from which the tests call it. Leaving a sheet takes two steps: the attempt hides it,
 * and `onExited`, called by hand here, lets the route go.
 */
import {
  createNavigationContainerRef,
  NavigationContainer,
  StackActions,
  usePreventRemove,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { I18nContext, type I18nValue } from '../../core/i18n/context';
import { useBackStep } from './useBackStep';
import { useGoBack } from './useGoBack';
import { useQuestionInFront } from './useQuestionInFront';
import { type SheetRoute, useSheetRoute } from './useSheetRoute';

/**
 * The registered back button handlers; a press is played by calling them. The name must begin with
 * `mock`, or Jest refuses it inside the hoisted factory below.
 */
const mockBack = new Set<() => boolean>();
jest.mock('../../platform/backHandler', () => ({
  onBackPress: (handler: () => boolean) => {
    mockBack.add(handler);
    return () => mockBack.delete(handler);
  },
}));

type Routes = Record<'MainTabs' | 'Page' | 'Form' | 'Sheet' | 'Other', undefined>;
const Stack = createNativeStackNavigator<Routes>();
const container = createNavigationContainerRef<Routes>();
const Empty = () => null;
const asked = jest.fn();
/**
 * Set anew at each render of the sheet, so after `act` it holds the current `visible`.
 */
let sheet: SheetRoute;
let goBack: () => void;

/**
 * Its step answers undefined, not false, so it takes the press whenever the screen is focused.
 */
function Page() {
  goBack = useGoBack();
  useBackStep(() => {});
  return null;
}

/**
 * Holds back each removal, as if it were half filled; `asked` stands for its own dialog.
 */
function Form() {
  const ask = useQuestionInFront(asked);
  usePreventRemove(true, ({ data }) => void ask(data.action));
  return null;
}

function Sheet({ locked }: { locked: boolean }) {
  sheet = useSheetRoute({ fallback: 'MainTabs', locked });
  return null;
}

/**
 * `names` lists the routes from the bottom up, and the last one is in front, since the state has
 * no index.
 */
async function open(names: string, locked = false) {
  const routes = names.split(' ').map((name) => ({ name }));
  render(
    <I18nContext value={{ lang: 'zh' } as I18nValue}>
      <NavigationContainer ref={container} initialState={{ routes }}>
        <Stack.Navigator>
          <Stack.Screen name="MainTabs" component={Empty} />
          <Stack.Screen name="Other" component={Empty} />
          <Stack.Screen name="Page" component={Page} />
          <Stack.Screen name="Form" component={Form} />
          <Stack.Screen name="Sheet">{() => <Sheet locked={locked} />}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </I18nContext>,
  );
  await act(async () => {});
}

const stack = () =>
  container
    .getRootState()
    ?.routes.map(({ name }) => name)
    .join(' ');

// In the third case the page lies under `Other`: its handler answers false and `goBack` does
// nothing, so the stack stays whole. In the second nothing lies beneath, so `MainTabs` takes its
// place.
test.each([
  ['Other Page', 'Other', true],
  ['Page', 'MainTabs', true],
  ['MainTabs Page Other', 'MainTabs Page Other', false],
])('going back from the page of "%s" leaves "%s"', async (before, after, takesBackButton) => {
  await open(before);
  expect([...mockBack].some((handler) => handler())).toBe(takesBackButton);
  act(goBack);
  expect(stack()).toBe(after);
});

const reset = () => container.reset({ routes: [{ name: 'Other' }] });

// In the fifth case the sheet is not in front when it has slid out, so a pop aimed at its own key
// takes it from beneath `Other`.
test.each([
  ['back', 'MainTabs Other Sheet', () => container.goBack(), 'MainTabs Other'],
  ['a reset', 'MainTabs Sheet', reset, 'Other'],
  ['closing', 'Other Sheet', () => sheet.close(), 'Other'],
  ['closing with nothing beneath', 'Sheet', () => sheet.close(), 'MainTabs'],
  ['closing beneath a screen', 'MainTabs Sheet Other', () => sheet.close(), 'MainTabs Other'],
  ['a way of its own', 'MainTabs Sheet', () => sheet.closeThen(reset), 'Other'],
])('%s waits until the sheet has slid out', async (_, before, leave, after) => {
  await open(before);
  act(leave);
  expect([sheet.visible, stack()]).toEqual([false, before]);
  act(sheet.onExited);
  expect(stack()).toBe(after);
});

// The held `popTo` was meant for a stack with the sheet on top. By `onExited` the top is `Other`,
// so the held action is dropped and just the sheet goes.
test('a conversation that a message opens over a sheet outlives it', async () => {
  await open('MainTabs Sheet');
  act(() => container.dispatch(StackActions.popTo('MainTabs')));
  act(() => container.navigate('Other'));
  act(sheet.onExited);
  expect(stack()).toBe('MainTabs Other');
});

test('a half-filled form asks whoever leaves it, but not whoever looks at a message', async () => {
  await open('MainTabs Form');
  // Both calls share one tick: the hook compares the navigation state after a microtask, finds it
  // changed by `navigate` and does not ask.
  await act(async () => {
    container.dispatch(StackActions.popTo('MainTabs'));
    container.navigate('Other');
  });
  // The first step back removes `Other` and asks nothing; the second meets the form itself and
  // asks once.
  await act(async () => container.goBack());
  expect([asked.mock.calls.length, stack()]).toEqual([0, 'MainTabs Form']);
  await act(async () => container.goBack());
  expect([asked.mock.calls.length, stack()]).toEqual([1, 'MainTabs Form']);
});

test('a locked sheet stays', async () => {
  await open('MainTabs Sheet', true);
  act(() => container.goBack());
  expect([sheet.visible, stack()]).toEqual([true, 'MainTabs Sheet']);
});
