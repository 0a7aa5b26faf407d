import { type Dispatch, type SetStateAction, useState } from 'react';

/** A working copy of `saved` for a sheet: every showing starts from what is saved then. */
export function useDraft<Value>(
  visible: boolean,
  saved: Value,
): [Value, Dispatch<SetStateAction<Value>>] {
  const [draft, setDraft] = useState(saved);
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setDraft(saved);
  }
  return [draft, setDraft];
}
