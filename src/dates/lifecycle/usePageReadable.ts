import { useNetworkState } from '../../core/network/useNetworkState';
import { useReadVisibility } from '../../core/query';
import { useCanSend } from '../../startup/auth/useAccountScope';

/** Somebody looks at the page, and a request could leave. */
export function usePageReadable(): boolean {
  const visible = useReadVisibility();
  const { connectivity } = useNetworkState();
  const canSend = useCanSend();
  return visible && canSend && connectivity !== 'offline';
}
