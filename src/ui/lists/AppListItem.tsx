import { type ReactNode, type Ref, use } from 'react';
import {
  type AccessibilityRole,
  type AccessibilityState,
  type AccessibilityValue,
  type ColorValue,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LIST_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { AppPressable, type AppPressableProps } from '../pressable/AppPressable';
import { DelayedActivityIndicator } from '../states/DelayedActivityIndicator';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../symbols/materialSymbols';
import { AppListContext } from './AppList';
import {
  isValueBelow,
  type ListItemKind,
  leadingSlotWidth,
  type RowTexts,
  rowAria,
  rowLabel,
  rowLines,
  rowRole,
} from './listItem';
import { TrailingControl } from './TrailingControl';

export interface AppListItemProps extends RowTexts {
  title: string;
  /** Decides the control at the end and what the row is to a screen reader. */
  kind?: ListItemKind | undefined;
  icon?: MaterialSymbolName | undefined;
  /** Wins over `icon`. */
  leading?: ReactNode;
  leadingWidth?: number | undefined;
  compact?: boolean | undefined;
  selected?: boolean | undefined;
  disabled?: boolean | undefined;
  loading?: boolean | undefined;
  destructive?: boolean | undefined;
  /** Not for "information", which is never a control. */
  onPress?: (() => void) | undefined;
  valuePlacement?: 'auto' | 'below' | undefined;
  /** A caller may name the language of its texts; they find their script without it. */
  isLao?: boolean | undefined;
  valueIsLao?: boolean | undefined;
  trailing?: ReactNode;
  /** The trailing element is a control of its own. */
  trailingInteractive?: boolean | undefined;
  accessibilityLabel?: string | undefined;
  accessibilityHint?: string | undefined;
  accessibilityRole?: AccessibilityRole | undefined;
  accessibilityState?: AccessibilityState | undefined;
  accessibilityValue?: AccessibilityValue | undefined;
  style?: StyleProp<ViewStyle>;
  feedback?: AppPressableProps['feedback'];
  testID?: string | undefined;
  ref?: Ref<View> | undefined;
}

export function AppListItem({
  kind = 'information',
  selected = false,
  disabled = false,
  loading = false,
  onPress,
  trailing,
  trailingInteractive = false,
  feedback,
  testID,
  ref,
  ...props
}: AppListItemProps) {
  const { colors } = useTheme();
  const { width: windowWidth } = useWindowDimensions();
  const fontScale = useFontScale();
  const list = use(AppListContext);

  const blocked = disabled || loading;
  const valueBelow = isValueBelow(props.valuePlacement ?? 'auto', windowWidth, fontScale);
  const lines = rowLines(props, valueBelow, props.compact ?? false);
  const ink = disabled
    ? colors.onSurfaceVariant
    : props.destructive
      ? colors.semantic.colorSurface.destructiveText
      : colors.onSurface;
  const leadingWidth = Math.max(list.leadingWidth, leadingSlotWidth(props));

  const spoken = {
    accessibilityLabel: props.accessibilityLabel ?? rowLabel(props),
    accessibilityHint: props.accessibilityHint,
    ...rowAria(
      kind,
      { blocked, loading, selected },
      props.accessibilityState,
      props.accessibilityValue,
    ),
  };
  const isStatic = kind === 'information' || !onPress;
  const staticSpoken = { ...spoken, accessible: true, accessibilityRole: 'text' } as const;
  const row = {
    ref,
    testID,
    style: [
      styles.row,
      { minHeight: LIST_TOKENS.height[lines] },
      lines === 'triple' && styles.topAligned,
      list.variant === 'segmented' && [
        styles.segmented,
        { backgroundColor: colors.surfaceContainerLow },
      ],
      props.style,
    ],
  };
  const content = (
    <>
      {leadingWidth > 0 && (
        <View aria-hidden style={[styles.slot, { width: leadingWidth }]}>
          {props.leading ||
            (props.icon && (
              <MaterialSymbol name={props.icon} size={LIST_TOKENS.icon} color={ink} />
            ))}
        </View>
      )}
      <RowText
        {...props}
        ink={ink}
        valueBelow={valueBelow}
        testID={testID}
        // Beside a control of its own the texts are the element: a name on the row would be read
        // before it, and hide or double what is inside.
        spoken={isStatic && trailingInteractive ? staticSpoken : undefined}
      />
      <View
        aria-hidden={!trailingInteractive}
        style={[
          styles.slot,
          styles.trailing,
          // What cannot be seen must not be pressed either.
          (loading || !trailingInteractive) && styles.untouchable,
        ]}
      >
        <View style={loading && styles.invisible}>
          {trailing ?? (
            <TrailingControl kind={kind} selected={selected} blocked={blocked} color={ink} />
          )}
        </View>
        {loading && (
          <View style={[styles.slot, styles.spinner]}>
            <DelayedActivityIndicator color={colors.onSurfaceVariant} />
          </View>
        )}
      </View>
    </>
  );

  if (isStatic) {
    return (
      <View {...row} {...(trailingInteractive ? null : staticSpoken)}>
        {content}
      </View>
    );
  }
  return (
    <AppPressable
      {...row}
      {...spoken}
      accessibilityRole={props.accessibilityRole ?? rowRole(kind)}
      feedback={feedback}
      stateColor={ink}
      disabled={blocked}
      onPress={() => {
        if (!blocked) onPress();
      }}
    >
      {content}
    </AppPressable>
  );
}

interface RowTextProps
  extends Pick<
    AppListItemProps,
    'title' | 'value' | 'description' | 'detail' | 'error' | 'testID'
  > {
  ink: ColorValue;
  valueBelow: boolean;
  /** Makes the texts one element for a screen reader. */
  spoken: ViewProps | undefined;
}

function RowText({
  title,
  value,
  description,
  detail,
  error,
  ink,
  valueBelow,
  testID,
  spoken,
}: RowTextProps) {
  const { colors } = useTheme();
  const supporting = { color: colors.onSurfaceVariant };
  const below = (text: string | undefined) =>
    text ? (
      <AppText m3Role="bodyMedium" style={supporting}>
        {text}
      </AppText>
    ) : null;

  return (
    <View {...spoken} style={styles.texts}>
      <View style={styles.firstLine}>
        <AppText
          m3Role="bodyLarge"
          testID={testID && `${testID}-title`}
          style={[styles.title, { color: ink }]}
        >
          {title}
        </AppText>
        {value && !valueBelow ? (
          <AppText m3Role="bodyMedium" style={[styles.value, supporting]}>
            {value}
          </AppText>
        ) : null}
      </View>
      {below(description)}
      {below(detail)}
      {valueBelow && below(value)}
      {error ? (
        <AppText aria-live="polite" m3Role="bodySmall" style={{ color: colors.error }}>
          {error}
        </AppText>
      ) : null}
    </View>
  );
}

const BORDER = 1;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: LIST_TOKENS.elementGap,
    paddingHorizontal: LIST_TOKENS.horizontal - BORDER,
    paddingVertical: LIST_TOKENS.vertical - BORDER,
    borderWidth: BORDER,
    borderColor: 'transparent',
    overflow: 'hidden',
  },
  topAligned: { alignItems: 'flex-start' },
  segmented: { borderRadius: LIST_TOKENS.segmentedRadius },
  slot: { alignItems: 'center', justifyContent: 'center' },
  trailing: { minWidth: LIST_TOKENS.icon, minHeight: LIST_TOKENS.icon },
  untouchable: { pointerEvents: 'none' },
  invisible: { opacity: 0 },
  spinner: StyleSheet.absoluteFill,
  texts: { flex: 1, minWidth: 0, gap: LIST_TOKENS.contentGap },
  firstLine: { flexDirection: 'row', alignItems: 'center', gap: LIST_TOKENS.elementGap },
  title: { flex: 1, minWidth: 0 },
  value: { flexShrink: 1, maxWidth: '45%', textAlign: 'right' },
});
