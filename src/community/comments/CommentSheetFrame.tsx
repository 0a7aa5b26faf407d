import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { dismissKeyboard } from '../../platform/keyboard';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { usePageKeyboard } from '../../ui/layout/usePageKeyboard';
import type { FeedbackModalProps } from '../../ui/overlays/FeedbackModal';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { PullToClose } from '../../ui/overlays/PullToClose';
import { PostIconButton } from '../widgets/PostIconButton';
import { usePostPalette } from '../widgets/postComposerStyles';

interface CommentSheetFrameProps
  extends Pick<FeedbackModalProps, 'visible' | 'inline' | 'testID' | 'children'> {
  readonly onClose: () => void;
}

/** The sheet around the comments. It leaves a strip of the screen below in sight. */
export function CommentSheetFrame({
  onClose,
  visible = true,
  inline,
  testID = 'social-post',
  children,
}: CommentSheetFrameProps) {
  const t = useSocialText();
  const { background } = useTheme().colors;
  const { scrim, outline } = usePostPalette();
  const { top, bottom } = useSafeAreaInsets();
  const keyboardShown = usePageKeyboard(visible);

  function close(): void {
    dismissKeyboard();
    onClose();
  }

  return (
    <HandMadeSheet
      {...{ visible, inline, testID, close, scrim }}
      backdropLabel={t('关闭评论', 'ປິດຄຳເຫັນ')}
      style={{
        flex: 1,
        marginTop: Math.max(top, 40),
        paddingBottom: Math.max(keyboardShown ? 0 : bottom, 8),
        backgroundColor: background,
      }}
    >
      <PullToClose grip={10} close={close}>
        <View style={[styles.header, { borderColor: outline }]}>
          <Text role="heading" variant="h3" bold style={styles.title}>
            {t('评论', 'ຄຳເຫັນ')}
          </Text>
          <PostIconButton plain icon={X} label={t('关闭评论面板', 'ປິດແຜງຄຳເຫັນ')} onPress={close} />
        </View>
      </PullToClose>
      {children}
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1 },
  header: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
