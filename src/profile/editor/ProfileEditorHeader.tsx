import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';

export function ProfileEditorHeader(props: {
  readonly title: string;
  readonly onBack: () => void;
}) {
  const { text: t, isLao } = useText();
  const { surface, heading, divider } = useTheme().colors.semantic.stitchProfileEditor;
  return (
    <AppTopAppBar
      {...props}
      isLao={isLao}
      backAccessibilityLabel={t('返回', 'ກັບຄືນ')}
      titleColor={heading}
      bottomBorderColor={divider}
      style={{ backgroundColor: surface }}
    />
  );
}
