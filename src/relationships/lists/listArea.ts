// Every write resets the list. What was shown last bridges the first moments of the new read.
import type { RelationshipKind } from '../../social/api/profileRecords';
import { keepsContent } from '../../social/queries/socialKeys';
import type { RelationshipListEntry } from './listKinds';

type Entries = readonly RelationshipListEntry[];

export interface SettledList {
  readonly kind: RelationshipKind;
  readonly items: Entries;
}

export interface ListRead extends SettledList {
  readonly hasArrived: boolean;
  /** The wait for the first page has lasted long enough to be shown. */
  readonly isSlow: boolean;
  readonly error: unknown;
}

interface ListArea {
  readonly rows: Entries;
  readonly placeholder: 'skeleton' | 'empty' | null;
}

export function listArea(read: ListRead, last: SettledList | null): ListArea {
  const { kind, items, hasArrived, isSlow, error } = read;
  if (!hasArrived && isSlow) return { rows: [], placeholder: 'skeleton' };
  const known = hasArrived ? items : last?.items;
  if (known?.length === 0 && !error) return { rows: [], placeholder: 'empty' };
  const isUsable = hasArrived || (last?.kind === kind && keepsContent(error));
  return { rows: (isUsable && known) || [], placeholder: null };
}

export function countBadge({ items, error }: ListRead, hasMore: boolean): string | null {
  return error || items.length === 0 ? null : `${items.length}${hasMore ? '+' : ''}`;
}
