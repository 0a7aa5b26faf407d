/*
 * Checks the pure rules behind a card's look without rendering anything: when it has a border,
 * when it is dimmed and which style keys a caller may set.
 */
import { CARD_ROLES } from '../../design/theme/roles/surfaces';
import { cardLook, splitCardStyle } from './cardLook';

/**
 * Neutral input that each case overrides. An undefined surface counts like a page, hence the
 * border in the first case.
 */
const plain = { surface: undefined, mainTabLook: false, disabled: false, busy: false };

test.each([
  [1, {}],
  [1, { surface: 'page' }],
  [0, { surface: 'subtle' }],
  [0, { surface: 'canvas' }],
  [1, { surface: 'canvas', variant: 'outlined' }],
  [0, { variant: 'outlined', mainTabLook: true }],
] as const)('a border of %i for a card with %j', (width, input) => {
  const look = cardLook(CARD_ROLES, { ...plain, ...input });
  expect(look.borderWidth).toBe(width);
  // Content stands in one place with or without a border.
  expect(look.borderWidth + look.padding).toBe(16);
});

test.each([
  [0.55, { disabled: true }],
  [1, { disabled: true, busy: true }],
])('opacity %d for %j', (opacity, input) => {
  expect(cardLook(CARD_ROLES, { ...plain, ...input }).frame.opacity).toBe(opacity);
});

test('a style places the card and arranges its content, but leaves its look alone', () => {
  const style = {
    marginTop: 8,
    flex: 1,
    minHeight: 90,
    gap: 4,
    alignItems: 'center',
    paddingLeft: 1,
    height: 20,
    maxHeight: 30,
    borderColor: 'red',
    borderTopWidth: 9,
  } as const;
  // `minHeight` survives because only `height` and `maxHeight` are refused by name. `paddingLeft`,
  // `borderColor` and `borderTopWidth` are dropped by their prefix.
  expect(splitCardStyle(style)).toEqual({
    frame: { marginTop: 8, flex: 1, minHeight: 90 },
    content: { gap: 4, alignItems: 'center' },
  });
});
