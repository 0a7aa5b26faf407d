import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useController } from '../../core/state/useController';
import { toast } from '../../design/feedback/toast';
import { onAppStateChange } from '../../platform/appState';
import { useAuth } from '../../startup/auth/AuthContext';
import { authCopy } from '../../startup/auth/authCopy';
import { getDeviceKey, getInstallationId } from '../../startup/device/deviceIdentity';
import { identityApi } from '../../startup/identity/identityApi';
import { createDeviceList } from './deviceList';

/** The account's devices, read anew whenever somebody looks at them. */
export function useDevices() {
  const { service } = useAuth();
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
  useFocusEffect(
    useCallback(() => {
      void list.load();
      return onAppStateChange((phase) => {
        if (phase === 'active') void list.load();
      });
    }, [list]),
  );
  return { ...list, ...state, error: error?.(lang) };
}
