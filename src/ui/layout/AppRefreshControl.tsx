import { RefreshControl, type RefreshControlProps } from 'react-native';
import { useRefreshProps } from './useRefreshProps';

/** Pull to refresh. Goes into the `refreshControl` of a scroll view or list. */
export function AppRefreshControl(props: RefreshControlProps) {
  return <RefreshControl {...useRefreshProps(props)} />;
}
