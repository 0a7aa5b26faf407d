import { resolveTopAppBarTitleStyle } from '../../design/typography/typeScale';

/** Size and weight of a bar's titles; the family is left to each script of the text. */
export function titleMetrics(isLao: boolean) {
  const { fontSize, lineHeight, fontWeight } = resolveTopAppBarTitleStyle(isLao ? 'lo' : 'zh');
  return { fontSize, lineHeight, fontWeight, letterSpacing: 0 } as const;
}
