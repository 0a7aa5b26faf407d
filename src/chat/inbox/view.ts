// What passes between the inbox's controller and the screen that only draws it.
import type { ReactElement } from 'react';

export interface ConversationRowView {
  readonly conversation_id: string;
  readonly unread: number;
  /** Null when the server does not tell. */
  readonly online: boolean | null;
  readonly isPinned: boolean;
  readonly isMuted: boolean;
  readonly peer: { readonly nickname: string; readonly avatar?: string | undefined };
  readonly last_message: { readonly content: string; readonly timeLabel: string };
}

export interface ChatsScreenView {
  readonly searchPage?: boolean | undefined;
  readonly loggedIn: boolean;
  readonly headerLoading: boolean;
  /** There is no inbox to show yet. */
  readonly loading: boolean;
  readonly availability?: 'unavailable' | undefined;
  /** The row that a new list scrolls to. */
  readonly initialAnchor?: string | undefined;
  readonly headerAction?: ReactElement | undefined;
  readonly feedback?: ReactElement | undefined;
  /** More search results may still arrive. */
  readonly searchLoading?: boolean | undefined;
  readonly searchError?: boolean | undefined;
  readonly namesIncomplete?: boolean | undefined;
  readonly list: readonly ConversationRowView[];
  readonly footer?: ReactElement | undefined;
}

export type ChatsScreenAction =
  | {
      readonly name:
        | 'ChatsScreen.onSearchOpen'
        | 'ChatsScreen.onSearchCancel'
        | 'ChatsScreen.onFindPartner'
        | 'ChatsScreen.onNewChat'
        | 'ChatsScreen.navigate.Auth'
        | 'ChatList.onRefresh';
    }
  | {
      readonly name: 'ChatsScreen.onSearchText' | 'ChatList.onAnchor';
      readonly values: readonly [string];
    }
  | { readonly name: 'ChatList.onScroll'; readonly values: readonly [number] }
  | {
      readonly name: 'ChatList.onSelectConversation.1' | 'ChatList.onManageConversation';
      readonly item: ConversationRowView;
    };

export type OnChatsAction = (action: ChatsScreenAction) => void;
