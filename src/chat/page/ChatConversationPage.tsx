import { type RouteProp, useRoute } from '@react-navigation/native';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AppText } from '../../design/typography/AppText';
import { useGoBack } from '../../navigation/back/useGoBack';
import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import type { RootParams } from '../../navigation/routes/params';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { AppButton } from '../../ui/button/AppButton';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { wordsFor } from '../conversation/words';
import { ChatConversationContent } from './ChatConversationContent';
import type { ChatParams } from './header';

/** Whoever navigates here may have left them out. */
export const useChatParams = (): ChatParams | undefined =>
  useRoute<RouteProp<RootParams, 'Chat'>>().params;

export function ChatConversationPage() {
  const params = useChatParams();
  const { account, key } = useAccountScope();
  if (account === null || !params?.conversationId) return <SignInState />;

  const { conversationId, dateApplicationId } = params;
  const content = (
    <ChatConversationContent
      key={[key, conversationId, dateApplicationId].join(':')}
      account={account}
      params={params}
    />
  );
  // The conversation of a date application stays open when chat is switched off.
  return dateApplicationId ? content : <FeatureAccess feature="chat">{content}</FeatureAccess>;
}

const EDGES = ['top', 'bottom'] as const;

function SignInState() {
  const { isLao } = useText();
  const { copy } = wordsFor(isLao);
  const goBack = useGoBack();
  return (
    <AppSafeAreaView edges={EDGES} style={styles.state}>
      <AppText center>{copy.login}</AppText>
      <AppButton title={copy.back} variant="ghost" fullWidth onPress={goBack} />
    </AppSafeAreaView>
  );
}

const styles = StyleSheet.create({
  state: { flex: 1, justifyContent: 'center', gap: 16, padding: 24 },
});
