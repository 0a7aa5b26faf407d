import type { StyleProp, TextStyle } from 'react-native';
import { onPhoneClock, serverNow } from '../../core/http/serverClock';
import { useText } from '../../core/i18n/useText';
import { Text } from '../../social/kit/Text';
import { useDistance } from './DistanceScope';
import { distanceExpiry, distanceLabel } from './distanceText';
import { useRedrawAt } from './useRedrawAt';

interface DistanceLabelProps {
  readonly profileId: string;
  readonly style?: StyleProp<TextStyle>;
  /** The person hides their location. */
  readonly hidden?: boolean | undefined;
}

export function DistanceLabel({ profileId, style, hidden = false }: DistanceLabelProps) {
  const { isLao } = useText();
  const distance = useDistance(profileId);
  useRedrawAt(onPhoneClock(distanceExpiry(distance)));
  if (hidden || distance?.status === 'hidden') return null;
  return (
    <Text variant="caption" colorVariant="secondary" testID={`distance-${profileId}`} style={style}>
      {distanceLabel(distance, serverNow(), isLao)}
    </Text>
  );
}
