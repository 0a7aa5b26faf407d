import { useText } from '../../core/i18n/useText';
import { AppText } from '../../design/typography/AppText';

interface LiveTextProps {
  text: string;
  testID: string;
}

/** What the controls around it have done, read out whenever it changes. */
export function LiveText({ text, testID }: LiveTextProps) {
  return (
    <AppText aria-live="polite" isLao={useText().isLao} testID={testID}>
      {text}
    </AppText>
  );
}
