import type { InitialState } from '@react-navigation/native';
import type { SessionState } from '../../startup/session/sessionState';

interface Beginning {
  readonly status: SessionState['status'];
  /** Tells the trees of different accounts apart. */
  readonly treeKey: string;
  /** The key of the tree that was shown last. */
  readonly lastTreeKey: string | null;
  /** The person gave up a session that could not be restored. */
  readonly gaveUp: boolean;
  /** Reads the link that waited for the sign-in. */
  readonly replay: () => InitialState | undefined;
}

const only = (name: string): InitialState => ({ routes: [{ name }] });

/** Where a new tree of screens begins; undefined leaves it to the link that started the app. */
export function initialState({
  status,
  treeKey,
  lastTreeKey,
  gaveUp,
  replay,
}: Beginning): InitialState | undefined {
  const follows = lastTreeKey !== null && lastTreeKey !== treeKey;
  if (status === 'anonymous' && (gaveUp || follows)) return only('Login');
  if (!follows) return undefined;
  return (status === 'authenticated' && replay()) || only('MainTabs');
}
