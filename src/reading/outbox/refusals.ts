import { isAppError } from '../../core/errors/appError';
import { isRefusal } from '../../core/errors/outcome';

/** A refusal by the phone itself: by a model, its store or the session. */
export class ReadingRecoveryConflict extends Error {
  override readonly name = 'ReadingRecoveryConflict';
}

export const RECEIPT_REJECTED = 'Command receipt rejected';

/** A review command failed for good, which may mean that the round shown is out of date. */
export const hasFailedForGood = (failure: unknown): boolean =>
  isRefusal(failure) ||
  (failure instanceof ReadingRecoveryConflict && failure.message === RECEIPT_REJECTED);

/** Null when the server holds no receipt. */
export async function receiptOrNone<Receipt>(read: Promise<Receipt>): Promise<Receipt | null> {
  try {
    return await read;
  } catch (failure) {
    if (isAppError(failure) && failure.code === 'NOT_FOUND') return null;
    throw failure;
  }
}

/** True only when the server says that it holds none: a read that fails proves nothing. */
export const hasNoReceipt = (read: Promise<unknown>): Promise<boolean> =>
  receiptOrNone(read).then(
    (receipt) => receipt === null,
    () => false,
  );

/** A receipt must repeat each of these that its command has. */
export function isReceiptOf<Field extends string>(
  command: Partial<Record<NoInfer<Field>, unknown>>,
  receipt: Record<NoInfer<Field>, unknown>,
  fields: readonly Field[],
): boolean {
  return fields.every((field) => command[field] === undefined || command[field] === receipt[field]);
}
