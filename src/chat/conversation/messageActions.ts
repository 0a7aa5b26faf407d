// What can be done with one message, and what of that it offers.

import { oppositeLanguage } from '../../core/i18n/languageProfile';
import { createStore } from '../../core/state/store';
import { hasLao } from '../../design/typography/scripts';
import { randomUuid } from '../../platform/crypto';
import type { ChatLanguage, ChatLocation, ChatMessage } from '../api/records';
import type { ConversationContext } from './context';
import type { Selection } from './selection';
import type { Thread } from './thread';
import { copyPair } from './words';

export type Derivation =
  { readonly kind: 'transcribe'; readonly language: ChatLanguage } | { readonly kind: 'translate' };

export interface DerivationState {
  readonly running: { readonly message: string; readonly kind: Derivation['kind'] } | null;
  /** By message: what failed last, and what its retry asks for again. */
  readonly failed: Readonly<Record<string, Derivation | undefined>>;
}

const RECALL_MS = 120_000;

function translationWay({ transcription, text }: ChatMessage) {
  const source = transcription?.source_language ?? (hasLao(text ?? '') ? 'lo' : 'zh');
  return { source_language: source, target_language: oppositeLanguage(source) } as const;
}

function isDerived(message: ChatMessage, kind: Derivation['kind']): boolean {
  if (kind === 'transcribe') return Boolean(message.transcription);
  const { target_language: target } = translationWay(message);
  return message.translations?.some((one) => one.target_language === target) ?? false;
}

export function offeredActions(
  message: ChatMessage,
  { account, dating, now }: { account: string; dating: boolean; now: number },
) {
  const normal = message.status === 'normal';
  const hasWords = Boolean(message.text || message.transcription);
  const isRecent = now - Date.parse(message.created_at) <= RECALL_MS;
  return {
    quote: normal,
    transcribe: !dating && message.type === 'voice' && !isDerived(message, 'transcribe'),
    translate: !dating && hasWords && !isDerived(message, 'translate'),
    recall: normal && message.sender_user_id === account && isRecent,
  };
}

const placeUrl = ({ latitude, longitude }: ChatLocation) =>
  `https://www.google.com/maps/search/?api=1&query=${encodeURIComponent(`${latitude},${longitude}`)}`;

export function createMessageActions(
  { id, resource, transport, ordinary, life, notices }: ConversationContext,
  { thread, selection }: { readonly thread: Thread; readonly selection: Selection },
  openUrl: (url: string) => Promise<void>,
) {
  const { getSnapshot, subscribe, update } = createStore<DerivationState>({
    running: null,
    failed: {},
  });
  const tellFailed = (about?: string) => notices.show(copyPair('failed'), about);
  const mark = (messageId: string, derivation?: Derivation) =>
    update({ failed: { ...getSnapshot().failed, [messageId]: derivation } });

  /** What failed may have been done all the same, with only its answer lost. */
  function settle(): void {
    for (const message of thread.getSnapshot().messages) {
      const { message_id: messageId, status } = message;
      const failed = getSnapshot().failed[messageId];
      const isDone = status === 'recalled' || (failed && isDerived(message, failed.kind));
      if (!isDone) continue;
      if (failed) mark(messageId);
      notices.retract(messageId);
    }
  }

  return {
    getSnapshot,
    subscribe,
    start: () => thread.subscribe(settle),

    async derive(message: ChatMessage, wanted: Derivation): Promise<void> {
      if (!ordinary || getSnapshot().running) return;
      const { message_id: messageId } = message;
      const operation = { client_operation_id: randomUuid() };
      update({ running: { message: messageId, kind: wanted.kind } });
      mark(messageId);
      notices.clear();
      try {
        await (wanted.kind === 'transcribe'
          ? ordinary.transcribe(id, messageId, { ...operation, source_language: wanted.language })
          : ordinary.translate(id, messageId, {
              ...operation,
              ...translationWay(message),
              source_kind: message.transcription ? 'transcription' : 'message_text',
            }));
        if (!life.isOpen()) return;
        resource.invalidate();
        void thread.reread(message);
      } catch {
        mark(messageId, wanted);
        notices.show(copyPair('deriveError'), messageId);
        // The news of it may have come before the failure.
        settle();
      } finally {
        // By now the sheet may be that of another message.
        if (selection.getSnapshot().selected?.message_id === messageId) selection.select(null);
        update({ running: null });
      }
    },

    async recall(message: ChatMessage): Promise<void> {
      const { message_id: messageId } = message;
      selection.select(null);
      const end = resource.beginMutation();
      await transport.recall(id, messageId).catch(() => tellFailed(messageId));
      end();
    },

    openPlace: (place: ChatLocation) => openUrl(placeUrl(place)).catch(() => tellFailed()),
  };
}
