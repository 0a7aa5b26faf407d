import type { TranslationSurface } from './translationTypes';

type Subject = string | null;

/** The durable cache and other features' invalidations match on these, word for word. */
export const translationKeys = {
  rules: ['learning', 'translation-rules'],
  bookmarks: ['learning', 'translation-bookmarks'],
  allActiveJobs: ['learning', 'active-translation-jobs'],
  allRecentJobs: ['learning', 'recent-translation-jobs'],
  accountRules: (subject: Subject) => ['learning', 'translation-rules', subject],
  history: (subject: Subject, surface: TranslationSurface) =>
    ['learning', 'translation-history', subject, surface] as const,
  activeJobs: (subject: Subject, surface: TranslationSurface) =>
    ['learning', 'active-translation-jobs', subject, surface] as const,
  recentJobs: (subject: Subject, surface: TranslationSurface) =>
    ['learning', 'recent-translation-jobs', subject, surface] as const,
  jobs: (subject: Subject) => ['learning', 'translation-job', subject] as const,
  job: (subject: Subject, jobId: string | null) =>
    ['learning', 'translation-job', subject, jobId] as const,
} as const;
