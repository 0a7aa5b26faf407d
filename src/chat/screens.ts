import type { Screens, TabPages } from '../navigation/routes/screenLoader';

const inbox = () => require('./inbox/ChatListPage') as typeof import('./inbox/ChatListPage');

export const chatScreens: Screens<'ChatSearch' | 'Chat'> = {
  ChatSearch: () => inbox().ChatSearchPage,
  Chat: () =>
    (require('./page/ChatRouteScreen') as typeof import('./page/ChatRouteScreen')).ChatRouteScreen,
};

export const chatTabPages: TabPages<'chats'> = {
  chats: () => inbox().ChatListPage,
};
