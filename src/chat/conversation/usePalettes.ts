import { useTheme } from '../../design/theme/ThemeProvider';

/** The colours of an ordinary conversation, of a date's, and of a cancelled date's. */
export function usePalettes() {
  const { semantic, status } = useTheme().colors;
  return {
    chat: semantic.stitchChatReference,
    date: semantic.stitchDatesConversation,
    cancelled: semantic.stitchDatesCancelled,
    error: status.error,
    map: semantic.map,
    scrim: semantic.modalScrim,
  };
}
