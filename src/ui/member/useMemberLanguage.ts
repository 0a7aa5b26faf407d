import { useI18n } from '../../core/i18n/context';
import { textsFor } from '../../core/i18n/useText';

const ZH = { ...textsFor('zh'), locale: 'zh-CN' } as const;
const LO = { ...textsFor('lo'), locale: 'lo-LA' } as const;

/** The interface language: as a flag, as a locale, and as a chooser between two texts. */
export const useMemberLanguage = () => (useI18n().lang === 'lo' ? LO : ZH);
