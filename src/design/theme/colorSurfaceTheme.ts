/*
 * Builds the colours of one theme from the static roles, a colour theme and an optional card
 * appearance. `resolveColorSurfaceTheme` picks the hue, lets `surfaceRoles` fill the Material
 * roles and `cardRoles` replace some of them, then hands the merged roles to `semanticColors`, so
 * nested groups such as `ui` and `navigation` show the same surfaces. Nothing is changed in place:
 * earlier values are spread first and overrides follow, so the order of the spreads decides which
 * colour wins.
 */
import type { COLOR_ROLES } from './colorRoles';
import type {
  AccentRoles,
  ColorRoleSet,
  ContextRoles,
  StatusRoleSet,
  StatusRoles,
} from './roles/hues';
import type { M3Roles } from './roles/m3';
import { type CardRoles, COLOR_SURFACE } from './roles/surfaces';

/** Recolours what a person acts on; surfaces and text stay. */
export type ColorThemeName = 'neutral' | 'learning' | 'dating' | 'wallet';

/** Recolours surfaces and text as a card would. */
export type CardAppearance = 'light' | 'dark';

type ProductName = 'chat' | 'dating' | 'social' | 'learning' | 'action';

/**
 * Four keys for a product name: `chat` gives `chat`, `chatContainer`, `onChat` and
 * `onChatContainer`. A name added to `ProductName` stops `productRoles` from compiling until its
 * four colours are filled in.
 */
type ProductRoles = Readonly<
  Record<
    | ProductName
    | `${ProductName}Container`
    | `on${Capitalize<ProductName>}`
    | `on${Capitalize<ProductName>}Container`,
    string
  >
>;

/**
 * Groups that stand both in the input and in the result. `accent`, `tinted`, `brand` and
 * `brandAccent` pass through from the base unchanged; `m3`, `status` and `context` are rebuilt.
 */
interface ColorGroups {
  readonly m3: M3Roles;
  readonly accent: AccentRoles;
  readonly tinted: (typeof COLOR_ROLES)['tinted'];
  readonly status: StatusRoles;
  readonly context: ContextRoles;
  readonly brand: Readonly<Record<keyof AccentRoles, string>>;
  readonly brandAccent: AccentRoles;
}

/**
 * The static input: it has no product roles yet, and its `semantic` still holds the palettes as
 * `COLOR_ROLES` defines them.
 */
interface BaseThemeColors extends M3Roles, ColorGroups {
  readonly semantic: (typeof COLOR_ROLES)['semantic'];
}

/**
 * Inferred from what `semanticColors` returns, so a group added there appears here without a
 * second declaration. The casts to `ColorRoleSet` in that method shape the type that readers see.
 */
export type SemanticColors = Readonly<ReturnType<typeof semanticColors>>;

export interface ThemeColors extends M3Roles, ProductRoles, ColorGroups {
  readonly semantic: SemanticColors;
}

const S = COLOR_SURFACE;

/** Lays the surfaces, the colour theme and the card appearance over the static colours. */
export function resolveColorSurfaceTheme(
  base: BaseThemeColors,
  colorTheme: ColorThemeName,
  cardAppearance?: CardAppearance,
): ThemeColors {
  // The theme's name is itself the key into `COLOR_SURFACE`, so a new `ColorThemeName` needs an
  // entry of the same name there.
  const hue = S[colorTheme];
  // Learning and wallet keep the inverse primary of the base; neutral and dating use the plain
  // inverse text colour instead.
  const keepsInverse = colorTheme === 'learning' || colorTheme === 'wallet';
  // The card comes last so that it wins: `surface` is first `S.surface` and ends as `card.card`.
  // The card is read from the base whatever the appearance, so for a dark card the caller must
  // pass a base whose `semantic.card` already holds the dark palette.
  const roles: M3Roles = {
    ...surfaceRoles(hue),
    inversePrimary: keepsInverse ? base.inversePrimary : S.inverseOnSurface,
    ...(cardAppearance ? cardRoles(base.semantic.card) : {}),
  };
  // Success, warning and info share this one set, so among the statuses only an error has a colour
  // of its own.
  const neutralStatus: StatusRoleSet = { ...S.neutral, onInverse: S.inverseOnSurface };
  // The Material roles are written at the top level and again under `m3`. Both copies need the
  // same overrides, or a reader of one would see other colours than a reader of the other.
  return {
    ...base,
    ...roles,
    ...productRoles(hue),
    m3: { ...base.m3, ...roles },
    context: {
      ...base.context,
      learning: S.learning,
      dating: { ...S.dating, bright: S.dating.emphasis },
      chat: S.neutral,
      translation: S.learning,
    },
    status: {
      success: neutralStatus,
      warning: neutralStatus,
      info: neutralStatus,
      error: {
        ...base.status.error,
        color: S.destructive,
        onColor: S.onDestructive,
        text: S.error,
        icon: S.error,
        container: S.errorContainer,
        onContainer: S.onErrorContainer,
      },
    },
    semantic: semanticColors(base.semantic, roles, hue, colorTheme, cardAppearance),
  };
}

