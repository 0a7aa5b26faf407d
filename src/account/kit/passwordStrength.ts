import { isPassword } from './inputRules';

const LABELS = {
  zh: ['待输入', '较弱', '一般', '良好', '较强'],
  lo: ['ຍັງບໍ່ຄົບ', 'ອ່ອນ', 'ປານກາງ', 'ດີ', 'ແຂງ'],
} as const;

/** From 0, nothing typed, to 4. Only ASCII letters count as letters. */
export function passwordStrength(password: string): number {
  if (password === '') return 0;
  if (!isPassword(password)) return 1;
  if (!/[A-Za-z]/.test(password) || !/[0-9]/.test(password)) return 2;
  return password.length >= 12 && /[^A-Za-z0-9]/.test(password) ? 4 : 3;
}

export const passwordStrengthLabel = (score: number, lang: string): string | undefined =>
  LABELS[lang === 'lo' ? 'lo' : 'zh'][score];
