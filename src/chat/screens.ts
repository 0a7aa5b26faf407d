import { notBuilt, type Screens, type TabPages } from '../navigation/routes/screenLoader';

export const chatScreens: Screens<'ChatSearch' | 'Chat'> = {
  ChatSearch: notBuilt('ChatSearch'),
  Chat: notBuilt('Chat'),
};

export const chatTabPages: TabPages<'chats'> = {
  chats: () =>
    (require('./inbox/ChatListPage') as typeof import('./inbox/ChatListPage')).ChatListPage,
};
