import type { Screens, TabPages } from '../navigation/routes/screenLoader';
import { ChatListPage, ChatSearchPage } from './inbox/ChatListPage';
import { ChatRouteScreen } from './page/ChatRouteScreen';

export const chatScreens: Screens<'ChatSearch' | 'Chat'> = {
  ChatSearch: () => ChatSearchPage,
  Chat: () => ChatRouteScreen,
};

export const chatTabPages: TabPages<'chats'> = {
  chats: () => ChatListPage,
};
