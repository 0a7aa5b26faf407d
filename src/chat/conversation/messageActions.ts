// What can be done with one message, and what of that it offers.

import { oppositeLanguage } from '../../core/i18n/languageProfile';
import { createStore } from '../../core/state/store';
import { hasChinese, hasLao } from '../../design/typography/scripts';
import { randomUuid } from '../../platform/crypto';
import type { ChatLanguage, ChatLocation, ChatMessage } from '../api/records';
import type { ConversationContext } from './context';
import type { Selection } from './selection';
import type { Thread } from './thread';
import { copyPair } from './words';

export interface Derivation {
  readonly kind: 'transcribe' | 'translate';
  /** The one that the message is in. */
  readonly language: ChatLanguage;
}

export interface DerivationState {
  readonly running: { readonly message: string; readonly kind: Derivation['kind'] } | null;
  /** By message: what failed last, and what its retry asks for again. */
  readonly failed: Readonly<Record<string, Derivation | undefined>>;
}

const RECALL_MS = 120_000;

interface Reader {
  readonly account: string;
  readonly lang: ChatLanguage;
}

/** Who explains a word writes in both languages: that is translated for the one who receives it. */
function languageOf({ transcription, text, sender_user_id }: ChatMessage, reader: Reader) {
  if (transcription) return transcription.source_language;
  const written = text ?? '';
  if (!hasLao(written)) return 'zh';
  if (!hasChinese(written)) return 'lo';
  return sender_user_id === reader.account ? reader.lang : oppositeLanguage(reader.lang);
}

function isDerived(message: ChatMessage, { kind, language }: Derivation): boolean {
  if (kind === 'transcribe') return Boolean(message.transcription);
  const target = oppositeLanguage(language);
  return message.translations?.some((one) => one.target_language === target) ?? false;
}

export function offeredActions(
  message: ChatMessage,
  { dating, now, ...reader }: Reader & { dating: boolean; now: number },
) {
  const normal = message.status === 'normal';
  const own = message.sender_user_id === reader.account;
  const isVoice = message.type === 'voice';
  // An own voice's card would show neither.
  const derives = !dating && !(own && isVoice);
  const hasWords = Boolean(message.text || message.transcription);
  const translation: Derivation = { kind: 'translate', language: languageOf(message, reader) };
  const isRecent = now - Date.parse(message.created_at) <= RECALL_MS;
  return {
    quote: normal,
    transcribe: derives && isVoice && !message.transcription,
    translate: derives && hasWords && !isDerived(message, translation) && translation,
    recall: normal && own && isRecent,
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
      const isDone = status === 'recalled' || (failed && isDerived(message, failed));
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
      const { kind, language } = wanted;
      const operation = { client_operation_id: randomUuid(), source_language: language };
      update({ running: { message: messageId, kind } });
      mark(messageId);
      notices.clear();
      try {
        await (kind === 'transcribe'
          ? ordinary.transcribe(id, messageId, operation)
          : ordinary.translate(id, messageId, {
              ...operation,
              target_language: oppositeLanguage(language),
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
