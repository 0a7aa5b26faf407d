import { type ReactNode, type Ref, use, useLayoutEffect, useState } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { resolveAdaptiveGutter } from '../../design/tokens';
import { hasLao } from '../../design/typography/scripts';
import { useFontScale } from '../../design/typography/useFontScale';
import { useKitText } from '../../design/typography/useKitText';
import { alignTopAppBarActions, trailingActionHasSurface } from '../edge/alignActions';
import { EntryBackContext, HeaderBackgroundContext, useTabMenu } from './appBarContexts';
import {
  BAR_TARGET,
  barPadding,
  isVisibleOn,
  leadingInkOffset,
  leadingSpace,
  resolveTopAppBarHeight,
  type TitleAlignment,
  type TitleContentMode,
  titlePlace,
  titlePlaceBesideCentre,
} from './appBarLayout';
import { BackButton, MenuButton } from './LeadingButton';
import type { NavigationThemeName } from './navigationPalette';
import { TitleSlot } from './TitleSlot';
import { TitleTabs, type TopAppBarTitleTab } from './TitleTabs';

export type { TopAppBarTitleTab } from './TitleTabs';

export interface AppTopAppBarProps {
  title?: string | undefined;
  /** Any value selects the smaller look of the main tabs. */
  appearance?: string | undefined;
  /** "tab" for the root page of a main tab, which may show the account menu. */
  variant?: 'page' | 'tab' | undefined;
  onBack?: (() => void) | undefined;
  backDisabled?: boolean | undefined;
  navigationIcon?: 'back' | 'chevronBack' | 'close' | undefined;
  titleAlignment?: TitleAlignment | undefined;
  /** Side padding; the page gutter by default. */
  horizontalInset?: number | undefined;
  /** Width of the page's column of content, to which the bar then aligns. */
  contentMaxWidth?: number | undefined;
  /** That of the interface when not given. A Lao title makes it true in any case. */
  isLao?: boolean | undefined;
  action?: ReactNode;
  testID?: string | undefined;
  titleTestID?: string | undefined;
  backButtonTestID?: string | undefined;
  backAccessibilityLabel?: string | undefined;
  /** Text in place of the back glyph. */
  backLabel?: string | undefined;
  backButtonBackgroundColor?: ColorValue | undefined;
  /** Makes the background a circle of this diameter. */
  backButtonBackgroundSize?: number | undefined;
  onMenu?: (() => void) | undefined;
  menuButtonTestID?: string | undefined;
  menuButtonRef?: Ref<View> | undefined;
  menuAccessibilityLabel?: string | undefined;
  menuButtonBackgroundColor?: ColorValue | undefined;
  menuButtonBackgroundSize?: number | undefined;
  menuButtonIconSize?: number | undefined;
  /** In the main-tab look only. */
  menuIconColor?: ColorValue | undefined;
  bottomBorderColor?: ColorValue | undefined;
  /** Colours the glyphs and the press feedback too. */
  titleColor?: ColorValue | undefined;
  /** Only the colours of the background and the border count. */
  style?: StyleProp<ViewStyle>;
  /** Only the colour counts. */
  titleStyle?: StyleProp<TextStyle>;
  titleTabs?: readonly TopAppBarTitleTab[] | undefined;
  titleTabsTheme?: NavigationThemeName | undefined;
  /** Wins over the tabs and the title. */
  titleContent?: ReactNode;
  titleContentMode?: TitleContentMode | undefined;
  /** Something small in the middle of the bar, such as a loading indicator. */
  centerContent?: ReactNode;
  inactiveTitleColor?: ColorValue | undefined;
}

const BACK_GLYPHS = { back: 'arrow_back', chevronBack: 'chevron_left', close: 'close' } as const;

