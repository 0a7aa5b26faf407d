/*
 * Binds one sign-in controller to the screen: focus starts and ends its attempts, and its store
 * drives rendering.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useMemo } from 'react';
import { useStore } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import { loginDevice } from '../../startup/device/deviceIdentity';
import type { Language } from '../../startup/identity/schemas';
import type { SessionService } from '../../startup/session/SessionService';
import { createFederatedLogin } from './federatedLogin';
import { socialCredentials } from './socialCredentialsInstance';

/** The state and the actions behind the Google and Facebook buttons of the sign-in screen. */
export function useFederatedLogin(
  service: SessionService,
  language: Language,
  busyElsewhere: boolean,
  credentials = socialCredentials,
) {
  const latest = useLatest({ language, busyElsewhere });
  const login = useMemo(
    () =>
      createFederatedLogin({
        service,
        credentials,
        loginDevice,
        // Read at call time, so a new language or busy flag needs no new controller, which would
        // lose the attempt and its held credential.
        language: () => latest.current.language,
        isBusyElsewhere: () => latest.current.busyElsewhere,
      }),
    [service, credentials],
  );
  // `enter` keeps its identity while the controller does; its returned function runs on blur and
  // unmount.
  useFocusEffect(login.enter);
  const state = useStore(login);
  // Waiting for a direction is not busy: the person has to answer.
  return { ...login, ...state, busy: state.step === 'authorizing' || state.step === 'submitting' };
}
