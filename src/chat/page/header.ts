// Whom and what the top bar names.
import type { RootParams } from '../../navigation/routes/params';
import { dateConversationText } from '../../social/dates/dateConversation';
import type { DateChatAccess } from '../api/dateChatAccess';
import type { ChatConversationSnapshot, ChatPeer, DateChatSnapshot } from '../api/records';
import { DATE_CHAT, wordsFor } from '../conversation/words';

export type ChatParams = RootParams['Chat'];

export interface DateHeader {
  readonly phase: 'question' | 'conversation' | 'cancelled';
  readonly title: string;
  readonly subtitle: string;
}

interface PeerSources {
  readonly snapshot: ChatConversationSnapshot | null;
  readonly fromCache: boolean;
  /** What the opening screen knew, while that still counts. */
  readonly hint: ChatPeer | undefined;
  readonly title: string | undefined;
  readonly lao: boolean;
}

export function shownPeer({ snapshot, fromCache, hint, title, lao }: PeerSources) {
  const stored = snapshot?.peer;
  const takesHint = !snapshot || (fromCache && (!stored || stored.user_id === hint?.user_id));
  const peer = takesHint && hint ? hint : stored;
  const unnamed = (peer === undefined && title) || wordsFor(lao).copy.title;
  return {
    peer,
    name: peer?.display_name || unnamed,
    avatarLoading: !peer?.avatar_url && (!snapshot || (fromCache && peer !== null)),
  };
}

interface DateSources {
  readonly snapshot: DateChatSnapshot | null;
  readonly access: DateChatAccess;
  readonly preview: ChatParams['datePreview'];
  readonly peer: ChatPeer | null | undefined;
  readonly name: string;
  readonly lao: boolean;
}

function dateSubtitle({ snapshot, access, preview, peer, lao }: DateSources): string {
  const { text } = wordsFor(lao);
  if (!snapshot) return text('正在加载约会状态…', 'ກຳລັງໂຫຼດສະຖານະນັດ…');
  const { date_status: date, application_status: application } = snapshot;
  const { subtitle } = dateConversationText(date, application, access.readOnly, lao);
  if (!preview) return subtitle;
  const rest =
    access.questionPhase && peer?.display_name
      ? [peer.display_name, text('仅双方账号可见', 'ເຫັນສະເພາະສອງຝ່າຍ')]
      : [subtitle];
  return [preview.title, ...rest].join(' · ');
}

export function dateHeaderOf(sources: DateSources): DateHeader {
  const { snapshot, access, peer, name, lao } = sources;
  const { text, pick } = wordsFor(lao);
  const subtitle = dateSubtitle(sources);
  if (snapshot?.date_status === 'cancelled') {
    return { phase: 'cancelled', title: `${name} · ${text('历史会话', 'ປະຫວັດສົນທະນາ')}`, subtitle };
  }
  const title = [peer?.display_name, pick(DATE_CHAT)].filter(Boolean).join(' · ');
  return { phase: access.questionPhase ? 'question' : 'conversation', title, subtitle };
}

/** The host has yet to decide on this application, and still can. */
export function awaitsHost(params: ChatParams, snapshot: DateChatSnapshot | null): boolean {
  const { dateViewerIsHost, dateListingId, datePreview } = params;
  if (!dateViewerIsHost || !dateListingId || !datePreview || !snapshot) return false;
  const isUndecided = snapshot.date_status === 'open' && snapshot.application_status === 'applied';
  return isUndecided && Date.parse(snapshot.server_now) < datePreview.startAt;
}
