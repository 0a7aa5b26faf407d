import { useI18n } from '../../core/i18n/context';
import { useAuth } from '../../startup/auth/AuthContext';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppButton } from '../../ui/button/AppButton';

/** All that an account screen shows to nobody; nothing while a stored sign-in is being restored. */
export function SignInButton({ title }: { readonly title: string }) {
  const { lang } = useI18n();
  const { isBootstrapping } = useAuth();
  const signIn = useSignInRequest();
  if (isBootstrapping) return null;
  return <AppButton title={title} isLao={lang === 'lo'} onPress={signIn} />;
}
