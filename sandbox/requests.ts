import { z } from 'zod';

// What the phone sends, as the backend checks it. Written apart from the app's own schemas, so that
// a mistake in those is noticed here.

const language = z.enum(['lo', 'zh']);
const nonce = z.string().regex(/^[\w-]{32,256}$/);
const credential = z.string().min(1).max(16_384);

/** A text that is not blank, of so many code points at most. */
export const textOf = (limit: number) =>
  z
    .string()
    .refine((text) => text.trim() !== '' && [...text].length <= limit, `1 to ${limit} characters`);

export const otp = z.string().regex(/^\d{6}$/);
export const password = z.string().min(8).max(128);
export const phone = z.string().regex(/^\+[1-9]\d{6,14}$/);
export const email = z
  .string()
  .trim()
  .toLowerCase()
  .max(320)
  .regex(/^[^\s@]+@[^\s@]+\.[^\s@]+$/);

export const direction = z
  .strictObject({ native_language: language, learning_language: language })
  .refine((given) => given.native_language !== given.learning_language, 'Two languages are needed');

export const device = z.strictObject({
  installation_id: z.guid(),
  device_key: z
    .string()
    .regex(/^[0-9a-f]{64}$/)
    .optional(),
  platform: z.enum(['android', 'ios']),
  device_name: z.string().optional(),
  app_version: z.string().optional(),
});

const googleCredential = z.object({ provider: z.literal('google'), credential, nonce });

const facebookCredential = z.discriminatedUnion('credential_type', [
  z.object({
    provider: z.literal('facebook'),
    credential_type: z.literal('access_token'),
    credential,
  }),
  z.object({
    provider: z.literal('facebook'),
    credential_type: z.literal('limited_login'),
    credential,
    nonce,
  }),
]);

export const socialCredential = z.union([googleCredential, facebookCredential]);

const passwordProof = z.object({
  provider: z.literal('password'),
  current_password: z.string(),
});

/** Anything that shows who somebody is. */
export const proof = z.union([socialCredential, passwordProof]);

export type LoginDevice = z.infer<typeof device>;
export type SocialCredential = z.infer<typeof socialCredential>;
export type Proof = z.infer<typeof proof>;
export type Direction = z.infer<typeof direction>;
