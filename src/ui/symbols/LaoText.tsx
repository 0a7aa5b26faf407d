import { createElement, type ReactNode } from 'react';
import { AppText, type AppTextProps } from '../../design/typography/AppText';
import { normalizeLaoChildren } from './laoMarks';

/** Lao text in which a vowel or tone mark may stand alone, as in a lesson about letters. */
export function LaoText({ bold = false, children, ...rest }: AppTextProps) {
  const shown = normalizeLaoChildren(children) as ReactNode;
  return createElement(
    AppText,
    { ...rest, bold, isLao: true },
    ...(Array.isArray(shown) ? shown : [shown]),
  );
}
