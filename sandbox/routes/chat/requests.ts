// What the phone sends to the chat service, as the backend checks it.
import { z } from 'zod';
import type { Content } from '../../world/chat/conversation';
import type { Draft } from '../../world/chat/Messages';

const language = z.enum(['zh', 'lo']);

/**
 * Sequence numbers travel as decimal text and become bigints, so large ones keep their precision.
 * The pattern must come first: BigInt('') is 0n, so without it an empty string would count as
 * position zero.
 */
export const seq = z.string().regex(/^\d+$/).transform(BigInt);

const message = z.strictObject({
  client_message_id: z.guid(),
  reply_to_message_id: z.guid().optional(),
});

/**
 * Joins the fields common to all messages with the content of one kind, renaming them from the
 * wire's names to those of Draft. Without a reply, replyTo is undefined.
 */
const draft = (body: z.infer<typeof message>, content: Content): Draft => ({
  clientId: body.client_message_id,
  replyTo: body.reply_to_message_id,
  content,
});

/**
 * The place name needs at least one character that is not white space. The address may be null but
 * must be present.
 */
export const place = z.strictObject({
  latitude: z.number().min(-90).max(90),
  longitude: z.number().min(-180).max(180),
  place_name: z.string().regex(/\S/).max(500),
  address: z.string().max(1000).nullable(),
});

/** By the kind that the path names. */
export const drafts = {
  text: message
    .extend({ text: z.string() })
    .transform((body) => draft(body, { type: 'text', text: body.text })),
  image: message
    .extend({ asset_ids: z.array(z.guid()).min(1).max(9) })
    .transform((body) => draft(body, { type: 'image', assetIds: body.asset_ids })),
  voice: message
    .extend({ asset_id: z.guid(), duration_ms: z.int().min(1).max(60_000) })
    .transform(({ asset_id, duration_ms, ...body }) =>
      draft(body, { type: 'voice', voice: { asset_id, duration_ms } }),
    ),
  location: message
    .extend(place.shape)
    .transform(({ latitude, longitude, place_name, address, ...body }) =>
      draft(body, { type: 'location', place: { latitude, longitude, place_name, address } }),
    ),
} satisfies Record<Content['type'], z.ZodType<Draft>>;

const operation = z.strictObject({ client_operation_id: z.guid() });

export const operations = {
  pin: operation.extend({ is_pinned: z.boolean() }),
  mute: operation.extend({ is_muted: z.boolean() }),
  hide: operation,
  'clear-history': operation,
};

export const transcription = operation.extend({ source_language: language });

/**
 * Adds to the transcription fields and refuses equal languages, so zh to lo passes and zh to zh
 * does not.
 */
export const translation = transcription
  .extend({ target_language: language, source_kind: z.enum(['transcription', 'message_text']) })
  .refine((body) => body.source_language !== body.target_language, 'Two languages are needed');

/**
 * An empty body becomes null, which the upload route reads as a request for an image slot.
 */
export const imageSlot = z.strictObject({}).transform(() => null);

/**
 * The strict empty object cannot match a body with voice fields, so such a body falls through to
 * the second form. The content type is matched only at its start, so parameters may follow, as in
 * "audio/webm;codecs=opus".
 */
export const slot = z.union([
  imageSlot,
  z.strictObject({
    media_kind: z.literal('voice'),
    content_type: z.string().regex(/^audio\/[\w.+-]+/),
    byte_size: z.int().positive(),
  }),
]);

export const pushBinding = z.strictObject({
  installation_id: z.guid(),
  token: z.string().min(1).max(4096),
  enabled: z.boolean(),
  locale: language,
});
