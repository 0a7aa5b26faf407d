import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { ScreenContainer } from '../../../ui/layout/ScreenContainer';
import { RoundButton } from '../../common/RoundButton';
import { Column, FaceToFaceHeader, TextIn } from './FaceToFaceParts';
import { faceToFaceCopy, faceToFaceLanguageName } from './faceToFaceCopy';

interface FaceToFaceLargeTextViewProps {
  readonly language: LanguageCode;
  readonly textLanguage: LanguageCode;
  readonly text: string;
  readonly onClose: () => void;
}

/** One text, large enough to be held out at arm's length. */
export function FaceToFaceLargeTextView({
  language,
  textLanguage,
  text,
  onClose,
}: FaceToFaceLargeTextViewProps) {
  const { colors } = useTheme();
  return (
    <ScreenContainer muted testID="face-to-face-large-text">
      <FaceToFaceHeader
        title={faceToFaceLanguageName(textLanguage)}
        language={language}
        onBack={onClose}
        action={
          <RoundButton label={faceToFaceCopy[language].close} onPress={onClose}>
            <X size={24} color={colors.onSurface} />
          </RoundButton>
        }
      />
      <Column edge={24} end={24}>
        <View style={styles.middle}>
          <TextIn language={textLanguage} style={styles.text}>
            {text}
          </TextIn>
        </View>
      </Column>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  middle: { flexGrow: 1, justifyContent: 'center' },
  text: { fontSize: 34, lineHeight: 52 },
});
