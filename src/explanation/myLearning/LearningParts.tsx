// What the dictionary, knowledge and history pages share: their frame, cards and states.
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, type ViewProps } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import {
  AppButton,
  AppScrollView,
  AppTopAppBar,
  DelayedActivityIndicator,
  ScreenContainer,
} from '../../ui';
import { ReadFeedback } from '../../ui/states/ReadFeedback';
import { InkText } from '../common/InkText';
import { learningCopy } from './learningCopy';

export function useLearningView() {
  const { lang } = useI18n();
  return { lang, lao: lang === 'lo', copy: learningCopy[lang], navigation: useSocialNavigation() };
}

interface LayoutProps {
  readonly title: string;
  readonly testID: string;
  readonly children: ReactNode;
}

export function Layout({ title, testID, children }: LayoutProps) {
  const { navigation } = useLearningView();
  const goBack = useGoBack();
  return (
    <ScreenContainer testID={testID}>
      <AppTopAppBar title={title} onBack={navigation.canGoBack() ? goBack : undefined} />
      {/* The window does not shrink for the keyboard. */}
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <AppScrollView contentContainerStyle={styles.page}>{children}</AppScrollView>
      </KeyboardAvoidingView>
    </ScreenContainer>
  );
}

export function Card({ style, ...view }: ViewProps) {
  const { colors } = useTheme();
  const look = { backgroundColor: colors.surface, borderColor: colors.outlineVariant };
  return <View {...view} style={[styles.card, look, style]} />;
}

interface FeedbackProps {
  readonly kind: 'loading' | 'error' | 'empty';
  readonly title?: string;
  /** A read recovers by itself and waits while offline; an operation does neither. */
  readonly operation?: boolean;
  readonly onRetry?: () => void;
}

export function Feedback({ kind, title, operation = false, onRetry }: FeedbackProps) {
  const { copy } = useLearningView();
  const offline = useNetworkState().connectivity === 'offline';
  const testID = `learning-${kind}`;
  if (kind === 'loading' && !operation && offline) {
    return (
      <View testID={testID}>
        <ReadFeedback pending />
      </View>
    );
  }
  const failed = kind === 'error';
  return (
    <Card testID={testID}>
      {kind === 'loading' && <DelayedActivityIndicator />}
      <InkText
        center
        colorVariant={failed ? 'error' : 'secondary'}
        role={failed ? 'alert' : undefined}
      >
        {title ?? copy[kind]}
      </InkText>
      {operation && onRetry && (
        <AppButton title={copy.retry} variant="secondary" onPress={onRetry} />
      )}
    </Card>
  );
}

/** Seen only while the sign-in is not there. */
export function LoginPrompt() {
  const { copy } = useLearningView();
  const signIn = useSignInRequest();
  if (useAccount() !== null) return <RestoreNotice />;
  return (
    <Card>
      <InkText colorVariant="secondary">{copy.loginHint}</InkText>
      <AppButton title={copy.login} onPress={signIn} />
    </Card>
  );
}

export function More({ loading, onPress }: { loading: boolean; onPress: () => void }) {
  const { copy } = useLearningView();
  return <AppButton title={copy.more} variant="secondary" loading={loading} onPress={onPress} />;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { padding: 16, paddingBottom: 56, gap: 12 },
  card: { borderWidth: 1, borderRadius: 18, padding: 16, gap: 10 },
});
