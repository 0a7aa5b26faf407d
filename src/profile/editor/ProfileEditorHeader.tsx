import { useTheme } from '../../design/theme/ThemeProvider';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';

export function ProfileEditorHeader(props: {
  readonly title: string;
  readonly onBack: () => void;
}) {
  const { surface, heading, divider } = useTheme().colors.semantic.stitchProfileEditor;
  return (
    <AppTopAppBar
      {...props}
      titleColor={heading}
      bottomBorderColor={divider}
      style={{ backgroundColor: surface }}
    />
  );
}
