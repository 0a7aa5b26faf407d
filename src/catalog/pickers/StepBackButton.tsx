import { AppButton } from '../../ui/button/AppButton';
import { useStartsInView } from '../../ui/overlays/sheetPlace';

interface StepBackButtonProps {
  title: string;
  onPress: () => void;
  disabled?: boolean | undefined;
  testID: string;
}

/** Leads out of a step inside a sheet. It stands at the top, and so does the step when it opens. */
export function StepBackButton(props: StepBackButtonProps) {
  const button = useStartsInView(true);
  return <AppButton {...props} ref={button} variant="text" />;
}
