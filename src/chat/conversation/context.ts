import type { chatApi } from '../api/chatApi';
import type { ChatConversationSnapshot } from '../api/records';
import type { ChatTransport } from '../api/transport';
import type { VersionedResource } from '../sync/VersionedResource';
import type { Notices } from './notices';
import type { PageLife } from './pageLife';

export type ConversationResource = VersionedResource<ChatConversationSnapshot>;

/** What all stores of one open conversation share. */
export interface ConversationContext {
  readonly account: string;
  readonly id: string;
  readonly resource: ConversationResource;
  readonly transport: ChatTransport;
  /** What only an ordinary conversation can do; null in that of a date application. */
  readonly ordinary: typeof chatApi | null;
  readonly life: PageLife;
  readonly notices: Notices;
  /** Scrolls the list to its newest row. */
  readonly showNewest: () => void;
}
