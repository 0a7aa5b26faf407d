import { View } from 'react-native';
import { AppText } from '../../design/typography/AppText';
import { useText } from './useText';

interface LiveTextProps {
  text: string;
  testID: string;
}

/** What the controls around it have done, read out whenever it changes. */
export function LiveText({ text, testID }: LiveTextProps) {
  return (
    <View aria-live="polite">
      <AppText isLao={useText().isLao} testID={testID}>
        {text}
      </AppText>
    </View>
  );
}
