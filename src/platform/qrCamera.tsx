/*
 * Reads QR codes with the camera of expo-camera, which `library()` loads at the first call and not
 * on import. `loadQrCamera` makes that call before it hands out `Viewfinder`, so a module that
 * cannot be loaded shows as a rejection and not while drawing.
 */
import type { BarcodeSettings } from 'expo-camera';
import type { QrCamera, QrViewfinderProps } from './qrCameraTypes';

const library = () => require('expo-camera') as typeof import('expo-camera');

const QR_ONLY: BarcodeSettings = { barcodeTypes: ['qr'] };

/**
 * The two handlers are taken out because the camera view knows them by other names; the rest goes
 * through unchanged.
 */
function Viewfinder({ onScan, onFailure, ...view }: QrViewfinderProps) {
  const { CameraView } = library();
  return (
    <CameraView
      {...view}
      facing="back"
      barcodeScannerSettings={QR_ONLY}
      onBarcodeScanned={({ data }) => onScan(data)}
      onMountError={onFailure}
    />
  );
}

/** Rejects in a build without the camera's native side. */
export async function loadQrCamera(): Promise<QrCamera> {
  const { Camera } = library();
  return {
    permission: () => Camera.getCameraPermissionsAsync(),
    requestPermission: () => Camera.requestCameraPermissionsAsync(),
    Viewfinder,
  };
}
