/*
 * Lays out a learning tab as a screen container with a tinted background, a top bar and one
 * scrolling column that can be pulled to refresh, and supplies the heading row used between blocks
 * of that column. The caller owns the refresh state and hands in the bar's actions and the
 * column's content. The bar is memoised apart from the frame, so a redraw caused by refreshing or
 * by new children passes it by while its title and actions stay the same.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { resolveAdaptiveGutter } from '../../design/tokens';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { MainTabBackground } from '../../ui/gradient/MainTabBackground';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { HomeText } from './HomeText';

/**
 * Used by both the bar and the scrolled column, so that their edges line up on wide windows;
 * change it for both or for neither.
 */
const CONTENT_MAX_WIDTH = 720;

interface HomeFrameProps {
  readonly title: string;
  readonly actions: ReactNode;
  readonly refreshing: boolean;
  readonly onRefresh: () => void;
  readonly testID: string;
  readonly scrollTestID: string;
  readonly children: ReactNode;
}

/** What both learning tabs share: the glow, the bar, and one column that can be pulled. */
export function HomeFrame({ title, actions, refreshing, onRefresh, ...props }: HomeFrameProps) {
  const { mainTabs } = useTheme().colors.semantic;
  // Read from the live window width, so rotation or resizing gives a new gutter. With a gutter of
  // 16, a 390-wide window leaves a column of 358, while a 1024-wide one stops at 720 and is
  // centred.
  const gutter = resolveAdaptiveGutter(useWindowDimensions().width);
  return (
    <ScreenContainer
      testID={props.testID}
      background={<MainTabBackground tone="learning" />}
      style={{ backgroundColor: mainTabs.canvas }}
    >
      <Bar title={title} actions={actions} />
      <AppScrollView
        testID={props.scrollTestID}
        refreshControl={
          <AppRefreshControl
            refreshing={refreshing}
            onRefresh={onRefresh}
            colors={[mainTabs.green]}
          />
        }
        style={styles.fill}
        contentContainerStyle={[styles.content, { paddingHorizontal: gutter }]}
      >
        <View style={styles.column}>{props.children}</View>
      </AppScrollView>
    </ScreenContainer>
  );
}

/**
 * The memo compares props by identity. Actions built inline on each render would defeat it, so
 * callers should pass a memoised node.
 */
const Bar = memo(function Bar({ title, actions }: Pick<HomeFrameProps, 'title' | 'actions'>) {
  const { ink } = useTheme().colors.semantic.mainTabs;
  return (
    <AppTopAppBar
      variant="tab"
      appearance="mainTabs"
      title={title}
      titleColor={ink}
      contentMaxWidth={CONTENT_MAX_WIDTH}
      action={actions}
      style={styles.bar}
    />
  );
});

interface SectionHeaderProps {
  readonly title: string;
  /**
   * Undefined or an empty string draws no hint at all.
   */
  readonly hint?: string | undefined;
  /** Stands at the end of the line. */
  readonly children?: ReactNode;
}

export function SectionHeader({ title, hint, children }: SectionHeaderProps) {
  const { body } = useTheme().colors.semantic.mainTabs;
  return (
    <View style={styles.header}>
      <View style={styles.headerTexts}>
        <HomeText role="heading" bold size={16}>
          {title}
        </HomeText>
        {hint ? (
          <HomeText size={12} color={body}>
            {hint}
          </HomeText>
        ) : null}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { backgroundColor: 'transparent' },
  content: { alignItems: 'center', paddingTop: 6, paddingBottom: 28 },
  column: { width: '100%', maxWidth: CONTENT_MAX_WIDTH, gap: 12 },
  header: { flexDirection: 'row', alignItems: 'center', minHeight: 28, marginTop: 8 },
  headerTexts: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 8,
  },
});
