// What the screens cannot do without. Statuses and languages are any text: the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { listOf, maybeText, text } from '../../core/http/shapeParts';

const audio = z.looseObject({ speechId: maybeText, audioUrl: maybeText }).nullish();

const job = z.looseObject({
  jobId: text,
  textStatus: text,
  translation: z.looseObject({ requestId: text, sourceText: text, translatedText: text }).nullish(),
  audio,
  sourceAudio: audio,
  errors: z.looseObject({}),
});

const saved = z.looseObject({
  id: text,
  source: text,
  translation: text,
  sourceLanguage: text,
  targetLanguage: text,
  audioUrl: maybeText,
  sourceAudioUrl: maybeText,
});

export const isItemList = fits(z.object({ items: listOf({}) }));
export const isJob = fits(job);
export const isJobList = fits(z.looseObject({ items: z.array(job) }));
export const isSavedPage = fits(z.looseObject({ items: z.array(saved), nextCursor: maybeText }));
