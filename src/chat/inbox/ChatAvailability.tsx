import { useGoBack } from '../../navigation/back/useGoBack';
import { EntryBackContext } from '../../ui/appBar/appBarContexts';
import { ChatsScreen } from './ChatsScreen';

interface ChatAvailabilityProps {
  readonly loading: boolean;
  readonly error: unknown;
  /** It stands in for the search, which needs a way back. */
  readonly searchPage?: boolean;
}

/** The inbox while chat is switched off, or while it is not known whether it is. */
export function ChatAvailability({ loading, error, searchPage = false }: ChatAvailabilityProps) {
  const goBack = useGoBack();
  const waiting = loading || Boolean(error);
  const screen = (
    <ChatsScreen
      view={{
        loggedIn: true,
        list: [],
        headerLoading: waiting,
        loading: waiting,
        availability: 'unavailable',
      }}
    />
  );
  return searchPage ? <EntryBackContext value={goBack}>{screen}</EntryBackContext> : screen;
}
