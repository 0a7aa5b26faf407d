// A check-in QR only carries the code that could also be typed: the server decides what it is worth.
import { z } from 'zod';
import { isUuid } from '../../core/ids/routeIds';

const KIND = 'pivra.date-check-in';
const MAX_TEXT_LENGTH = 512;

// The other phone may run a newer app, whose code says more.
const payloadSchema = z.object({
  kind: z.literal(KIND),
  version: z.literal(1),
  dateId: z.string().refine(isUuid),
  otp: z.string().regex(/^[0-9]{6}$/),
  expiresAt: z.int().positive(),
});

type CheckInQrPayload = z.infer<typeof payloadSchema>;
export type CheckInQrFailure = 'invalid' | 'different-date' | 'expired';
type CheckInQrDecodeResult =
  | { readonly ok: true; readonly peerOtp: string }
  | { readonly ok: false; readonly reason: CheckInQrFailure };

/** The text to draw; null for a code that is malformed or has expired. */
export function encodeCheckInQr(
  dateId: string,
  otp: string,
  expiresAt: number,
  now: number,
): string | null {
  const { data } = payloadSchema.safeParse({ kind: KIND, version: 1, dateId, otp, expiresAt });
  return data && Number.isFinite(now) && expiresAt > now ? JSON.stringify(data) : null;
}

function payloadOf(text: string): CheckInQrPayload | undefined {
  if (text.length > MAX_TEXT_LENGTH) return undefined;
  try {
    return payloadSchema.safeParse(JSON.parse(text)).data;
  } catch {
    // Any QR may come before the camera, and most hold no JSON.
    return undefined;
  }
}

export function decodeCheckInQr(text: string, dateId: string, now: number): CheckInQrDecodeResult {
  const payload = isUuid(dateId) && Number.isFinite(now) ? payloadOf(text) : undefined;
  if (!payload) return { ok: false, reason: 'invalid' };
  if (payload.dateId.toLowerCase() !== dateId.toLowerCase()) {
    return { ok: false, reason: 'different-date' };
  }
  if (payload.expiresAt <= now) return { ok: false, reason: 'expired' };
  return { ok: true, peerOtp: payload.otp };
}
