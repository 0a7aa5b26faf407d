import { useMemo } from 'react';
import { useI18n } from '../../core/i18n/context';

/** A text in Chinese and in Lao, for tables; `pick` takes the one to show. */
export type TextPair = readonly [chinese: string, lao: string];

export interface CatalogText {
  isLao: boolean;
  /** `text('新增', 'ເພີ່ມ')` is the one in the interface language. */
  text: (chinese: string, lao: string) => string;
  pick: (pair: TextPair) => string;
}

export function useText(): CatalogText {
  const isLao = useI18n().lang === 'lo';
  return useMemo(
    () => ({
      isLao,
      text: (chinese, lao) => (isLao ? lao : chinese),
      pick: ([chinese, lao]) => (isLao ? lao : chinese),
    }),
    [isLao],
  );
}
