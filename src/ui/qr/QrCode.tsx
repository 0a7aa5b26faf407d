import { useMemo } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { qrPath } from './qrPath';

/** The empty margin on each side, which scanners need. */
const QUIET_ZONE = 12;

interface QrCodeProps {
  value: string;
  /** The side of the whole picture, quiet zone included. */
  size: number;
  color: string;
  backgroundColor: string;
  testID?: string;
}

export function QrCode({ value, size, color, backgroundColor, testID }: QrCodeProps) {
  const { cells, path } = useMemo(() => qrPath(value), [value]);
  const side = size - 2 * QUIET_ZONE;
  return (
    <View
      aria-hidden
      testID={testID}
      style={{ width: size, height: size, padding: QUIET_ZONE, backgroundColor }}
    >
      <Svg width={side} height={side} viewBox={`0 0 ${cells} ${cells}`}>
        <Path d={path} fill={color} />
      </Svg>
    </View>
  );
}
