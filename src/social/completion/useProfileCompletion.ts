import { useRoute } from '@react-navigation/native';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { ProfileContinuation } from '../../navigation/routes/params';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { useSocialAccount } from '../queries/useSocialAccount';

/** Opens the profile editor so that it leads back to the calling screen. */
export function useProfileCompletion(): (continuation?: ProfileContinuation) => void {
  const navigation = useSocialNavigation();
  const { key: originKey } = useRoute();
  const account = useSocialAccount();
  const signIn = useSignInRequest();
  return (continuation = { source: 'profile' }) => {
    if (account === null) return signIn();
    navigation.navigate('SocialEditor', {
      source: continuation.source,
      continuation: { ...continuation, account, originKey },
    });
  };
}
