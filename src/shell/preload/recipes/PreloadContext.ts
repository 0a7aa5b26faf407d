import type { QueryKey } from '@tanstack/react-query';
import type { SharedInbox } from '../../../chat/realtime/sharedInbox';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import type { PreloadViewport } from './geometry';

export interface PreloadContext {
  readonly account: string;
  readonly generation: number;
  /** The one being learnt. */
  readonly language: LanguageCode;
  readonly locationRevision: number;
  readonly partnerLocationAllowed: () => boolean;
  readonly chat: SharedInbox['resource'] | null;
  readonly viewport: PreloadViewport;
  /** The item at which the person last left a list, while the list still holds it. */
  readonly anchor: (key: QueryKey, ids?: readonly string[]) => string | null;
}