/**
 * The hue reaches only the tint and the primary family; secondary and tertiary come from the
 * surface table and so stay put when the theme changes. `inversePrimary` is left out of the type
 * because it depends on the theme's name, which is not known here.
 */
function surfaceRoles(hue: ColorRoleSet): Omit<M3Roles, 'inversePrimary'> {
  return {
    background: S.surface,
    surface: S.surface,
    surfaceContainerLowest: S.surfaceContainerLowest,
    surfaceContainerLow: S.surfaceContainerLow,
    surfaceContainer: S.surfaceContainer,
    surfaceContainerHigh: S.surfaceContainerHigh,
    surfaceContainerHighest: S.surfaceContainerHighest,
    surfaceBright: S.surfaceBright,
    surfaceDim: S.surfaceDim,
    surfaceVariant: S.surfaceContainerHighest,
    surfaceTint: hue.color,
    onBackground: S.onSurface,
    onSurface: S.onSurface,
    onSurfaceVariant: S.onSurfaceVariant,
    outline: S.outline,
    outlineVariant: S.outlineVariant,
    shadow: S.onSurface,
    scrim: S.scrim,
    inverseSurface: S.inverseSurface,
    inverseOnSurface: S.inverseOnSurface,
    primary: hue.color,
    onPrimary: hue.onColor,
    primaryContainer: hue.container,
    onPrimaryContainer: hue.onContainer,
    primaryFixed: hue.container,
    primaryFixedDim: hue.containerStrong,
    onPrimaryFixed: hue.onContainer,
    onPrimaryFixedVariant: hue.text,
    secondary: S.onSurfaceVariant,
    onSecondary: S.surface,
    secondaryContainer: S.surfaceContainerHigh,
    onSecondaryContainer: S.onSurface,
    secondaryFixed: S.surfaceContainer,
    secondaryFixedDim: S.surfaceContainerHigh,
    onSecondaryFixed: S.onSurface,
    onSecondaryFixedVariant: S.onSurfaceVariant,
    tertiary: S.onSurface,
    onTertiary: S.surface,
    tertiaryContainer: S.surfaceContainer,
    onTertiaryContainer: S.onSurface,
    tertiaryFixed: S.surfaceContainer,
    tertiaryFixedDim: S.surfaceContainerHigh,
    onTertiaryFixed: S.onSurface,
    onTertiaryFixedVariant: S.onSurfaceVariant,
    error: S.error,
    onError: S.onError,
    errorContainer: S.errorContainer,
    onErrorContainer: S.onErrorContainer,
  };
}

/**
 * Roles not listed keep their value from `surfaceRoles`. `primary` turns into the card's text
 * colour, while `primaryContainer` still shows the hue.
 */
function cardRoles(card: CardRoles): Partial<M3Roles> {
  return {
    primary: card.text,
    onPrimary: card.card,
    surface: card.card,
    background: card.page,
    onSurface: card.text,
    onSurfaceVariant: card.secondary,
    outline: card.border,
    outlineVariant: card.divider,
    surfaceContainerLow: card.subtle,
    surfaceContainer: card.filled,
    surfaceContainerHigh: card.filled,
  };
}

/**
 * Only the four `action` roles follow the hue. Chat, dating, social and learning have the same
 * colours in every theme, and social shares those of dating.
 */
