import type { StyleProp, ViewStyle } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { useAuth } from './AuthContext';
import { authCopy } from './authCopy';

/** Beside what an account's screen keeps showing, says why nothing can be read or sent just now. */
export function RestoreNotice({ style }: { readonly style?: StyleProp<ViewStyle> }) {
  const { lang } = useI18n();
  const { session, refreshSession } = useAuth();
  if (session.status !== 'retryable') return null;
  const { restoreFailed, retry } = authCopy[lang];
  return (
    <InlineFeedback
      style={style}
      tone="warn"
      message={restoreFailed}
      action={{ label: retry, onPress: refreshSession }}
    />
  );
}
