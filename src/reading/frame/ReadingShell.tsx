/*
 * Frames a reading screen with a safe area, a top bar with a back button, and a body that makes
 * room for the keyboard. The body either scrolls here or leaves scrolling to its children.
 */
import type { ReactNode } from 'react';
import { KeyboardAvoidingView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGoBack } from '../../navigation/back/useGoBack';
import { openConfiguredTab } from '../../navigation/entries/openTabs';
import { AppSafeAreaView, AppScrollView, AppTopAppBar } from '../../ui';
import { styles } from './styles';
import { useView } from './useView';

interface ReadingShellProps {
  children?: ReactNode;
  /** False for a screen that scrolls by itself. */
  scroll?: boolean;
  backgroundColor?: string;
  action?: ReactNode;
  flatBackButton?: boolean;
  headerDividerColor?: string;
}

/** Keeps the end of what scrolls clear of the system's bar. */
export function useContentEnd() {
  // A bottom inset of 34 gives a padding of 58; without an inset 24 remains.
  return { paddingBottom: useSafeAreaInsets().bottom + 24 };
}

export function ReadingShell({
  children,
  scroll = true,
  backgroundColor,
  action,
  flatBackButton = false,
  headerDividerColor,
}: ReadingShellProps) {
  const { copy, colors } = useView();
  const end = useContentEnd();
  const goBack = useGoBack((navigation) => openConfiguredTab(navigation, 'learn-lao'));
  // Colours the body, and the bar too unless the back button is flat; the bar then keeps the
  // surface colour.
  const background = { backgroundColor: backgroundColor ?? colors.surface };
  // A flat back button is one with its bar.
  const bar = flatBackButton ? { backgroundColor: colors.surface } : background;
  // The bottom edge is left out of the safe area, so content can scroll beneath the system's bar.
  // The scrolling body adds that space at its end; with `scroll` false, the children have to add
  // it themselves through `useContentEnd`.
  return (
    <AppSafeAreaView edges={['top', 'left', 'right']} style={[styles.fill, bar]}>
      <AppTopAppBar
        title={copy.title}
        onBack={goBack}
        backButtonBackgroundColor={flatBackButton ? colors.surface : undefined}
        bottomBorderColor={headerDividerColor}
        action={action}
        style={bar}
      />
      <KeyboardAvoidingView behavior="padding" style={[styles.fill, background]}>
        {scroll ? (
          <AppScrollView contentContainerStyle={[styles.content, end]}>{children}</AppScrollView>
        ) : (
          children
        )}
      </KeyboardAvoidingView>
    </AppSafeAreaView>
  );
}
