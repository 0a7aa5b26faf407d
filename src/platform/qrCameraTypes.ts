import type { ComponentType } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { PermissionAnswer } from './permission';

export interface QrViewfinderProps {
  /** Called again and again for as long as a code is in view. */
  readonly onScan: (text: string) => void;
  /** The camera could not be started, or was taken away. */
  readonly onFailure: () => void;
  readonly style?: StyleProp<ViewStyle>;
  readonly testID?: string;
}

export interface QrCamera {
  /** Asks nobody. */
  readonly permission: () => Promise<PermissionAnswer>;
  readonly requestPermission: () => Promise<PermissionAnswer>;
  /** The back camera runs while this is drawn, and reads QR codes only. */
  readonly Viewfinder: ComponentType<QrViewfinderProps>;
}
