import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { IconAction } from '../../ui/appBar/IconAction';
import { decompositionCopy } from './decompositionCopy';

interface CloseButtonProps {
  readonly language: LanguageCode;
  readonly onPress: () => void;
}

function CloseButton({ language, onPress }: CloseButtonProps) {
  const { secondary } = useTheme().colors.semantic.decomposition;
  return (
    <IconAction label={decompositionCopy[language].close} onPress={onPress}>
      <X size={22} color={secondary} />
    </IconAction>
  );
}

interface SheetBarProps {
  readonly title: string;
  readonly language: LanguageCode;
  readonly onBack?: (() => void) | undefined;
  readonly onClose: () => void;
}

export function SheetBar({ title, language, onBack, onClose }: SheetBarProps) {
  const { ink } = useTheme().colors.semantic.decomposition;
  return (
    <View style={[styles.bar, !onBack && styles.withoutBack]}>
      {onBack && (
        <IconAction label={decompositionCopy[language].back} onPress={onBack}>
          <ChevronLeft size={24} color={ink} />
        </IconAction>
      )}
      <AppText role="heading" bold m3Role="titleMedium" style={[styles.title, { color: ink }]}>
        {title}
      </AppText>
      <CloseButton language={language} onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 6, paddingTop: 8 },
  withoutBack: { paddingLeft: 20 },
  title: { flex: 1 },
});
