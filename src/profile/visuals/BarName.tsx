import type { ColorValue } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { hasLao } from '../../design/typography/scripts';
import { useNameLines } from '../../design/typography/useNameLines';
import { Text } from '../../social/kit/Text';
import { titleMetrics } from '../../ui/appBar/titleMetrics';

interface BarNameProps {
  readonly name: string;
  readonly color: ColorValue;
}

/** Somebody's name as a bar's title. It stands in full on the page, which a long one would cover. */
export function BarName({ name, color }: BarNameProps) {
  const isLao = useText().isLao || hasLao(name);
  return (
    <Text
      m3Role="titleLarge"
      role="heading"
      numberOfLines={useNameLines(2)}
      style={[titleMetrics(isLao), { color }]}
    >
      {name}
    </Text>
  );
}
