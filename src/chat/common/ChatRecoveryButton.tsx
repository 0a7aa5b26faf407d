import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton } from '../../ui/button/AppButton';

interface ChatRecoveryButtonProps {
  readonly title: string;
  readonly onPress: () => unknown;
  readonly isLao?: boolean | undefined;
}

/** The prominent button that repeats or confirms a write, or leads to what it lacks. */
export function ChatRecoveryButton({ title, onPress, isLao = false }: ChatRecoveryButtonProps) {
  const { buttonContainer, buttonText } = useTheme().colors.semantic.action;
  return (
    <AppButton
      title={title}
      onPress={onPress}
      isLao={isLao}
      size="large"
      style={{ backgroundColor: buttonContainer, borderColor: buttonContainer }}
      labelStyle={{ color: buttonText }}
    />
  );
}
