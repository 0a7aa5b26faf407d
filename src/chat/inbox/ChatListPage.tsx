import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { notBuiltTab } from '../../navigation/routes/screenLoader';

const Conversations = notBuiltTab('chats')();

/** The tab of the messages, while the server has chat switched on. */
export const ChatListPage = () => (
  <FeatureAccess feature="chat">
    <Conversations />
  </FeatureAccess>
);
