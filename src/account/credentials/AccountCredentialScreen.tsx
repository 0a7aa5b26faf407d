/*
 * Shows one credential of the account, picked by the `section` parameter of the route, inside an
 * edit guard and the common security layout. The phone panel stands by itself, while the password
 * and e-mail panels first wait for a shared read of the credential summary. The guard wraps the
 * whole layout, so the panels below can report unsaved input to it.
 */
import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { SPACING } from '../../design/tokens';
import { useGoBack } from '../../navigation/back/useGoBack';
import { useRouteParams, useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { CredentialSection } from '../../startup/auth/authFeedback';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import { consumerCredentialApi } from '../../startup/identity/credentialApi';
import { AccountEditGuard } from '../kit/EditGuard';
import { AccountSecurityLayout } from '../kit/SecurityLayout';
import { SignedInOnly } from '../kit/SignedInOnly';
import { useAccountRead, useInvalidateAccountReads } from '../reads/useAccountRead';
import { EmailCredentialPanel } from './EmailCredentialPanel';
import { PasswordPanel } from './PasswordPanel';
import { PhonePanel } from './PhonePanel';
import { ReadState } from './ReadState';

const TITLES = {
  password: { zh: '登录密码', lo: 'ລະຫັດຜ່ານເຂົ້າລະບົບ' },
  phone: { zh: '登录手机号', lo: 'ເບີໂທເຂົ້າລະບົບ' },
  email: { zh: '登录及找回邮箱', lo: 'ອີເມວເຂົ້າລະບົບ ແລະ ກູ້ຄືນ' },
} as const;

/** One credential of the account: its password, its phone number or its e-mail address. */
export function AccountCredentialScreen() {
  const { dispatch, navigate } = useSocialNavigation();
  const { section: asked } = useRouteParams('AccountCredential');
  // A route parameter can hold anything at run time, so an unknown section falls back to the
  // password. Object.hasOwn also turns down inherited names such as 'toString', which `in` would
  // let through.
  const section = Object.hasOwn(TITLES, asked) ? asked : 'password';
  const { lang } = useI18n();
  const scope = useAccountScope();
  const isFocused = useIsFocused();
  const goBack = useGoBack('AccountSecurity');

  // Passwords don't stay under another screen. An address does: its code may be on the way.
  const form = (isFocused || section !== 'password') && (
    <ConsumerCredentialPanel section={section} onForgotPassword={() => navigate('PasswordReset')} />
  );
  // The key joins account and section. When either changes, React mounts everything below afresh,
  // so nothing typed for one account or credential carries over to another.
  return (
    <AccountEditGuard key={`${scope.key}:${section}`} dispatch={dispatch}>
      <AccountSecurityLayout
        title={TITLES[section][lang]}
        onBack={goBack}
        contentStyle={styles.blocks}
      >
        <SignedInOnly>{form}</SignedInOnly>
      </AccountSecurityLayout>
    </AccountEditGuard>
  );
}

interface PanelProps {
  readonly section: CredentialSection;
  readonly onForgotPassword: () => void;
}

function ConsumerCredentialPanel(props: PanelProps) {
  // The phone panel takes no props and is chosen before the summary is read, so a failed read
  // can't hide it.
  return props.section === 'phone' ? <PhonePanel /> : <PasswordOrEmailPanel {...props} />;
}

function PasswordOrEmailPanel({ section, onForgotPassword }: PanelProps) {
  const { data, error } = useAccountRead('credentials', consumerCredentialApi.summary);
  const invalidate = useInvalidateAccountReads();
  // Without data, ReadState stands alone, both while loading and after a failure. If an error
  // comes while data is there, it appears above the panel instead, and the panel keeps its place.
  if (!data) return <ReadState error={error} />;
  return (
    <View style={styles.blocks}>
      {error ? <ReadState error={error} /> : null}
      {section === 'email' ? (
        <EmailCredentialPanel initial={data} onChanged={invalidate} />
      ) : (
        <PasswordPanel summary={data} onForgotPassword={onForgotPassword} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ blocks: { gap: SPACING.lg } });
