/*
 * Places a bar's title and reports how tall it is, so that the bar can grow with it. Custom
 * content wins over tabs, and tabs win over plain text. Content and text share an inner box whose
 * layout height goes to onHeight; tabs are rendered without that box, so nothing is reported for
 * them here. The caller positions the slot through its style.
 */
import type { ReactNode } from 'react';
import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { useNameLines } from '../../design/typography/useNameLines';
import { titleMetrics } from './titleMetrics';

/** Beside the actions of a tab, larger words would break in the middle. */
const LARGEST_IN_NARROW = 1.4;
/**
 * Strictly below this width the font scale of the title is capped: at 339 a system scale of 2 is
 * drawn as 1.4, at 340 it stays 2.
 */
const NARROW_WINDOW = 340;

interface TitleSlotProps {
  /** Stands in place of the text. */
  content?: ReactNode;
  /** Title tabs, which measure themselves. */
  tabs?: ReactNode;
  title?: string | undefined;
  isLao: boolean;
  color: ColorValue;
  textAlign: 'left' | 'center';
  /**
   * Gets whole numbers, rounded up so that the bar is not a fraction too short: 51.2 arrives as
   * 52.
   */
  onHeight: (height: number) => void;
  style: StyleProp<ViewStyle>;
  testID?: string | undefined;
  titleTestID?: string | undefined;
}

/** The box of a bar's title. Its content may be taller than the bar, which then grows. */
export function TitleSlot({
  content,
  tabs,
  title = '',
  isLao,
  color,
  textAlign,
  onHeight,
  style,
  testID,
  titleTestID,
}: TitleSlotProps) {
  // Plain text lets touches through to what lies beneath. Content and tabs must stay pressable, so
  // there only the empty area around them lets touches pass.
  const isText = !content && !tabs;
  const lines = useNameLines();
  const isNarrow = useWindowDimensions().width < NARROW_WINDOW;
  return (
    <View
      testID={testID && `${testID}-title-slot`}
      style={[styles.slot, isText ? styles.untouchable : styles.passing, style]}
    >
      {tabs && !content ? (
        tabs
      ) : (
        <View
          testID={content && testID ? `${testID}-custom-title` : undefined}
          onLayout={({ nativeEvent }) => onHeight(Math.ceil(nativeEvent.layout.height))}
          style={[styles.content, !isText && styles.passing]}
        >
          {content || (
            <AppText
              m3Role="titleLarge"
              role="heading"
              accessibilityLabel={title}
              testID={titleTestID}
              numberOfLines={lines}
              ellipsizeMode="tail"
              maxFontSizeMultiplier={isNarrow ? LARGEST_IN_NARROW : undefined}
              style={[titleMetrics(isLao), { color, textAlign }]}
            >
              {title}
            </AppText>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { justifyContent: 'center' },
  content: { width: '100%' },
  untouchable: { pointerEvents: 'none' },
  passing: { pointerEvents: 'box-none' },
});
