import { useState } from 'react';

/** An id that one component keeps for as long as it is mounted. */
export function useInstanceId(prefix: string): string {
  const [id] = useState(() => `${prefix}-${Math.random().toString(36).slice(2)}`);
  return id;
}
