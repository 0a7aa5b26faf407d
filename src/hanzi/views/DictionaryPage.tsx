/*
 * Builds the frame of a dictionary screen: a top bar, the content below it and overlays beside
 * both. The page frame handles being covered, the column scrolls and centres the content, and the
 * card groups parts of it. Colours come from the theme's dictionary palette.
 */
import { type ReactNode, type Ref, useState } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { coveredPage } from '../../platform/coveredPage';
import { AppScrollView, AppTopAppBar, ScreenContainer } from '../../ui';
import type { AppTopAppBarProps } from '../../ui/appBar/AppTopAppBar';

interface DictionaryPageProps {
  readonly testID: string;
  /**
   * Spread after the default style, so a style given here replaces the background that the bar
   * shares with the page.
   */
  readonly bar: AppTopAppBarProps;
  readonly background?: string;
  /** Something lies over the page: it takes no touch and is not read out. */
  readonly covered?: boolean;
  /** Drawn beside the page, not covered with it. */
  readonly overlays?: ReactNode;
  readonly children: ReactNode;
}

/** The frame that the dictionary's five screens share. */
export function DictionaryPage({
  testID,
  bar,
  background,
  covered = false,
  overlays,
  children,
}: DictionaryPageProps) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const surface = { backgroundColor: background ?? palette.background };
  return (
    <ScreenContainer testID={testID} style={surface}>
      <View {...coveredPage(covered)} style={[styles.fill, covered && styles.covered]}>
        <View style={styles.bar}>
          <AppTopAppBar style={surface} {...bar} />
        </View>
        {children}
      </View>
      {overlays}
    </ScreenContainer>
  );
}

/**
 * A hook, because it reads the safe area. The bottom gap is the larger of the two, not their sum:
 * an inset of 34 gives 34, and none gives 24.
 */
export function useColumnStyle(maxWidth = 460) {
  return [styles.column, { maxWidth, paddingBottom: Math.max(24, useSafeAreaInsets().bottom) }];
}

interface PageColumnProps {
  readonly maxWidth?: number;
  readonly scrollEnabled?: boolean;
  readonly scrollRef?: Ref<ScrollView>;
  /** Keeps its last height meanwhile: content that goes would scroll the page under a writing finger. */
  readonly holdsHeight?: boolean;
  readonly children: ReactNode;
}

/**
 * Leaving holdsHeight out turns measuring off. False measures without holding, and true holds the
 * last measured height as a minimum. A caller that will hold later should therefore pass false
 * until then, or there is no height to hold when true arrives.
 */
export function PageColumn({ maxWidth, holdsHeight, ...scroll }: PageColumnProps) {
  // Rounded down when measured, so the minimum never exceeds the real content: 812.6 is held as
  // 812.
  const [minHeight, setMinHeight] = useState(0);
  return (
    <AppScrollView
      {...scroll}
      style={styles.fill}
      contentContainerStyle={[
        useColumnStyle(maxWidth),
        styles.spaced,
        holdsHeight && { minHeight },
      ]}
      onContentSizeChange={
        holdsHeight === undefined ? undefined : (_, height) => setMinHeight(Math.floor(height))
      }
    />
  );
}

export function PageCard({ testID, children }: { testID?: string; children: ReactNode }) {
  const { surface, divider } = useTheme().colors.semantic.hanziDictionary;
  return (
    <View testID={testID} style={[styles.card, { backgroundColor: surface, borderColor: divider }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  covered: { pointerEvents: 'none' },
  /** What hangs from the bar lies over the page. */
  bar: { zIndex: 1 },
  column: { width: '100%', alignSelf: 'center', paddingHorizontal: 16, paddingTop: 8 },
  spaced: { gap: 14 },
  card: { gap: 12, padding: 14, borderWidth: 1, borderRadius: 20 },
});
