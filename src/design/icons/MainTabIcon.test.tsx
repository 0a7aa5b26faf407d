/*
 * Checks which of two ways a tab glyph is drawn, the phone's own view or an SVG drawing, and what
 * the phone's view receives. The module lookup is mocked as supported for the rendering tests; the
 * last test loads the icon module afresh with other answers.
 */
import { render } from '@testing-library/react-native';
import { MainTabIcon } from './MainTabIcon';

jest.mock('../../platform/nativeModules', () => ({
  optionalNativeModule: jest.fn(() => ({ supported: true })),
  nativeModuleView: () => 'PhoneIcon',
}));

// `pointerEvents` leads to the drawing even with the value the phone's view sets itself, because
// the choice goes by the property's name.
test.each([
  ['phone', {}],
  ['phone', { accessible: false, testID: 'glyph' }],
  ['drawing', { accessible: true }],
  ['drawing', { pointerEvents: 'none' }],
] as const)('the %s draws a glyph with the properties %j', (view, props) => {
  const tree = render(<MainTabIcon name="search" color="#12A179" {...props} />).toJSON();
  const type = expect.stringMatching(view === 'phone' ? /^PhoneIcon$/ : /^RNSVG/);
  expect(tree).toMatchObject({ type });
});

test('the phone gets the colour as a number and a view that nobody can touch', () => {
  // The stroke width is given as text on purpose: the phone's view must get the number 2.1.
  const icon = <MainTabIcon name="heart" color="#12A179" size={22} strokeWidth="2.1" filled />;
  expect(render(icon).toJSON()).toMatchObject({
    props: {
      iconColor: expect.any(Number),
      strokeWidth: 2.1,
      filled: true,
      pointerEvents: 'none',
      importantForAccessibility: 'no-hide-descendants',
      style: { width: 22, height: 22 },
    },
  });
});

test.each([
  [true, { supported: true }],
  [false, { supported: false }],
  [false, null],
])('the phone can draw: %p, with the module %j', (available, found) => {
  // The isolated registry would otherwise load a second copy of React Native, so the one already
  // loaded is handed in.
  const reactNative = require('react-native');
  // Availability is worked out once, as the module loads, so each case needs a fresh registry and
  // must set the mock's answer before requiring the icon.
  jest.isolateModules(() => {
    jest.doMock('react-native', () => reactNative);
    require('../../platform/nativeModules').optionalNativeModule.mockReturnValue(found);
    expect(require('./NativeTabIcon').nativeTabIconsAvailable).toBe(available);
  });
});
