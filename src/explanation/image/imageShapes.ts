// What the screens cannot do without. Statuses and languages are any text: the server may know more.
import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { maybeText, text } from '../../core/http/shapeParts';

const number = z.number();

const audio = z.looseObject({ audio_url: maybeText, speech_id: maybeText }).nullish();
const spoken = z.looseObject({ source_audio: audio, target_audio: audio });

const job = spoken.extend({ job_id: text, status: text, result_id: maybeText });

const region = z.looseObject({
  id: text,
  source: text,
  translation: text,
  box: z.looseObject({ x: number, y: number, width: number, height: number }),
});

const result = spoken.extend({
  id: text,
  source: text,
  translation: text,
  regions: z.array(region),
  warnings: z.array(z.unknown()),
  image: z.looseObject({ status: text }),
});

const historyItem = z.looseObject({
  id: text,
  created_at: text,
  source_language: text,
  target_language: text,
  source_preview: text,
  translation_preview: text,
});

const pageOf = (item: z.ZodType) => z.looseObject({ items: z.array(item), next_cursor: maybeText });

export const isJob = fits(job);
export const isJobPage = fits(pageOf(job));
export const isResult = fits(result);
export const isHistoryPage = fits(pageOf(historyItem));
