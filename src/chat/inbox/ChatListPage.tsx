import { FeatureAccess } from '../../navigation/features/FeatureAccess';
import { useAccount } from '../../startup/auth/useAccountScope';
import { ChatAvailability } from './ChatAvailability';
import { ChatListContent } from './ChatListContent';

/** Whose chats are shown. The account stays while its session is being restored. */
const useChatIdentity = () => ({ account: useAccount() });

/** The inbox, while the server has chat switched on. */
function ChatListRoute({ searchPage = false }: { readonly searchPage?: boolean }) {
  const { account } = useChatIdentity();
  return (
    <FeatureAccess
      feature="chat"
      fallback={({ loading, error }) => (
        <ChatAvailability loading={loading} error={error} searchPage={searchPage} />
      )}
    >
      <ChatListContent key={account ?? 'guest'} searchPage={searchPage} />
    </FeatureAccess>
  );
}

export const ChatListPage = () => <ChatListRoute />;
export const ChatSearchPage = () => <ChatListRoute searchPage />;
