import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Crop from 'lucide-react-native/icons/crop';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useFeedbackObstruction } from '../../design/feedback/useFeedbackInsets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton } from '../../ui';
import { ButtonRow } from '../views/ButtonRow';
import { detailCopy } from './detailCopy';

interface DetailFooterProps {
  readonly canPractise: boolean;
  readonly onLeave: () => void;
  readonly onPractise: () => void;
}

export function DetailFooter({ canPractise, onLeave, onPractise }: DetailFooterProps) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick } = useText();
  const paddingBottom = Math.max(10, useSafeAreaInsets().bottom);
  return (
    <View
      {...useFeedbackObstruction()}
      style={[styles.footer, { borderColor: palette.divider, paddingBottom }]}
    >
      <View style={styles.column}>
        <ButtonRow withIcons>
          <AppButton
            title={pick(detailCopy.reselect)}
            variant="secondary"
            leadingIcon={<Crop size={16} color={palette.text} />}
            testID="hanzi-detail-reselect"
            onPress={onLeave}
          />
          <AppButton
            title={pick(detailCopy.practice)}
            disabled={!canPractise}
            trailingIcon={
              <ArrowRight size={16} color={canPractise ? palette.buttonText : palette.muted} />
            }
            testID="hanzi-detail-practice"
            style={{ backgroundColor: palette.buttonSurface }}
            onPress={onPractise}
          />
        </ButtonRow>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { paddingTop: 10, borderTopWidth: 1 },
  column: { width: '100%', maxWidth: 390, alignSelf: 'center', paddingHorizontal: 16 },
});
