import { z } from 'zod';
import { byKind, text } from '../../core/http/shapeParts';

/** A `ContentAudio` as far as a player relies on it. Any other status means no sound. */
export const audioShape = byKind('status', { available: { playback: z.object({ url: text }) } });
