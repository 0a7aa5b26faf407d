import { Children, isValidElement, useState } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewProps } from 'react-native';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { cellWidth } from './pageLayout';

interface AppStackProps extends ViewProps {
  gap?: number | undefined;
}

export function AppStack({ gap = LAYOUT_TOKENS.spacing.content, style, ...rest }: AppStackProps) {
  return <View {...rest} style={[{ gap }, style]} />;
}

interface AppLayoutSectionProps extends ViewProps {
  title?: string | undefined;
  isLao?: boolean | undefined;
}

export function AppLayoutSection({
  title,
  isLao,
  children,
  style,
  ...rest
}: AppLayoutSectionProps) {
  return (
    <View {...rest} style={[styles.section, style]}>
      {title ? (
        <AppText m3Role="titleMedium" role="heading" isLao={isLao}>
          {title}
        </AppText>
      ) : null}
      {children}
    </View>
  );
}

interface AppAdaptiveColumnsProps extends ViewProps {
  /** At normal text size; large text needs wider columns. */
  minColumnWidth: number;
  maxColumns?: number | undefined;
  gap?: number | undefined;
}

/** As many equal columns as fit; one in a window too low to scan several. */
export function AppAdaptiveColumns({
  children,
  minColumnWidth,
  maxColumns = 2,
  gap = LAYOUT_TOKENS.spacing.content,
  style,
  onLayout,
  ...rest
}: AppAdaptiveColumnsProps) {
  const { height: windowHeight } = useWindowDimensions();
  const fontScale = useFontScale();
  const [width, setWidth] = useState(0);
  const cell = cellWidth({ width, gap, minColumnWidth, maxColumns, windowHeight, fontScale });
  return (
    <View
      {...rest}
      onLayout={(event) => {
        setWidth(event.nativeEvent.layout.width);
        onLayout?.(event);
      }}
      style={[styles.columns, { gap }, style]}
    >
      {Children.toArray(children).map((child, position) => (
        <View
          key={isValidElement(child) && child.key !== null ? child.key : position}
          testID={rest.testID && `${rest.testID}-cell-${position}`}
          style={{ width: cell, minWidth: 0 }}
        >
          {child}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: LAYOUT_TOKENS.spacing.group },
  columns: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start' },
});
