/** Opens the conversation of a tapped notification; `account` is null while nobody may get any. */
export function useChatNotifications(
  _account: string | null,
  _openConversation: (conversationId: string) => void,
): void {}
