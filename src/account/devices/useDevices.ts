import { useEffect } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useReadVisibility } from '../../core/query';
import { useController } from '../../core/state/useController';
import { toast } from '../../design/feedback/toast';
import { useAuth } from '../../startup/auth/AuthContext';
import { authCopy } from '../../startup/auth/authCopy';
import { getDeviceKey, getInstallationId } from '../../startup/device/deviceIdentity';
import { identityApi } from '../../startup/identity/identityApi';
import { createDeviceList } from './deviceList';

/** The account's devices, read anew whenever somebody looks at them. */
export function useDevices() {
  const { service, isAuthenticated } = useAuth();
  const { lang } = useI18n();
  const [{ error, ...state }, list] = useController(
    () =>
      createDeviceList({
        api: identityApi,
        session: service,
        getDeviceKey,
        getInstallationId,
        onLeftovers: () => toast.error(authCopy[lang].storageError),
      }),
    [],
  );
  const isVisible = useReadVisibility();
  const isOffline = useNetworkState().connectivity === 'offline';
  // biome-ignore lint/correctness/useExhaustiveDependencies: what failed offline is read again after it.
  useEffect(() => {
    if (isAuthenticated && isVisible) void list.load();
  }, [list, isAuthenticated, isVisible, isOffline]);
  return { ...list, ...state, error: error?.(lang) };
}
