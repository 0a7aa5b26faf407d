import { useI18n } from '../../core/i18n/context';
import type { TextChooser } from './errorText';

const ZH = { isLao: false, locale: 'zh-CN', text: ((zh) => zh) as TextChooser } as const;
const LO = { isLao: true, locale: 'lo-LA', text: ((_zh, lo) => lo) as TextChooser } as const;

/** The interface language: as a flag, as a locale, and as a chooser between two texts. */
export const useMemberLanguage = () => (useI18n().lang === 'lo' ? LO : ZH);
