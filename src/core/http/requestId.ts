import { randomUuid } from '../../platform/crypto';

export const REQUEST_ID_HEADER = 'X-Request-Id';

let counter = 0;

/** An id for a request, an idempotent write or an operation. */
export function createRequestId(uuid: () => string = randomUuid): string {
  try {
    return uuid();
  } catch {
    // No generator on this device. Time, chance and a counter are unique enough to tell requests
    // apart; nothing secret hangs on them.
    counter = (counter + 1) % 0xffff;
    return [Date.now().toString(16), randomHex(), counter.toString(16).padStart(4, '0')].join('-');
  }
}

function randomHex(): string {
  return Math.floor(Math.random() * 0x1_0000_0000)
    .toString(16)
    .padStart(8, '0');
}
