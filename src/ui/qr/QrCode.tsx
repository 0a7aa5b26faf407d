import { useMemo } from 'react';
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { qrPath } from './qrPath';

interface QrCodeProps {
  value: string;
  /** The side of the whole picture, quiet zone included. */
  size: number;
  /** The empty margin on each side, which scanners need. */
  quietZone?: number;
  color?: string;
  backgroundColor?: string;
  /** Without one, a screen reader passes the picture over. */
  accessibilityLabel?: string;
  testID?: string;
}

export function QrCode({
  value,
  size,
  quietZone = 12,
  color = 'black',
  backgroundColor = 'white',
  accessibilityLabel,
  testID,
}: QrCodeProps) {
  const { cells, path } = useMemo(() => qrPath(value), [value]);
  const side = size - 2 * quietZone;
  return (
    <View
      testID={testID}
      {...(accessibilityLabel
        ? { accessible: true, role: 'img', accessibilityLabel }
        : { 'aria-hidden': true })}
      style={{ width: size, height: size, padding: quietZone, backgroundColor }}
    >
      <Svg width={side} height={side} viewBox={`0 0 ${cells} ${cells}`}>
        <Path d={path} fill={color} />
      </Svg>
    </View>
  );
}
