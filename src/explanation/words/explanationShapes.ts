// What the screens cannot do without. Statuses and languages are any text: the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { maybeText, text } from '../../core/http/shapeParts';

const result = z.looseObject({
  id: text,
  source: text,
  sourceLanguage: text,
  targetLanguage: text,
  translation: text,
  alternative: maybeText,
  pronunciation: maybeText,
  segments: z.array(z.looseObject({ text, pronunciation: maybeText, meaning: text })).nullish(),
  usage: z.array(text).nullish(),
  exampleSource: maybeText,
  exampleTranslation: maybeText,
});

const job = z.looseObject({ jobId: text, status: text, source: text, result: result.nullish() });

export const isJob = fits(job);
export const isJobList = fits(z.looseObject({ items: z.array(job) }));
export const isResult = fits(result);
export const isResultPage = fits(z.looseObject({ items: z.array(result), nextCursor: maybeText }));
