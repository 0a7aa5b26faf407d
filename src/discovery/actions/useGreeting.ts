import type { QueryClient } from '@tanstack/react-query';
import { chatApi } from '../../chat/api/chatApi';
import { socialImageQueryKey, socialImageUrl } from '../../core/images/socialImages';
import { useQueryClient } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useFeatureAccess } from '../../navigation/features/useFeatureAccess';
import { primaryPhoto } from '../../social/api/items';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { socialApi } from '../../social/api/socialApi';
import { socialKey } from '../../social/queries/socialKeys';
import { useAccountScope } from '../../startup/auth/useAccountScope';
import type { CardAction } from './cardMotion';
import { createGreeting } from './greeting';

export interface GreetingTarget {
  readonly profileId: string;
  readonly name: string;
  /** Called just before a chat opens, unless it opens from a card. */
  readonly onConversationOpen?: (() => void) | undefined;
}

/** The picture that the card shows, so that the chat has it from its first frame. */
function cachedAvatar(cache: QueryClient, account: string, profileId: string): string | null {
  const profile = cache.getQueryData<SocialProfileRecord>(socialKey(account, 'profile', profileId));
  const image = socialImageQueryKey(
    socialImageUrl(primaryPhoto(profile), 'feed'),
    profile?.version,
  );
  return cache.getQueryData<string>(socialKey(account, ...image)) ?? null;
}

/** Greets a person and goes into the chat with them. Whether one may interact is the caller's to ask. */
export function useGreeting({ profileId, name, onConversationOpen }: GreetingTarget) {
  const navigation = useSocialNavigation();
  const cache = useQueryClient();
  const scope = useAccountScope();
  const { account } = scope;
  const available = useFeatureAccess('chat').enabled && account !== null;
  const [state, greeting] = useController(
    () => createGreeting(profileId, { greet: socialApi.greeting, direct: chatApi.direct }),
    [scope, profileId],
  );

  function open(conversationId: string, peer: string, card: CardAction | undefined): boolean {
    const chat = { conversationId, title: name };
    if (!card) {
      onConversationOpen?.();
      navigation.navigate('Chat', chat);
      return true;
    }
    return card.openConversation((token) => {
      if (token === undefined || account === null) return navigation.navigate('Chat', chat);
      const avatar_url = cachedAvatar(cache, account, profileId);
      const initialPeer = { accountId: account, user_id: peer, display_name: name, avatar_url };
      navigation.navigate('Chat', { ...chat, discoveryTransition: token, initialPeer });
    });
  }

  /** On a card, the action that holds it; it is released when the greeting has ended. */
  async function start(card?: CardAction): Promise<void> {
    await greeting.run({
      canChat: available && scope.canSend(),
      // A chat must not spring open over a screen that the person has gone on to meanwhile.
      isWanted: () => scope.isCurrent() && (card ? card.current() : navigation.isFocused()),
      open: (conversationId, peer) => open(conversationId, peer, card),
    });
    card?.release();
  }

  return { ...state, available, start, reset: greeting.reset };
}
