import CircleX from 'lucide-react-native/icons/circle-x';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import Mail from 'lucide-react-native/icons/mail';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { type RefObject, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppButton } from '../../ui/button/AppButton';
import { EntryField, EntryFieldButton } from '../kit/EntryField';
import { PASSWORD_MAX_LENGTH } from '../kit/inputRules';
import { passwordStrength, passwordStrengthLabel } from '../kit/passwordStrength';
import { registrationCopy, SAMPLE_EMAIL } from './registrationCopy';
import type { RegistrationField } from './registrationRules';
import type { RegistrationModel } from './useRegistration';

export type RegistrationInputs = Readonly<Record<RegistrationField, RefObject<TextInput | null>>>;

interface RegistrationFieldsProps {
  readonly model: RegistrationModel;
  readonly inputs: RegistrationInputs;
}

/** Address, code and password. */
export function RegistrationFields({ model, inputs }: RegistrationFieldsProps) {
  const { lang } = useI18n();
  const { stitchRegister: palette } = useTheme().colors.semantic;
  const [revealed, setRevealed] = useState(false);
  const { form, waitSeconds } = model;
  const { busy, codeSent } = form;
  const copy = registrationCopy[lang];
  const isFaulty = (field: RegistrationField) => Boolean(form.feedback) && form.blamed === field;

  const resting = busy || waitSeconds > 0;
  const sendTitle = () => {
    if (busy) return copy.sending;
    if (waitSeconds > 0) return `${waitSeconds}${copy.sendLater}`;
    return codeSent ? copy.sendAgain : copy.send;
  };

  return (
    <>
      <EntryField
        ref={inputs.target}
        Icon={Mail}
        label={`${copy.email} *`}
        accessibilityLabel={copy.email}
        value={form.email}
        placeholder={SAMPLE_EMAIL}
        invalid={isFaulty('target')}
        editable={!busy && !codeSent}
        onChangeText={model.enterEmail}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        trailing={
          <EntryFieldButton
            Icon={CircleX}
            label={copy.clearEmail}
            disabled={busy}
            onPress={model.change}
          />
        }
      />
      <View style={styles.group}>
        <EntryField
          ref={inputs.code}
          Icon={ShieldCheck}
          label={`${copy.code} *`}
          accessibilityLabel={copy.code}
          value={form.code}
          placeholder={copy.codePlaceholder}
          invalid={isFaulty('code')}
          editable={!busy}
          onChangeText={model.enterCode}
          keyboardType="number-pad"
          autoComplete="one-time-code"
          trailing={
            <View style={[styles.send, resting && styles.resting]}>
              <AppButton
                title={sendTitle()}
                variant="secondary"
                size="small"
                fullWidth={false}
                disabled={resting}
                onPress={() => void model.request()}
              />
            </View>
          }
        />
        <AppText
          m3Role="bodySmall"
          aria-hidden={!codeSent}
          accessibilityLiveRegion="polite"
          style={[{ color: palette.secondary }, !codeSent && styles.unseen]}
        >
          {form.deliveryUnconfirmed ? copy.codeUnconfirmed : copy.codeSent}
        </AppText>
      </View>
      <View style={styles.group}>
        <EntryField
          ref={inputs.password}
          Icon={LockKeyhole}
          label={`${copy.newPassword} *`}
          accessibilityLabel={copy.password}
          value={form.password}
          placeholder={copy.passwordPlaceholder}
          invalid={isFaulty('password')}
          editable={!busy}
          onChangeText={model.enterPassword}
          secureTextEntry={!revealed}
          maxLength={PASSWORD_MAX_LENGTH}
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="new-password"
          trailing={
            <EntryFieldButton
              Icon={revealed ? EyeOff : Eye}
              label={revealed ? copy.hidePassword : copy.showPassword}
              disabled={busy}
              onPress={() => setRevealed(!revealed)}
            />
          }
        />
        <PasswordMeter password={form.password} />
      </View>
    </>
  );
}

function PasswordMeter({ password }: { readonly password: string }) {
  const { lang } = useI18n();
  const { stitchRegister: palette } = useTheme().colors.semantic;
  const strength = passwordStrength(password);
  return (
    <View style={styles.meter}>
      <View style={[styles.track, { backgroundColor: palette.divider }]}>
        <View
          style={[
            styles.filled,
            { width: `${strength * 25}%`, backgroundColor: palette.indicator },
          ]}
        />
      </View>
      <AppText m3Role="bodySmall" style={{ color: palette.secondary }}>
        {`${registrationCopy[lang].strength}${passwordStrengthLabel(strength, lang) ?? ''}`}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 6 },
  send: { marginLeft: 'auto', marginRight: 8, marginVertical: 4 },
  resting: { opacity: 0.6 },
  unseen: { opacity: 0 },
  meter: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12 },
  track: { flex: 1, minWidth: 96, height: 4, borderRadius: 2, overflow: 'hidden' },
  filled: { height: '100%' },
});
