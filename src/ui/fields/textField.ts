import type { Ref } from 'react';
import type { StyleProp, TextInput, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';

/** Everything a text input takes passes through to it. */
export interface AppTextFieldProps extends Omit<TextInputProps, 'style' | 'defaultValue'> {
  ref?: Ref<TextInput> | undefined;
  /** Also what a screen reader calls the field, unless `accessibilityLabel` is given. */
  label: string;
  helper?: string | undefined;
  /** Takes the place of `helper` and puts the field in its error state. */
  error?: string | undefined;
  disabled?: boolean | undefined;
  /** Shows the text and offers to copy it. */
  readOnly?: boolean | undefined;
  /** A floating label rises out of the field; one that needs two lines stands above it anyway. */
  labelPlacement?: 'floating' | 'top' | undefined;
  clearable?: boolean | undefined;
  /** Counts what a person would count: an emoji is one. Longer texts can be typed, and are faulted. */
  characterLimit?: number | undefined;
  /** One box for each character, for games that bring their own keyboard. */
  characterSlots?: CharacterSlots | undefined;
  /** Of the whole block. */
  style?: StyleProp<ViewStyle>;
  /** Of the typed text. */
  inputStyle?: StyleProp<TextStyle>;
}

export interface CharacterSlots {
  readonly count: number;
  readonly incorrect: boolean;
}

interface FieldCopy {
  readonly clear: (label: string) => string;
  readonly copy: (label: string) => string;
  readonly copied: string;
  readonly showPassword: string;
  readonly hidePassword: string;
  readonly tooLong: (limit: number) => string;
}

export const FIELD_COPY: Readonly<Record<LanguageCode, FieldCopy>> = {
  zh: {
    clear: (label) => `清空${label}`,
    copy: (label) => `复制${label}`,
    copied: '已复制',
    showPassword: '显示密码',
    hidePassword: '隐藏密码',
    tooLong: (limit) => `请缩短至 ${limit} 个字符以内`,
  },
  lo: {
    clear: (label) => `ລຶບ ${label}`,
    copy: (label) => `ຄັດລອກ ${label}`,
    copied: 'ຄັດລອກແລ້ວ',
    showPassword: 'ສະແດງລະຫັດຜ່ານ',
    hidePassword: 'ເຊື່ອງລະຫັດຜ່ານ',
    tooLong: (limit) => `ກະລຸນາຫຼຸດເຫຼືອ ${limit} ຕົວອັກສອນ`,
  },
};

export const characterCount = (text: string): number => [...text].length;

export function fieldAccess({
  disabled = false,
  editable = true,
  readOnly = false,
}: Pick<AppTextFieldProps, 'disabled' | 'editable' | 'readOnly'>) {
  const inert = disabled || (!editable && !readOnly);
  return { disabled: inert, editable: !inert && !readOnly };
}

interface Judged extends Pick<AppTextFieldProps, 'error' | 'helper' | 'characterLimit'> {
  value: string;
  copied: boolean;
  language: LanguageCode;
}

/** What stands under the field. */
export function fieldHint({ value, error, helper, characterLimit, copied, language }: Judged) {
  const copy = FIELD_COPY[language];
  const count = characterCount(value);
  const overLimit = characterLimit !== undefined && count > characterLimit;
  const fault = error || (overLimit ? copy.tooLong(characterLimit) : undefined);
  return { count, overLimit, fault, hint: fault ?? (copied ? copy.copied : helper) };
}
