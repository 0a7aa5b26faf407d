/*
 * Shows text in the reader's language, either as a result that a screen reader announces politely
 * when it changes or as a quieter secondary note; both take the Lao flag from useText.
 */
import { View } from 'react-native';
import { AppText } from '../../ui';
import { useText } from '../common/useText';

interface ResultProps {
  text: string;
  testID: string;
}

/** What the controls above have done, read out whenever it changes. */
export function Result({ text, testID }: ResultProps) {
  return (
    <View aria-live="polite">
      <AppText isLao={useText().isLao} testID={testID}>
        {text}
      </AppText>
    </View>
  );
}

export function Note({ children }: { children: string }) {
  return (
    <AppText colorVariant="secondary" isLao={useText().isLao}>
      {children}
    </AppText>
  );
}
