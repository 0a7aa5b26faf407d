import { z } from 'zod';
import { fits } from '../../core/http/checked';
import { byKind, text } from '../../core/http/shapeParts';
import type { ContentAudio } from './material';

/** A `ContentAudio` as far as a player relies on it. Any other status means no sound. */
export const audioShape = z.custom<ContentAudio>(
  fits(byKind('status', { available: { playback: z.object({ url: text }) } })),
);
