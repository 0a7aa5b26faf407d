import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { KIND_TEXTS } from '../../core/errors/kindTexts';
import { useI18n } from '../../core/i18n/context';
import { oppositeLanguage } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import type { LoginProvider } from '../../startup/identity/schemas';
import { useInstalledSource, useReferralSource } from '../../startup/referral/hooks';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import type { PasswordProof } from '../federated/federatedLogin';
import { BrandLogo } from '../kit/BrandLogo';
import type { LegalDocumentName } from '../legal/legalDocuments';
import { ReferralSourcePanel } from '../referrals/ReferralSourcePanel';
import { BusyCover } from './BusyCover';
import { LinkText } from './LinkText';
import { loginCopy } from './loginCopy';
import { PasswordLoginForm } from './PasswordLoginForm';
import { ProviderButton } from './ProviderButton';

interface LoginMainViewProps {
  /** The server has ended the session, and nobody asked for it here. */
  readonly wasSignedOut: boolean;
  /** Any sign-in of the screen runs. */
  readonly busy: boolean;
  readonly federatedBusy: boolean;
  readonly onPasswordLogin: (proof: PasswordProof) => Promise<void>;
  readonly onSubmittingChange: (submitting: boolean) => void;
  readonly onProvider: (provider: LoginProvider) => void;
  readonly onForgotPassword: () => void;
  readonly onRegister: () => void;
  readonly onDocument: (document: LegalDocumentName) => void;
}

export function LoginMainView({
  wasSignedOut,
  busy,
  federatedBusy,
  onPasswordLogin,
  onSubmittingChange,
  onProvider,
  onForgotPassword,
  onRegister,
  onDocument,
}: LoginMainViewProps) {
  const { lang } = useI18n();
  const { stitchLogin } = useTheme().colors.semantic;
  const { width } = useWindowDimensions();
  const confirmed = useReferralSource();
  const installed = useInstalledSource();
  const copy = loginCopy[lang];
  const secondary = { color: stitchLogin.secondary };
  const heading = { color: stitchLogin.heading };
  // The backend would refuse these sign-ins until the invitation is confirmed or put aside.
  const providersWait = installed !== null && confirmed === null;
  return (
    <BusyCover busy={busy}>
      <AppSafeAreaView edges={['top', 'left', 'right', 'bottom']} style={styles.fill}>
        <KeyboardAvoidingView behavior="padding" style={styles.fill}>
          <AppScrollView
            scrollEnabled={!busy}
            contentContainerStyle={[styles.page, { paddingHorizontal: width <= 340 ? 20 : 28 }]}
          >
            <View style={styles.column}>
              <TopRow busy={busy} />

              <View style={styles.welcome}>
                <View style={styles.brand}>
                  <BrandLogo size={40} />
                  <AppText m3Role="titleLarge" bold style={heading}>
                    Quorvelin
                  </AppText>
                </View>
                <AppText role="heading" m3Role="headlineMedium" bold style={heading}>
                  {copy.title}
                </AppText>
                <AppText m3Role="bodyMedium" style={secondary}>
                  {copy.subtitle}
                </AppText>
              </View>
              {wasSignedOut ? (
                <InlineFeedback tone="warn" message={KIND_TEXTS.unauthorized[lang]} />
              ) : null}

              <PasswordLoginForm
                onSubmit={onPasswordLogin}
                onForgotPassword={onForgotPassword}
                disabled={federatedBusy}
                onSubmittingChange={onSubmittingChange}
              />
              {confirmed || installed ? <ReferralSourcePanel disabled={busy} /> : null}
              <View style={styles.sentence}>
                <AppText m3Role="bodyMedium" style={secondary}>
                  {copy.noAccount}
                </AppText>
                <LinkText title={copy.register} disabled={busy} onPress={onRegister} />
              </View>

              <View style={styles.methods}>
                <View style={styles.dividerRow}>
                  <View style={[styles.divider, { backgroundColor: stitchLogin.divider }]} />
                  <AppText m3Role="bodySmall" style={secondary}>
                    {copy.methods}
                  </AppText>
                  <View style={[styles.divider, { backgroundColor: stitchLogin.divider }]} />
                </View>
                <View style={styles.providers}>
                  {(['google', 'facebook'] as const).map((provider) => (
                    <ProviderButton
                      key={provider}
                      provider={provider}
                      disabled={busy || providersWait}
                      onPress={onProvider}
                    />
                  ))}
                </View>
                <View style={styles.sentence}>
                  <AppText m3Role="bodySmall" style={secondary}>
                    {copy.legalBefore}
                  </AppText>
                  <LinkText
                    title={copy.terms}
                    disabled={busy}
                    onPress={() => onDocument('terms')}
                  />
                  <AppText m3Role="bodySmall" style={secondary}>
                    {copy.and}
                  </AppText>
                  <LinkText
                    title={copy.privacy}
                    disabled={busy}
                    onPress={() => onDocument('privacy')}
                  />
                  <AppText m3Role="bodySmall" style={secondary}>
                    {copy.legalAfter}
                  </AppText>
                </View>
              </View>
            </View>
          </AppScrollView>
        </KeyboardAvoidingView>
      </AppSafeAreaView>
    </BusyCover>
  );
}

function TopRow({ busy }: { readonly busy: boolean }) {
  const { lang, setInterfaceLanguage } = useI18n();
  const { stitchLogin } = useTheme().colors.semantic;
  const copy = loginCopy[lang];
  const language = (code: 'zh' | 'lo', name: string) => (
    <AppText
      m3Role="labelLarge"
      bold={lang === code}
      style={{ color: lang === code ? stitchLogin.activeLanguage : stitchLogin.secondary }}
    >
      {name}
    </AppText>
  );
  return (
    <View style={styles.topRow}>
      <View
        style={[
          styles.badge,
          { borderColor: stitchLogin.badgeOutline, backgroundColor: stitchLogin.badgeSurface },
        ]}
      >
        <View style={[styles.dot, { backgroundColor: stitchLogin.indicator }]} />
        <AppText m3Role="labelMedium" style={[styles.tag, { color: stitchLogin.badgeText }]}>
          {copy.tag}
        </AppText>
      </View>
      <AppPressable
        accessibilityRole="button"
        accessibilityLabel={copy.switchLanguage}
        disabled={busy}
        onPress={() => setInterfaceLanguage(oppositeLanguage(lang))}
        style={styles.toggle}
      >
        {language('zh', '中文')}
        <AppText m3Role="labelLarge" style={{ color: stitchLogin.outline }}>
          /
        </AppText>
        {language('lo', 'ລາວ')}
      </AppPressable>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { flexGrow: 1, paddingVertical: 12 },
  column: { flexGrow: 1, width: '100%', maxWidth: 414, alignSelf: 'center', gap: 16 },
  topRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 16,
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  tag: { flexShrink: 1 },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 48 },
  welcome: { gap: 4 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 10, marginBottom: 12 },
  sentence: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 4,
  },
  methods: { marginTop: 'auto', gap: 12 },
  dividerRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  divider: { flex: 1, height: 1 },
  providers: { flexDirection: 'row', justifyContent: 'center', gap: 24 },
});