export function productRoles(hue: ColorRoleSet): ProductRoles {
  return {
    chat: S.neutral.color,
    onChat: S.neutral.onColor,
    chatContainer: S.neutral.container,
    onChatContainer: S.neutral.onContainer,
    dating: S.dating.color,
    onDating: S.dating.onColor,
    datingContainer: S.dating.container,
    onDatingContainer: S.dating.onContainer,
    social: S.dating.color,
    onSocial: S.dating.onColor,
    socialContainer: S.dating.container,
    onSocialContainer: S.dating.onContainer,
    learning: S.learning.color,
    onLearning: S.learning.onColor,
    learningContainer: S.learning.container,
    onLearningContainer: S.learning.onContainer,
    action: hue.color,
    onAction: hue.onColor,
    actionContainer: hue.container,
    onActionContainer: hue.onContainer,
  };
}

/**
 * Takes the merged roles, so the surfaces of a card reach `ui`, `navigation` and `settingsPage`
 * without a further test. Palettes not named in the result pass through from the base.
 */
function semanticColors(
  base: BaseThemeColors['semantic'],
  roles: M3Roles,
  hue: ColorRoleSet,
  colorTheme: ColorThemeName,
  cardAppearance: CardAppearance | undefined,
) {
  const { card, overlay } = base;
  const dating = colorTheme === 'dating';
  const dark = cardAppearance === 'dark';
  // On a card, links and focus rings take the card's text colour, whatever the colour theme.
  const emphasisText = cardAppearance ? card.text : hue.text;
  // Groups that spread their base first keep the keys not overridden here. For
  // `overlay.actionText`, dating on a dark card reads `datingActionTextDark`; dating on a light
  // card, or without one, reads `datingActionText`.
  return {
    ...base,
    ui: {
      ...base.ui,
      background: roles.background,
      surface: roles.surface,
      surfaceSubtle: roles.surfaceContainerLow,
      surfaceMuted: roles.surfaceContainer,
      surfaceRaised: roles.surfaceContainerHigh,
      surfaceStrong: roles.surfaceContainerHighest,
      text: roles.onSurface,
      textSecondary: roles.onSurfaceVariant,
      outline: roles.outline,
      divider: roles.outlineVariant,
      inverseSurface: S.inverseSurface,
      onInverse: S.inverseOnSurface,
    },
    action: { ...hue, buttonContainer: hue.container, buttonText: hue.text },
    utility: S.neutral as ColorRoleSet,
    map: dating ? S.neutral : hue,
    affection: S.dating as ColorRoleSet,
    positive: S.neutral as ColorRoleSet,
    highlight: hue,
    link: emphasisText,
    focusRing: emphasisText,
    controlOutline: roles.outline,
    placeholder: roles.onSurfaceVariant,
    defaultButton: cardAppearance
      ? { background: card.text, text: card.card }
      : { background: hue.emphasis, text: hue.onEmphasis },
    secondaryButton: { background: roles.surfaceContainer },
    modalScrim: S.scrim,
    overlay: {
      ...overlay,
      scrim: S.scrim,
      actionText: dating
        ? overlay[dark ? 'datingActionTextDark' : 'datingActionText']
        : overlay[dark ? 'actionTextDark' : 'actionText'],
    },
    singleChoiceSheet: { ...base.singleChoiceSheet, scrim: S.scrim },
    navigation: {
      ...base.navigation,
      surface: roles.surface,
      inactive: roles.onSurfaceVariant,
      selected: roles.onSurface,
      indicator: roles.surfaceContainer,
      learningSelected: S.learning.text,
      learningIndicator: S.learning.container,
      datingAccent: S.dating.emphasis,
      datingIndicator: S.dating.container,
      badge: S.error,
      onBadge: S.onError,
    },
    settingsPage: {
      ...base.settingsPage,
      background: roles.background,
      surface: roles.surface,
      rowText: roles.onSurface,
      rowSecondary: roles.onSurfaceVariant,
      rowHint: roles.onSurfaceVariant,
      rowAccessory: roles.onSurfaceVariant,
      rowDivider: roles.outlineVariant,
      fill: roles.surfaceContainer,
    },
  };
}
