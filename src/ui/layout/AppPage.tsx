import { type ReactNode, type RefObject, useCallback } from 'react';
import {
  KeyboardAvoidingView,
  type LayoutChangeEvent,
  type ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSnackbarContentInset } from '../../design/feedback/useFeedbackInsets';
import { contrastRatio } from '../../design/theme/contrast';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import type { KeyboardEvent } from '../../platform/keyboard';
import { KEYBOARD_DISMISS_MODE } from '../../platform/keyboard';
import { StatusBar } from '../../platform/StatusBar';
import { AppTopAppBar } from '../appBar/AppTopAppBar';
import { CourseAppearanceContext } from '../pressable/course';
import { AppPageContent } from './AppPageContent';
import { AppSafeAreaView } from './AppSafeAreaView';
import { AppScrollView } from './AppScrollView';
import { PageFooter } from './PageFooter';
import {
  type ContentWidth,
  type FooterAppearance,
  type PageScrollMetrics,
  pageScrollMetrics,
} from './pageLayout';
import { RevealContext } from './reveal';
import { useFocusedFieldInView } from './useFocusedFieldInView';
import { usePageKeyboard } from './usePageKeyboard';

export type { PageScrollMetrics } from './pageLayout';

export interface AppPageProps {
  title?: string | undefined;
  onBack?: (() => void) | undefined;
  isLao?: boolean | undefined;
  /** Stands at the end of the top bar. */
  headerAction?: ReactNode;
  backButtonTestID?: string | undefined;
  /** Takes the place of the top bar, and of everything above. */
  header?: ReactNode;
  /** "course" selects the look of the course pages. */
  appearance?: string | undefined;
  children?: ReactNode;
  contentWidth?: ContentWidth | undefined;
  /** Content without a gutter at its sides. */
  fullBleed?: boolean | undefined;
  /** Stays at the bottom while the content scrolls. */
  footer?: ReactNode;
  /** In the course look only. */
  footerAppearance?: FooterAppearance | undefined;
  /** False while the page is hidden or lies under something else. */
  active?: boolean | undefined;
  /** Keeps the focused text field above the keyboard. */
  avoidKeyboard?: boolean | undefined;
  contentTopPadding?: number | undefined;
  contentEndGap?: number | undefined;
  scrollRef?: ((view: ScrollView | null) => void) | RefObject<ScrollView | null> | undefined;
  scrollEnabled?: boolean | undefined;
  testID?: string | undefined;
  onViewportLayout?: ((event: LayoutChangeEvent) => void) | undefined;
  onKeyboardDidShow?: ((event: KeyboardEvent) => void) | undefined;
  /** Draws a list of the caller's own in place of the scroll view; the children then lie beside it. */
  renderScroll?: ((metrics: PageScrollMetrics) => ReactNode) | undefined;
}

/** A whole screen: top bar, scrolling column of content, and an optional footer. */
export function AppPage({
  header,
  appearance,
  children,
  contentWidth = 'settings',
  fullBleed = false,
  footer,
  footerAppearance = 'canvas',
  active = true,
  avoidKeyboard = false,
  contentTopPadding,
  contentEndGap = LAYOUT_TOKENS.contentEnd,
  scrollRef,
  scrollEnabled = true,
  testID,
  onViewportLayout,
  onKeyboardDidShow,
  renderScroll,
  ...bar
}: AppPageProps) {
  const { colors } = useTheme();
  const { width: windowWidth } = useWindowDimensions();
  const safeArea = useSafeAreaInsets();
  const shownSnackbarInset = useSnackbarContentInset();
  const keyboardShown = usePageKeyboard(active, onKeyboardDidShow);

  const isCourse = appearance === 'course';
  const { colorSurface, courseUi } = colors.semantic;
  const gutter = resolveAdaptiveGutter(windowWidth);
  const bottomInset = keyboardShown ? 0 : safeArea.bottom;
  const snackbarInset = active ? shownSnackbarInset : 0;
  const padding = {
    top: contentTopPadding ?? (isCourse ? 14 : LAYOUT_TOKENS.spacing.content),
    bottom: contentEndGap + (footer ? 0 : bottomInset) + snackbarInset,
  };
  const named = (part: string) => testID && `${testID}-${part}`;

  const { scrollView, onScroll, showFocusedField, reveal } = useFocusedFieldInView({
    enabled: active && avoidKeyboard,
    keyboardShown,
    snackbarInset,
  });
  const attachScrollView = useCallback(
    (view: ScrollView | null) => {
      scrollView.current = view;
      if (typeof scrollRef === 'function') scrollRef(view);
      else if (scrollRef) scrollRef.current = view;
    },
    [scrollRef, scrollView],
  );

  return (
    <CourseAppearanceContext value={isCourse}>
      <View
        testID={testID}
        style={[styles.fill, { backgroundColor: isCourse ? courseUi.canvas : colors.surface }]}
      >
        {active && (
          <StatusBar
            style={
              contrastRatio(colors.surface, colorSurface.onSurface) >=
              contrastRatio(colors.surface, colorSurface.surface)
                ? 'dark'
                : 'light'
            }
          />
        )}
        <AppSafeAreaView edges={HEADER_EDGES} testID={named('header-safe')}>
          {header ?? (
            <AppTopAppBar
              title={bar.title}
              onBack={bar.onBack}
              isLao={bar.isLao}
              action={bar.headerAction}
              horizontalInset={gutter}
              backButtonTestID={bar.backButtonTestID}
              testID={named('header')}
            />
          )}
        </AppSafeAreaView>
        <KeyboardAvoidingView
          testID={named('body')}
          behavior="padding"
          enabled={active && avoidKeyboard}
          style={[styles.fill, { paddingLeft: safeArea.left, paddingRight: safeArea.right }]}
        >
          {renderScroll ? (
            <>
              {renderScroll(pageScrollMetrics(contentWidth, gutter, padding))}
              {children}
            </>
          ) : (
            <AppScrollView
              scrollRef={attachScrollView}
              testID={named('scroll')}
              style={styles.fill}
              contentContainerStyle={{ paddingTop: padding.top, paddingBottom: padding.bottom }}
              scrollEnabled={scrollEnabled}
              scrollEventThrottle={16}
              onScroll={onScroll}
              contentInsetAdjustmentBehavior="never"
              automaticallyAdjustContentInsets={false}
              automaticallyAdjustKeyboardInsets={false}
              keyboardDismissMode={KEYBOARD_DISMISS_MODE}
              onLayout={(event) => {
                showFocusedField();
                onViewportLayout?.(event);
              }}
            >
              <AppPageContent
                testID={named('content')}
                width={contentWidth}
                fullBleed={isCourse || fullBleed}
                style={isCourse && { paddingHorizontal: gutter }}
              >
                <RevealContext value={reveal}>{children}</RevealContext>
              </AppPageContent>
            </AppScrollView>
          )}
          {Boolean(footer) && (
            <PageFooter
              active={active}
              appearance={isCourse ? footerAppearance : undefined}
              width={contentWidth}
              gutter={gutter}
              bottomInset={bottomInset}
              testID={named('footer')}
            >
              {footer}
            </PageFooter>
          )}
        </KeyboardAvoidingView>
      </View>
    </CourseAppearanceContext>
  );
}

const HEADER_EDGES = ['top', 'left', 'right'] as const;

const styles = StyleSheet.create({ fill: { flex: 1 } });
