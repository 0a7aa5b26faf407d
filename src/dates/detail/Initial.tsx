import { StyleSheet, View } from 'react-native';
import { firstGlyph } from '../../ui/people/avatar';
import { DateText, useDateTones } from '../page/DateText';

interface InitialProps {
  readonly name: string;
  readonly square?: boolean;
  readonly testID?: string;
}

/** Stands for a person beside their name. */
export function Initial({ name, square = false, testID }: InitialProps) {
  const { coralSoft } = useDateTones();
  return (
    <View
      aria-hidden
      testID={testID}
      style={[styles.tile, { borderRadius: square ? 14 : 24, backgroundColor: coralSoft }]}
    >
      <DateText size={20} weight={700} tone="coral" allowFontScaling={false}>
        {firstGlyph(name)}
      </DateText>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
