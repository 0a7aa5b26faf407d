import { useAccount } from '../../startup/auth/useAccountScope';

/** Whose chats the screens show. The account stays while its session is being restored. */
export function useChatIdentity(): { readonly account: string | null } {
  return { account: useAccount() };
}
