import { useDiscoveryChatTransition } from '../../social/transition/DiscoveryChatTransitionProvider';
import { ChatConversationPage, useChatParams } from './ChatConversationPage';
import { DiscoveryChatSurface } from './DiscoveryChatSurface';

export function ChatRouteScreen() {
  const token = useChatParams()?.discoveryTransition;
  const transition = useDiscoveryChatTransition();
  if (!token || !transition?.isCurrent(token)) return <ChatConversationPage />;
  return (
    <DiscoveryChatSurface key={token} token={token} transition={transition}>
      <ChatConversationPage />
    </DiscoveryChatSurface>
  );
}
