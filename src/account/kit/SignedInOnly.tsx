import type { ReactNode } from 'react';
import { useI18n } from '../../core/i18n/context';
import { RestoreNotice } from '../../startup/auth/RestoreNotice';
import { useAccount } from '../../startup/auth/useAccountScope';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppButton } from '../../ui/button/AppButton';

const SIGN_IN = { zh: '登录', lo: 'ເຂົ້າລະບົບ' } as const;

interface SignedInOnlyProps {
  /** Of the button that takes the content's place when nobody is signed in. */
  readonly title?: string;
  readonly children?: ReactNode;
}

/** The content of an account's page. It stays, with all that was typed, while a session is restored. */
export function SignedInOnly({ title, children }: SignedInOnlyProps) {
  const { lang } = useI18n();
  const signIn = useSignInRequest();
  if (useAccount() === null) {
    return <AppButton title={title ?? SIGN_IN[lang]} onPress={signIn} />;
  }
  return (
    <>
      {children}
      <RestoreNotice />
    </>
  );
}
