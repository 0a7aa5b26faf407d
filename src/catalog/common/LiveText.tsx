import { AppText } from '../../design/typography/AppText';

interface LiveTextProps {
  text: string;
  testID: string;
}

/** What the controls around it have done, read out whenever it changes. */
export function LiveText({ text, testID }: LiveTextProps) {
  return (
    <AppText aria-live="polite" testID={testID}>
      {text}
    </AppText>
  );
}
