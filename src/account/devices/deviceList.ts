import { type ActionScope, createScopedAction } from '../../core/async/scopedAction';
import { isAppError } from '../../core/errors/appError';
import { toReadMessage } from '../../core/errors/messages';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { createStore } from '../../core/state/store';
import { authError } from '../../startup/auth/authFeedback';
import type { identityApi } from '../../startup/identity/identityApi';
import type { DeviceRecord } from '../../startup/identity/schemas';
import type { SessionService } from '../../startup/session/SessionService';
import { isAuthenticated } from '../../startup/session/sessionState';
import { currentInstallation, type RevocationTarget } from './deviceRows';

interface DeviceListState {
  /** Null until they were read for the first time. */
  readonly devices: readonly DeviceRecord[] | null;
  /** The installation that counts as this phone. */
  readonly current: string;
  readonly busy: boolean;
  readonly error: ((lang: LanguageCode) => string) | null;
  /** What the person is asked about. */
  readonly target: RevocationTarget | null;
}

interface DeviceListDependencies {
  readonly api: Pick<typeof identityApi, 'identifyCurrentDevice' | 'devices'>;
  readonly session: Pick<
    SessionService,
    'getGeneration' | 'getSnapshot' | 'revokeDevice' | 'signOutAll'
  >;
  readonly getDeviceKey: () => Promise<string>;
  readonly getInstallationId: () => Promise<string>;
  /** This phone is signed out, but could not clear all that it kept. */
  readonly onLeftovers: () => void;
}

export function createDeviceList({
  api,
  session,
  getDeviceKey,
  getInstallationId,
  onLeftovers,
}: DeviceListDependencies) {
  const { getSnapshot, subscribe, update } = createStore<DeviceListState>({
    devices: null,
    current: '',
    busy: false,
    error: null,
    target: null,
  });
  const action = createScopedAction(session.getGeneration);

  /** Answers whether the work ended well while somebody still waited for it. */
  async function run(
    work: (scope: ActionScope) => Promise<void>,
    tell: (cause: unknown, lang: LanguageCode) => string,
  ): Promise<boolean> {
    if (action.isRunning()) return false;
    update({ busy: true, error: null });
    try {
      return await action.run(work);
    } catch (cause) {
      update({ error: (lang) => tell(cause, lang) });
      return false;
    } finally {
      update({ busy: false });
    }
  }

  async function load(): Promise<void> {
    if (!isAuthenticated(session.getSnapshot())) return;
    await run(async ({ isCurrent }) => {
      const [key, installation] = await Promise.all([getDeviceKey(), getInstallationId()]);
      if (!isCurrent()) return;
      await api.identifyCurrentDevice(key);
      if (!isCurrent()) return;
      const devices = await api.devices();
      if (isCurrent())
        update({ devices, current: currentInstallation(devices, key, installation) });
    }, toReadMessage);
  }

  return {
    getSnapshot,
    subscribe,
    dispose: action.cancel,
    load,

    ask: (target: RevocationTarget) => update({ target, error: null }),
    dismiss(): void {
      if (!getSnapshot().busy) update({ target: null, error: null });
    },

    /** Signs out what was asked about, and answers whether that was done. */
    async confirm(): Promise<boolean> {
      const { current, target } = getSnapshot();
      if (!target) return false;
      const done = await run(async () => {
        try {
          if (target === 'all') await session.signOutAll();
          else await session.revokeDevice(target, current);
        } catch (cause) {
          // A request that failed may end or interrupt the session too, but leaves nothing behind.
          if (session.getSnapshot().status === 'anonymous' && !isAppError(cause)) onLeftovers();
          throw cause;
        }
      }, authError);
      if (done) {
        update({ target: null });
        void load();
      }
      return done;
    },
  };
}
