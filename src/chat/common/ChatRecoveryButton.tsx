import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton } from '../../ui/button/AppButton';

interface ChatRecoveryButtonProps {
  readonly title: string;
  readonly onPress: () => unknown;
}

/** The prominent button that repeats or confirms a write, or leads to what it lacks. */
export function ChatRecoveryButton({ title, onPress }: ChatRecoveryButtonProps) {
  const { buttonContainer, buttonText } = useTheme().colors.semantic.action;
  return (
    <AppButton
      title={title}
      onPress={onPress}
      size="large"
      style={{ backgroundColor: buttonContainer, borderColor: buttonContainer }}
      labelStyle={{ color: buttonText }}
    />
  );
}
