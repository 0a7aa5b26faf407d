import type { ChatMessage } from '../../api/records';
import type { Conversation } from '../../conversation/createConversation';
import type { SentRow } from '../../conversation/rows';

/** What all rows share. It changes seldom, and every row is drawn again when it does. */
export interface RowScene {
  readonly conversation: Conversation;
  readonly lao: boolean;
  readonly focused: boolean;
  readonly dating: boolean;
  readonly question: boolean;
  readonly cancelled: boolean;
  readonly peerName: string;
  readonly peerAvatar: string | null | undefined;
  readonly ownAvatar: string | undefined;
  readonly viewImages: (message: ChatMessage, index: number) => void;
}

/** What the parts of a message's row are drawn from. */
export interface PartProps {
  readonly row: SentRow;
  readonly scene: RowScene;
}
