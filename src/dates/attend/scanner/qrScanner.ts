import { createLatest } from '../../../core/async/latest';
import { createStore } from '../../../core/state/store';
import type { AppPhase } from '../../../platform/appState';
import type { PermissionAnswer } from '../../../platform/permission';
import type { QrCamera } from '../../../platform/qrCameraTypes';
import { type CheckInQrFailure, decodeCheckInQr } from '../checkInQr';

export type ScanFailure = CheckInQrFailure | 'unavailable' | 'window';

interface ScannerState {
  /** Null, like `permission`, while it loads. */
  readonly camera: QrCamera | null;
  readonly permission: PermissionAnswer | null;
  /** The phone's question is on the screen. */
  readonly asking: boolean;
  readonly failure: ScanFailure | null;
}

export interface ScanTarget {
  readonly dateId: string;
  /** The server's clock minus the phone's. */
  readonly serverOffsetMs: number;
  /** By the server's clock. */
  readonly closesAt: number;
  readonly onCode: (peerOtp: string) => void;
  readonly onClose: () => void;
}

interface ScannerPorts {
  readonly target: () => ScanTarget;
  readonly loadCamera: () => Promise<QrCamera>;
  readonly openSettings: () => Promise<void>;
  readonly onAppStateChange: (listener: (phase: AppPhase) => void) => () => void;
}

export const mayRescan = (failure: ScanFailure | null): boolean =>
  failure !== null && failure !== 'unavailable' && failure !== 'window';

export function createQrScanner(ports: ScannerPorts) {
  const { getSnapshot, subscribe, update } = createStore<ScannerState>({
    camera: null,
    permission: null,
    asking: false,
    failure: null,
  });
  const opening = createLatest();
  /** A camera reports the code in view many times a second. */
  let locked = true;
  let stopListening: (() => void) | undefined;

  function fail(failure: ScanFailure): void {
    locked = true;
    update({ failure, asking: false });
  }

  async function attempt(step: () => Promise<Partial<ScannerState>>): Promise<void> {
    const { isCurrent } = opening.current();
    try {
      const change = await step();
      if (isCurrent()) update(change);
    } catch {
      if (isCurrent()) fail('unavailable');
    }
  }

  return {
    getSnapshot,
    subscribe,

    activate(): void {
      locked = false;
      stopListening = ports.onAppStateChange((phase) => {
        // The phone's permission question sends the app to the background as well.
        if (phase === 'background' && !getSnapshot().asking) ports.target().onClose();
      });
      void attempt(async () => {
        const camera = await ports.loadCamera();
        return { camera, permission: await camera.permission() };
      });
    },

    dispose(): void {
      locked = true;
      opening.cancel();
      stopListening?.();
    },

    async askPermission(): Promise<void> {
      const { camera, asking } = getSnapshot();
      if (!camera || asking) return;
      update({ asking: true });
      await attempt(async () => ({ permission: await camera.requestPermission(), asking: false }));
    },

    openSettings: () => attempt(() => ports.openSettings().then(() => ({}))),

    cameraFailed: () => fail('unavailable'),

    scan(text: string): void {
      if (locked) return;
      locked = true;
      const { dateId, serverOffsetMs, closesAt, onCode } = ports.target();
      const now = Date.now() + serverOffsetMs;
      const code = decodeCheckInQr(text, dateId, now);
      if (now >= closesAt) fail('window');
      else if (code.ok) onCode(code.peerOtp);
      else fail(code.reason);
    },

    rescan(): void {
      if (!mayRescan(getSnapshot().failure)) return;
      locked = false;
      update({ failure: null });
    },
  };
}
