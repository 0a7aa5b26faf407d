// Views that do something by themselves, and tell of it.
import { device, time } from '../outside';
import type { ViewNode } from '../react/views';
import { open } from './sources';

type Tell = (event: string, payload: object) => void;

interface Picture {
  readonly uri?: string;
  readonly headers?: Record<string, string>;
  readonly width?: number;
  readonly height?: number;
}

function loadPicture({ source }: ViewNode['props'], tell: Tell): void {
  const [picture] = Array.isArray(source) ? (source as Picture[]) : [];
  const { uri, headers = {}, width = 0, height = 0 } = picture ?? {};
  if (!uri) return;
  open(uri, headers, (isThere) => {
    if (!isThere) return tell('topError', { error: `Failed to load ${uri}` });
    const loaded = { url: uri, width, height, mediaType: null, isAnimated: false };
    tell('topLoad', { cacheType: 'none', source: loaded });
    tell('topDisplay', {});
  });
}

const FOCUSING_MS = 500;

function scan({ barcodeScannerEnabled }: ViewNode['props'], tell: Tell): void {
  if (!barcodeScannerEnabled) return;
  time.schedule(() => {
    const { codeInSight: data } = device;
    const place = { cornerPoints: [], bounds: {} };
    if (data) tell('topBarcodeScanned', { data, raw: data, type: 'qr', ...place });
  }, FOCUSING_MS);
}

/** By name, for views that have just been given something else. */
export const viewAnswers: Record<string, (props: ViewNode['props'], tell: Tell) => void> = {
  ViewManagerAdapter_ExpoImage: loadPicture,
  ViewManagerAdapter_ExpoCamera: scan,
};
