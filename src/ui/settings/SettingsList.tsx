/*
 * Builds the frame of a settings page: a screen with a top bar, and the sections, notes, single
 * items and dividers that go into it. The screen sets its scrolling content in a centred column
 * with side gutters. Lists reach out of that column by the rows' own side padding, so that row
 * content lines up with the gutter. A section looks at the props of its rows to choose one leading
 * width for the whole list.
 */
import { Children, isValidElement, type ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS, LIST_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { AppTopAppBar } from '../appBar/AppTopAppBar';
import { AppSafeAreaView } from '../layout/AppSafeAreaView';
import { AppScrollView } from '../layout/AppScrollView';
import { AppList, AppListDivider, AppListSection } from '../lists/AppList';
import { rowLeadingWidth, type SettingsListRowProps } from './SettingsListRow';
import { settingsListStyles, useSettingsListContentStyle } from './settingsListStyles';

const ALL_EDGES = ['top', 'right', 'bottom', 'left'] as const;

interface SettingsListScreenProps {
  title: string;
  onBack: () => void;
  children?: ReactNode;
  /** False for a screen whose content scrolls by itself. */
  scroll?: boolean | undefined;
  testID?: string | undefined;
  titleTestID?: string | undefined;
  backButtonTestID?: string | undefined;
  scrollTestID?: string | undefined;
}

/**
 * With `scroll` off the children are placed bare, without the column style; a screen that brings
 * its own list has to apply useSettingsListContentStyle to it.
 */
export function SettingsListScreen({
  title,
  onBack,
  children,
  scroll = true,
  testID,
  titleTestID,
  backButtonTestID,
  scrollTestID = testID && `${testID}-scroll`,
}: SettingsListScreenProps) {
  const { settingsPage } = useTheme().colors.semantic;
  // The bar's inset comes from the same window width as the column's gutter, so the two change
  // together when the window is resized.
  const { width } = useWindowDimensions();
  const contentStyle = useSettingsListContentStyle();
  return (
    <AppSafeAreaView
      edges={ALL_EDGES}
      testID={testID}
      style={[settingsListStyles.screen, { backgroundColor: settingsPage.background }]}
    >
      <AppTopAppBar
        title={title}
        onBack={onBack}
        horizontalInset={resolveAdaptiveGutter(width)}
        contentMaxWidth={LAYOUT_TOKENS.maxWidth.settings}
        titleTestID={titleTestID}
        backButtonTestID={backButtonTestID}
        titleColor={settingsPage.rowText}
        style={{ backgroundColor: settingsPage.background }}
      />
      {scroll ? (
        <AppScrollView testID={scrollTestID} contentContainerStyle={contentStyle}>
          {children}
        </AppScrollView>
      ) : (
        children
      )}
    </AppSafeAreaView>
  );
}

interface SettingsListSectionProps {
  title?: string | undefined;
  /** Nothing stands above it that it would need a distance to. */
  first?: boolean | undefined;
  /** Rows, and notes between them. */
  children?: ReactNode;
  /** 0 for rows without icons, which otherwise keep room for them. */
  leadingWidth?: number | undefined;
  testID?: string | undefined;
}

export function SettingsListSection({
  title,
  first,
  children,
  leadingWidth,
  testID,
}: SettingsListSectionProps) {
  // Sees direct children only: toArray flattens arrays but not fragments, and a component wrapped
  // around a row shows its own props instead of the row's. Text, notes and rows without `leading`
  // or `Icon` count as 0.
  const widths = Children.toArray(children).map((row) =>
    isValidElement<SettingsListRowProps>(row) ? rowLeadingWidth(row.props) : 0,
  );
  // The icon width is the floor, so rows without icons still keep that room, and a single avatar
  // row can widen it for the entire section. A given leadingWidth wins, 0 included, as `??` passes
  // over only null and undefined.
  return (
    <View style={settingsListStyles.listBleed}>
      <AppListSection divider title={title} first={first} testID={testID}>
        <AppList
          leadingWidth={leadingWidth ?? Math.max(LIST_TOKENS.icon, ...widths)}
          testID={testID && `${testID}-card`}
        >
          {children}
        </AppList>
      </AppListSection>
    </View>
  );
}

export function SettingsListNote({ children }: { children: string }) {
  return (
    <AppText m3Role="bodySmall" colorVariant="secondary" style={settingsListStyles.note}>
      {children}
    </AppText>
  );
}

/** Around each single row of a virtualised list. */
export function SettingsListItem({ children }: { children?: ReactNode }) {
  // Each item is a list of its own and cannot know its neighbours, so the width is fixed to the
  // icon's to keep the items alike.
  return (
    <View style={settingsListStyles.listBleed}>
      <AppList leadingWidth={LIST_TOKENS.icon}>{children}</AppList>
    </View>
  );
}

export function SettingsListDivider({ testID }: { testID?: string | undefined }) {
  return <AppListDivider leadingWidth={0} testID={testID} />;
}
