import { Children, createContext, isValidElement, type ReactNode, use, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LIST_TOKENS } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { type LeadingProps, leadingSlotWidth } from './listItem';

interface AppListLook {
  variant: 'standard' | 'segmented';
  /** Width of the widest leading slot, so that all titles begin in one line. */
  leadingWidth: number;
}

export const AppListContext = createContext<AppListLook>({ variant: 'standard', leadingWidth: 0 });

interface AppListProps {
  children?: ReactNode;
  /** "segmented" gives every row a rounded surface of its own. */
  variant?: AppListLook['variant'] | undefined;
  dividers?: boolean | undefined;
  leadingWidth?: number | undefined;
  testID?: string | undefined;
  dividerTestID?: ((position: number) => string | undefined) | undefined;
}

export function AppList({
  children,
  variant = 'standard',
  dividers = false,
  leadingWidth: ownWidth,
  testID,
  dividerTestID = (position) => testID && `${testID}-divider-${position}`,
}: AppListProps) {
  const rows = Children.toArray(children);
  const widths = rows.map((row) =>
    isValidElement<LeadingProps>(row) ? leadingSlotWidth(row.props) : 0,
  );
  const leadingWidth = ownWidth ?? Math.max(0, ...widths);
  const look = useMemo(() => ({ variant, leadingWidth }), [variant, leadingWidth]);

  return (
    <AppListContext value={look}>
      <View testID={testID} style={variant === 'segmented' && styles.segmented}>
        {rows.map((row, position) => (
          <View key={isValidElement(row) && row.key !== null ? row.key : position}>
            {dividers && variant === 'standard' && position > 0 && (
              <AppListDivider testID={dividerTestID(position)} />
            )}
            {row}
          </View>
        ))}
      </View>
    </AppListContext>
  );
}

interface AppListSectionProps {
  title?: string | undefined;
  children?: ReactNode;
  /** Nothing stands above it that it would need a distance to. */
  first?: boolean | undefined;
  compact?: boolean | undefined;
  isLao?: boolean | undefined;
  divider?: boolean | undefined;
  testID?: string | undefined;
}

export function AppListSection({
  title,
  children,
  first = false,
  compact = false,
  isLao,
  divider = false,
  testID,
}: AppListSectionProps) {
  const gap = compact ? LIST_TOKENS.compactSectionGap : LIST_TOKENS.sectionGap;
  const half = gap / 2;
  return (
    <View testID={testID} style={{ marginTop: first ? 0 : divider ? half : gap }}>
      {divider && !first && (
        <View style={{ marginBottom: half }}>
          <AppListDivider leadingWidth={0} testID={testID && `${testID}-divider`} />
        </View>
      )}
      {title ? (
        <AppText
          m3Role="titleSmall"
          colorVariant="secondary"
          role="heading"
          isLao={isLao}
          style={styles.sectionTitle}
        >
          {title}
        </AppText>
      ) : null}
      {children}
    </View>
  );
}

interface AppListDividerProps {
  leadingWidth?: number | undefined;
  testID?: string | undefined;
}

/** Starts under the texts of the rows it stands between. */
export function AppListDivider({ leadingWidth, testID }: AppListDividerProps) {
  const { colors } = useTheme();
  const list = use(AppListContext);
  const leading = leadingWidth ?? list.leadingWidth;
  return (
    <View
      aria-hidden
      testID={testID}
      style={[
        styles.divider,
        {
          backgroundColor: colors.outlineVariant,
          marginLeft: LIST_TOKENS.horizontal + (leading > 0 ? leading + LIST_TOKENS.elementGap : 0),
        },
      ]}
    />
  );
}

export function AppListChevron() {
  const { colors } = useTheme();
  return (
    <MaterialSymbol
      name="chevron_right"
      size={LIST_TOKENS.chevron}
      weight={300}
      opticalSize={24}
      color={colors.outline}
      style={styles.chevron}
    />
  );
}

const styles = StyleSheet.create({
  segmented: { gap: LIST_TOKENS.segmentedGap },
  sectionTitle: {
    paddingHorizontal: LIST_TOKENS.horizontal,
    paddingBottom: LIST_TOKENS.headingGap,
  },
  divider: { height: StyleSheet.hairlineWidth, marginRight: LIST_TOKENS.horizontal },
  chevron: { transform: [{ translateX: LIST_TOKENS.chevronOpticalOffset }] },
});
