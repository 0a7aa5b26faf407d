import type { LanguageCode } from '../../core/i18n/languageProfile';
import { PREFERENCE_KEYS, type PreferencesStorage } from '../../core/storage/preferences';

/** The job that the text screen followed last. There is one for the whole app. */
interface TranslationResumeRecord {
  readonly subject: string;
  readonly jobId: string;
  readonly sourceText: string;
  readonly targetLanguage: LanguageCode;
}

const KEY = PREFERENCE_KEYS.translationJobs;

export function resumeRecordOf(storage: PreferencesStorage, subject: string) {
  const remove = () => storage.remove(KEY);
  return {
    remove,
    write: (record: Omit<TranslationResumeRecord, 'subject'>) =>
      storage.setJson(KEY, { subject, ...record }),

    /** The usable members of this subject's record. Another subject's is removed. */
    async read(): Promise<Partial<TranslationResumeRecord>> {
      const stored = (await storage.getJson(KEY)) as Record<string, unknown> | null;
      if (stored === null) return {};
      if (stored.subject !== subject) {
        await remove();
        return {};
      }
      const { jobId, sourceText, targetLanguage } = stored;
      return {
        ...(typeof jobId === 'string' && { jobId }),
        ...(typeof sourceText === 'string' && { sourceText }),
        ...((targetLanguage === 'zh' || targetLanguage === 'lo') && { targetLanguage }),
      };
    },
  };
}
