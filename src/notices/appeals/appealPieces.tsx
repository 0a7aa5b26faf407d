// The page, the card and the text of all appeal screens, and what stands there without an answer.
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useSnackbarContentInset } from '../../design/feedback/useFeedbackInsets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { SHAPE, SPACING } from '../../design/tokens';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import {
  AppButton,
  AppScrollView,
  AppText,
  AppTopAppBar,
  ScreenContainer,
  StateView,
} from '../../ui';
import { useFocusedFieldInView } from '../../ui/layout/useFocusedFieldInView';
import { usePageKeyboard } from '../../ui/layout/usePageKeyboard';
import { useSettingsListContentStyle } from '../../ui/settings/settingsListStyles';
import { useAppealCopy } from './appealCopy';

interface WordsProps {
  readonly children: ReactNode;
  readonly title?: boolean;
  readonly secondary?: boolean;
}

export function Words({ children, title = false, secondary = false }: WordsProps) {
  const { isLao } = useText();
  return (
    <AppText
      variant={title ? 'h2' : 'body'}
      bold={title}
      isLao={isLao}
      colorVariant={secondary ? 'secondary' : 'primary'}
      accessibilityRole={title ? 'header' : undefined}
      style={styles.words}
    >
      {children}
    </AppText>
  );
}

interface CardProps {
  readonly children: ReactNode;
  readonly highlighted?: boolean;
}

export function Card({ children, highlighted = false }: CardProps) {
  const { colors } = useTheme();
  const backgroundColor = highlighted ? colors.primaryContainer : colors.surface;
  const borderColor = highlighted ? colors.primary : colors.outlineVariant;
  return <View style={[styles.card, { backgroundColor, borderColor }]}>{children}</View>;
}

interface PageProps {
  readonly title: string;
  /** Without it the system's back is the way out. */
  readonly onBack?: () => void;
  readonly children: ReactNode;
}

export function Page({ title, onBack, children }: PageProps) {
  const { background } = useTheme().colors.semantic.stitchSettings;
  const column = useSettingsListContentStyle();
  const safeArea = useSafeAreaInsets();
  const snackbarInset = useSnackbarContentInset();
  const keyboardShown = usePageKeyboard();
  const field = useFocusedFieldInView({ enabled: true, keyboardShown, snackbarInset });
  const paddingBottom = SPACING.xl + snackbarInset + (keyboardShown ? 0 : safeArea.bottom);
  return (
    <ScreenContainer muted settingsBackground>
      <AppTopAppBar title={title} onBack={onBack} style={{ backgroundColor: background }} />
      {/* It measures itself from its parent, which begins below the status bar. */}
      <KeyboardAvoidingView
        behavior="padding"
        keyboardVerticalOffset={safeArea.top}
        style={styles.fill}
      >
        <AppScrollView
          scrollRef={field.scrollView}
          scrollEventThrottle={16}
          onScroll={field.onScroll}
          onLayout={field.showFocusedField}
          contentContainerStyle={[column, styles.content, { paddingBottom }]}
        >
          <SessionBoundary>{children}</SessionBoundary>
        </AppScrollView>
      </KeyboardAvoidingView>
    </ScreenContainer>
  );
}

/** Appeals are for somebody's eyes alone. What is open stays while their session is restored. */
export function SessionBoundary({ children }: { readonly children: ReactNode }) {
  const copy = useAppealCopy();
  const signIn = useSignInRequest();
  if (useAccount() === null) {
    return (
      <>
        <StateView kind="empty" title={copy.login} description={copy.loginHint} />
        <AppButton title={copy.loginAction} onPress={signIn} />
      </>
    );
  }
  return (
    <>
      {children}
      <RestoreNotice />
    </>
  );
}

export function Loading() {
  return <StateView kind="loading" title={useAppealCopy().loading} />;
}

interface ReadErrorProps {
  readonly title?: string | undefined;
  readonly error?: unknown;
}

export function ReadError({ title, error }: ReadErrorProps) {
  const copy = useAppealCopy();
  return <StateView kind="error" title={title ?? copy.error} error={error} />;
}

interface ReadStateProps {
  /** Null when the link gives none that could exist. */
  readonly id: string | null;
  readonly query: { readonly isPending: boolean; readonly error: unknown };
  readonly errorTitle?: string;
}

/** Says why a record isn't there, or could not be read again. */
export function ReadState({ id, query, errorTitle }: ReadStateProps) {
  const copy = useAppealCopy();
  if (id === null) {
    return <StateView kind="empty" title={copy.noCase} description={copy.noCaseHint} />;
  }
  if (query.isPending) return <Loading />;
  return query.error ? <ReadError title={errorTitle} error={query.error} /> : null;
}

export function Unavailable({ reason }: { readonly reason?: string | undefined }) {
  return <StateView kind="empty" title={useAppealCopy().unavailable} description={reason} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  words: { flexShrink: 1 },
  card: { gap: SPACING.sm, padding: SPACING.lg, borderWidth: 1, borderRadius: SHAPE.lg },
  content: { flexGrow: 1, gap: 20, paddingTop: SPACING.sm },
});
