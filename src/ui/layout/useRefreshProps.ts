import type { RefreshControlProps } from 'react-native';
import { useNetworkState } from '../../core/network/useNetworkState';

const QUIET = {
  enabled: false,
  refreshing: false,
  colors: ['transparent'],
  tintColor: 'transparent',
  title: '',
  titleColor: 'transparent',
} satisfies Partial<RefreshControlProps>;

/** Offline there is nothing to fetch, so neither the gesture nor the spinner promises anything. */
export function useRefreshProps<Props extends RefreshControlProps>(props: Props): Props {
  const { connectivity } = useNetworkState();
  return connectivity === 'offline' ? { ...props, ...QUIET } : props;
}
