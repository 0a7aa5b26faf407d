// What can be done with one message, and what of that it offers.

import { oppositeLanguage } from '../../core/i18n/languageProfile';
import { createStore } from '../../core/state/store';
import { hasLao } from '../../design/typography/scripts';
import { randomUuid } from '../../platform/crypto';
import type { ChatLanguage, ChatLocation, ChatMessage } from '../api/records';
import type { ConversationContext } from './context';
import type { Selection } from './selection';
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

export function offeredActions(
  message: ChatMessage,
  { account, dating, now }: { account: string; dating: boolean; now: number },
) {
  const normal = message.status === 'normal';
  const { target_language: target } = translationWay(message);
  const translated = message.translations?.some((one) => one.target_language === target);
  const isRecent = now - Date.parse(message.created_at) <= RECALL_MS;
  return {
    quote: normal,
    transcribe: !dating && message.type === 'voice' && !message.transcription,
    translate: !dating && Boolean(message.text || message.transcription) && !translated,
    recall: normal && message.sender_user_id === account && isRecent,
  };
}

const placeUrl = ({ latitude, longitude }: ChatLocation) =>
  `https://www.google.com/maps/search/?api=1&query=${encodeURIComponent(`${latitude},${longitude}`)}`;

export function createMessageActions(
  { id, resource, transport, ordinary, life, notices }: ConversationContext,
  selection: Selection,
  openUrl: (url: string) => Promise<void>,
) {
  const { getSnapshot, subscribe, update } = createStore<DerivationState>({
    running: null,
    failed: {},
  });
  const tellFailed = () => notices.show(copyPair('failed'));

  return {
    getSnapshot,
    subscribe,

    async derive(message: ChatMessage, wanted: Derivation): Promise<void> {
      if (!ordinary || getSnapshot().running) return;
      const { message_id: messageId } = message;
      const marked = (mark?: Derivation) => ({ ...getSnapshot().failed, [messageId]: mark });
      const operation = { client_operation_id: randomUuid() };
      update({ running: { message: messageId, kind: wanted.kind }, failed: marked() });
      notices.clear();
      try {
        await (wanted.kind === 'transcribe'
          ? ordinary.transcribe(id, messageId, { ...operation, source_language: wanted.language })
          : ordinary.translate(id, messageId, {
              ...operation,
              ...translationWay(message),
              source_kind: message.transcription ? 'transcription' : 'message_text',
            }));
        if (life.isOpen()) resource.invalidate();
      } catch {
        update({ failed: marked(wanted) });
        notices.show(copyPair('deriveError'));
      } finally {
        // By now the sheet may be that of another message.
        if (selection.getSnapshot().selected?.message_id === messageId) selection.select(null);
        update({ running: null });
      }
    },

    async recall(message: ChatMessage): Promise<void> {
      selection.select(null);
      const end = resource.beginMutation();
      await transport.recall(id, message.message_id).catch(tellFailed);
      end();
    },

    openPlace: (place: ChatLocation) => openUrl(placeUrl(place)).catch(tellFailed),
  };
}