/** The one top bar of the app: what it paints ends on the page gutter, its targets reach beyond. */
export function AppTopAppBar({
  title,
  appearance,
  variant = 'page',
  navigationIcon = 'back',
  titleAlignment = 'start',
  backLabel,
  menuButtonBackgroundSize = 38,
  action,
  centerContent,
  testID,
  ...props
}: AppTopAppBarProps) {
  const { colors } = useTheme();
  const { width: windowWidth } = useWindowDimensions();
  const fontScale = useFontScale();
  const entryBack = use(EntryBackContext);
  const reportBackground = use(HeaderBackgroundContext);
  const openTabMenu = useTabMenu();
  const [actionsWidth, setActionsWidth] = useState(0);
  const [labelWidth, setLabelWidth] = useState(BAR_TARGET);
  const [titleHeight, setTitleHeight] = useState(0);
  const [centreWidth, setCentreWidth] = useState(24);

  const mainTabLook = Boolean(appearance);
  const isTab = variant === 'tab';
  const onBack = props.onBack ?? (isTab ? entryBack : undefined);
  const onMenu = isTab && !onBack ? (props.onMenu ?? openTabMenu) : undefined;

  const own = StyleSheet.flatten(props.style) ?? {};
  const background = own.backgroundColor ?? colors.surface;
  const border = props.bottomBorderColor ?? own.borderBottomColor ?? own.borderColor;
  useLayoutEffect(() => reportBackground?.(background), [reportBackground, background]);

  const spoken = useKitText(props.isLao);
  const isLao = spoken.isLao || hasLao(title ?? '');
  const styledColor = StyleSheet.flatten(props.titleStyle)?.color;
  const feedbackColor = props.titleColor ?? colors.onSurface;
  const glyphColor =
    props.titleColor ?? (typeof styledColor === 'string' ? styledColor : colors.onSurface);

  const gutter = resolveAdaptiveGutter(windowWidth);
  const padding = barPadding(windowWidth, props.horizontalInset ?? gutter, props.contentMaxWidth);

  const backGlyph = BACK_GLYPHS[navigationIcon];
  const backColor = props.backButtonBackgroundColor;
  const backSize = props.backButtonBackgroundSize;
  const backCircle = Math.min(BAR_TARGET, Math.max(0, backSize ?? BAR_TARGET));
  const backInk = isVisibleOn(backColor, background)
    ? leadingInkOffset(backCircle, backGlyph, 24)
    : backLabel
      ? 0
      : leadingInkOffset(undefined, backGlyph, 24);
  const backShift = Math.min(padding, backInk);

  const menuIconSize = props.menuButtonIconSize ?? (mainTabLook ? 22 : 24);
  const menuColor = props.menuButtonBackgroundColor;
  const menuInk = leadingInkOffset(
    isVisibleOn(menuColor, background) ? menuButtonBackgroundSize : undefined,
    'menu',
    menuIconSize,
  );

  const bar = {
    variant,
    alignment: titleAlignment,
    padding,
    leading: onBack ? (backLabel ? labelWidth : BAR_TARGET) : 0,
    leadingSpace: onBack
      ? leadingSpace(backLabel ? labelWidth : undefined, backShift, titleAlignment)
      : 0,
    trailing: action ? Math.max(BAR_TARGET, actionsWidth) : 0,
  };
  const plainPlace = titlePlace(bar);
  const place = centerContent ? titlePlaceBesideCentre(bar, windowWidth, centreWidth) : plainPlace;

  const surface = String(background);
  const reach = trailingActionHasSurface(action, surface) ? 0 : Math.min(padding, gutter);
  const named = (part: string) => testID && `${testID}-${part}`;

  const titleTabs = props.titleTabs && (
    <TitleTabs
      tabs={props.titleTabs}
      theme={props.titleTabsTheme ?? 'neutral'}
      inactiveColor={props.inactiveTitleColor}
      isLao={isLao}
      mainTabLook={mainTabLook}
      actionsWidth={actionsWidth}
    />
  );
  const titleSlot = (
    <TitleSlot
      content={props.titleContent}
      tabs={titleTabs}
      title={title}
      isLao={isLao}
      color={props.titleColor ?? styledColor ?? colors.onSurface}
      textAlign={place.textAlign}
      onHeight={setTitleHeight}
      testID={testID}
      titleTestID={props.titleTestID}
      style={onMenu ? styles.flexible : [styles.upright, { left: place.left, right: place.right }]}
    />
  );

  return (
    <View
      testID={testID}
      style={[
        styles.bar,
        {
          paddingHorizontal: padding,
          height: resolveTopAppBarHeight(
            fontScale,
            isLao,
            titleTabs && !props.titleContent ? 0 : titleHeight,
            props.titleContentMode,
          ),
          backgroundColor: background,
        },
        border !== undefined && {
          borderBottomWidth: StyleSheet.hairlineWidth,
          borderBottomColor: border,
        },
      ]}
    >
      {onMenu ? (
        <View
          testID={named('leading-group')}
          style={[
            styles.leadingGroup,
            Boolean(action) && styles.beforeActions,
            mainTabLook && styles.mainTabGroup,
            Boolean(centerContent) && {
              maxWidth: Math.max(48, windowWidth / 2 - centreWidth / 2 - padding - 8),
            },
          ]}
        >
          <MenuButton
            onPress={onMenu}
            isLao={isLao}
            accessibilityLabel={props.menuAccessibilityLabel}
            testID={props.menuButtonTestID ?? 'tab-menu-button'}
            buttonRef={props.menuButtonRef}
            shift={Math.min(padding, menuInk)}
            inkOffset={menuInk}
            glyphColor={glyphColor}
            feedbackColor={feedbackColor}
            mainTabLook={mainTabLook}
            iconSize={menuIconSize}
            iconColor={props.menuIconColor}
            circle={menuColor ? { color: menuColor, size: menuButtonBackgroundSize } : undefined}
          />
          {titleSlot}
        </View>
      ) : (
        titleSlot
      )}
      {Boolean(centerContent) && (
        <View
          testID={named('center-slot')}
          onLayout={({ nativeEvent }) => setCentreWidth(Math.ceil(nativeEvent.layout.width))}
          style={[
            styles.upright,
            styles.centre,
            {
              left: windowWidth / 2 - centreWidth / 2,
              maxWidth: Math.max(24, windowWidth / 2 - plainPlace.right),
            },
          ]}
        >
          {centerContent}
        </View>
      )}
      {onBack && (
        <BackButton
          onPress={onBack}
          isLao={isLao}
          accessibilityLabel={props.backAccessibilityLabel}
          testID={props.backButtonTestID}
          disabled={props.backDisabled ?? false}
          shift={backShift}
          inkOffset={backInk}
          glyph={backGlyph}
          glyphTestID={named('navigation-icon')}
          glyphColor={glyphColor}
          feedbackColor={feedbackColor}
          label={backLabel}
          onLabelWidth={setLabelWidth}
          background={backSize === undefined ? backColor : undefined}
          circle={
            backSize !== undefined && backColor ? { color: backColor, size: backCircle } : undefined
          }
        />
      )}
      {Boolean(action) && (
        <View
          testID={named('actions')}
          onLayout={({ nativeEvent }) => setActionsWidth(nativeEvent.layout.width)}
          style={[styles.actions, mainTabLook ? styles.mainTabActions : { marginRight: -reach }]}
        >
          {mainTabLook ? action : alignTopAppBarActions(action, surface, reach)}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', flexShrink: 0, flexDirection: 'row', alignItems: 'center' },
  /** Spans the height of the bar. */
  upright: { position: 'absolute', top: 0, bottom: 0 },
  flexible: { flex: 1, minWidth: 0 },
  leadingGroup: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center' },
  beforeActions: { marginRight: 8 },
  mainTabGroup: { gap: 10, marginRight: 12 },
  centre: { minWidth: 24, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  actions: {
    minWidth: 48,
    minHeight: 48,
    marginLeft: 'auto',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
  },
  mainTabActions: { minWidth: 36, gap: 6 },
});
