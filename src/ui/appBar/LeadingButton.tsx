/*
 * Draws the control at the start of a bar: a back or close button, or the one that opens a menu.
 * Both take the same base props and place themselves by two numbers from the caller: the target
 * moves into the gutter by the shift, and the glyph moves back so that its ink starts on the
 * gutter line. A circle can be painted behind either glyph. The back button can show text in place
 * of its glyph and then reports its width, which depends on the text.
 */
import type { Ref } from 'react';
import { type ColorValue, StyleSheet, View } from 'react-native';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../pressable/AppPressable';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../symbols/materialSymbols';
import { tapShield } from '../tapShield/tapShield';
import { BAR_TARGET } from './appBarLayout';

const LABELS = {
  menu: { zh: '菜单', lo: 'ເມນູ' },
  close: { zh: '关闭', lo: 'ປິດ' },
  back: { zh: '返回', lo: 'ກັບຄືນ' },
};

interface LeadingButtonProps {
  onPress: () => void;
  isLao: boolean;
  accessibilityLabel?: string | undefined;
  testID?: string | undefined;
  /** How far the target reaches into the page gutter. */
  shift: number;
  /** Where in the target the glyph begins to paint. */
  inkOffset: number;
  glyphColor: ColorValue;
  feedbackColor: ColorValue;
}

interface Circle {
  color: ColorValue;
  size: number;
}

function CircleBehind({ color, size, target }: Circle & { target: number }) {
  // Centres the circle across the target: 40 in a target of 48 leaves 4 on the left. Down the
  // target, the top edge sits at 50% and a negative margin of half the size lifts it, which holds
  // when the target grows taller.
  const place = (target - size) / 2;
  return (
    <View
      aria-hidden
      style={[
        styles.circle,
        { left: place, width: size, height: size, marginTop: -size / 2 },
        { borderRadius: size / 2, backgroundColor: color },
      ]}
    />
  );
}

/**
 * The two margins cancel out, so the button moves left but takes the same width in its row. With a
 * shift of 16 and an ink offset of 14, the ink would start at -16 + 14 = -2; the glyph's
 * translateX of 16 - 14 = 2 brings it to 0.
 */
const reach = (shift: number) => ({ marginLeft: -shift, marginRight: shift });

export function BackButton({
  glyph,
  glyphTestID,
  label,
  onLabelWidth,
  disabled,
  background,
  circle,
  ...button
}: LeadingButtonProps & {
  glyph: MaterialSymbolName;
  glyphTestID: string | undefined;
  /** Text in place of the glyph. */
  label?: string | undefined;
  /**
   * Called on layout only while there is a label; with a glyph the width is fixed at BAR_TARGET.
   */
  onLabelWidth: (width: number) => void;
  disabled: boolean;
  /** Colours the whole target. */
  background?: ColorValue | undefined;
  circle?: Circle | undefined;
}) {
  // Every glyph but 'close' is announced as back. This wording is the last resort, after an
  // explicit accessibility label and the visible text.
  const copy = LABELS[glyph === 'close' ? 'close' : 'back'][button.isLao ? 'lo' : 'zh'];
  return (
    <AppPressable
      role="button"
      feedback="ripple"
      accessibilityLabel={button.accessibilityLabel ?? label ?? copy}
      aria-disabled={disabled}
      disabled={disabled}
      stateColor={button.feedbackColor}
      testID={button.testID}
      onPress={() => {
        // The shield goes up before the handler runs, so it is already raised when onPress takes
        // effect.
        tapShield.raise();
        button.onPress();
      }}
      onLayout={label ? (event) => onLabelWidth(event.nativeEvent.layout.width) : undefined}
      style={[
        styles.target,
        label ? styles.labelled : styles.square,
        reach(button.shift),
        background !== undefined && { backgroundColor: background },
        disabled && styles.disabled,
      ]}
    >
      {circle && <CircleBehind {...circle} target={BAR_TARGET} />}
      {label ? (
        <AppText m3Role="labelLarge" style={{ color: button.feedbackColor }}>
          {label}
        </AppText>
      ) : (
        <MaterialSymbol
          name={glyph}
          color={button.glyphColor}
          testID={glyphTestID}
          style={{ transform: [{ translateX: button.shift - button.inkOffset }] }}
        />
      )}
    </AppPressable>
  );
}

export function MenuButton({
  mainTabLook,
  iconSize,
  iconColor,
  circle,
  buttonRef,
  ...button
}: LeadingButtonProps & {
  /**
   * Chooses the small round target, which stays out of the gutter: shift, inkOffset and glyphColor
   * then play no part.
   */
  mainTabLook: boolean;
  iconSize: number;
  /** In the main-tab look only. */
  iconColor?: ColorValue | undefined;
  circle?: Circle | undefined;
  buttonRef?: Ref<View> | undefined;
}) {
  const { mainTabs } = useTheme().colors.semantic;
  return (
    <AppPressable
      ref={buttonRef}
      role="button"
      feedback="ripple"
      accessibilityLabel={button.accessibilityLabel ?? LABELS.menu[button.isLao ? 'lo' : 'zh']}
      stateColor={button.feedbackColor}
      testID={button.testID}
      onPress={button.onPress}
      hitSlop={mainTabLook ? 6 : undefined}
      style={[
        styles.target,
        mainTabLook ? styles.small : styles.square,
        !mainTabLook && reach(button.shift),
      ]}
    >
      {circle && <CircleBehind {...circle} target={mainTabLook ? SMALL_TARGET : BAR_TARGET} />}
      {mainTabLook ? (
        // In a box of its own: the browser would paint the circle over a bare drawing.
        <View>
          <MainTabIcon
            name="menu"
            size={iconSize}
            strokeWidth={2}
            color={iconColor ?? mainTabs.menuInk}
          />
        </View>
      ) : (
        <MaterialSymbol
          name="menu"
          size={iconSize}
          color={button.glyphColor}
          style={{ transform: [{ translateX: button.shift - button.inkOffset }] }}
        />
      )}
    </AppPressable>
  );
}

/**
 * A slop of 6 on each side brings it to 48, the size of BAR_TARGET.
 */
const SMALL_TARGET = 36;

/**
 * The sizes come after the shared target style in each list, so the small button's minHeight of 36
 * replaces the 48.
 */
const styles = StyleSheet.create({
  target: { justifyContent: 'center', borderRadius: BAR_TARGET / 2, minHeight: BAR_TARGET },
  square: { width: BAR_TARGET, alignItems: 'center' },
  labelled: { minWidth: BAR_TARGET, alignItems: 'flex-start' },
  small: { width: SMALL_TARGET, minHeight: SMALL_TARGET, alignItems: 'center' },
  circle: { position: 'absolute', top: '50%', pointerEvents: 'none' },
  disabled: { opacity: 0.5 },
});
