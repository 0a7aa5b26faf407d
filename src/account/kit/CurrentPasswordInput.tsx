/*
 * Presets the account screens' text field for the password in use, with a label in the current
 * language.
 */
import { useI18n } from '../../core/i18n/context';
import { PASSWORD_MAX_LENGTH } from './inputRules';
import { SecurityInput, type SecurityInputProps } from './SecurityControls';

const LABEL = { zh: '当前密码', lo: 'ລະຫັດຜ່ານປັດຈຸບັນ' } as const;

/** The account's password, with which somebody shows that the account is theirs. */
export function CurrentPasswordInput(props: Omit<SecurityInputProps, 'label'>) {
  const { lang } = useI18n();
  // The caller's props come first, so none of them can unmask the text or lift the length limit.
  return (
    <SecurityInput
      {...props}
      label={LABEL[lang]}
      secureTextEntry
      autoComplete="current-password"
      autoCapitalize="none"
      autoCorrect={false}
      maxLength={PASSWORD_MAX_LENGTH}
    />
  );
}
