import type { StyleProp, TextStyle } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { AppButton, type AppButtonProps } from '../../ui/button/AppButton';
import { AppTextField, type AppTextFieldProps } from '../../ui/fields/AppTextField';

const CHECK_INPUT = { zh: '请检查输入内容', lo: 'ກະລຸນາກວດຂໍ້ມູນ' } as const;

export interface SecurityInputProps extends Omit<AppTextFieldProps, 'label' | 'style'> {
  /** The spoken label when left out. */
  label?: string | undefined;
  /** Something is wrong that `error` doesn't put into words. */
  invalid?: boolean | undefined;
  /** Of the typed text. */
  style?: StyleProp<TextStyle>;
}

/** The text field of the account screens. */
export function SecurityInput({
  label,
  error,
  invalid = false,
  style,
  accessibilityLabel,
  ...rest
}: SecurityInputProps) {
  const { lang } = useI18n();
  return (
    <AppTextField
      {...rest}
      label={label ?? accessibilityLabel ?? ''}
      accessibilityLabel={accessibilityLabel}
      error={error || (invalid ? CHECK_INPUT[lang] : undefined)}
      inputStyle={style}
    />
  );
}

const VARIANTS = {
  primary: 'primary',
  soft: 'secondary',
  neutral: 'secondary',
  outline: 'outlined',
  link: 'text',
  confirm: 'destructive',
} as const;

interface SecurityButtonProps extends Omit<AppButtonProps, 'variant'> {
  tone?: keyof typeof VARIANTS | undefined;
}

/** The button of the account screens. */
export function SecurityButton({ tone = 'primary', ...rest }: SecurityButtonProps) {
  return <AppButton {...rest} variant={VARIANTS[tone]} />;
}
