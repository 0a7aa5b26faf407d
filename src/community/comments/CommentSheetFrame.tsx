import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { dismissKeyboard } from '../../platform/keyboard';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { usePageKeyboard } from '../../ui/layout/usePageKeyboard';
import { SheetMotion } from '../../ui/overlays/MovingPanels';
import { PullToClose } from '../../ui/overlays/PullToClose';
import { bottomDrawerShape } from '../../ui/overlays/sheetMotion';
import { PostIconButton } from '../widgets/PostIconButton';
import { usePostPalette } from '../widgets/postComposerStyles';

interface CommentSheetFrameProps {
  readonly onClose: () => void;
  readonly children?: ReactNode;
}

/** The sheet around the comments. Keep it mounted: a frame that is swapped stops the slide half-way. */
export function CommentSheetFrame({ onClose, children }: CommentSheetFrameProps) {
  const t = useSocialText();
  const { background } = useTheme().colors;
  const { scrim, outline } = usePostPalette();
  const { top, bottom } = useSafeAreaInsets();
  const keyboardShown = usePageKeyboard(true, undefined);

  function close(): void {
    dismissKeyboard();
    onClose();
  }

  return (
    <SheetMotion>
      {/* The window does not shrink for the keyboard. */}
      <KeyboardAvoidingView
        behavior="padding"
        testID="social-post"
        style={[styles.fill, { backgroundColor: scrim }]}
      >
        <Pressable
          role="button"
          aria-label={t('关闭评论', 'ປິດຄຳເຫັນ')}
          onPress={close}
          style={{ height: Math.max(top, 40) }}
        />
        <View
          onAccessibilityEscape={close}
          style={[
            styles.sheet,
            { backgroundColor: background, paddingBottom: Math.max(keyboardShown ? 0 : bottom, 8) },
          ]}
        >
          <PullToClose grip={10} close={close}>
            <View style={[styles.header, { borderColor: outline }]}>
              <Text role="heading" variant="h3" bold style={styles.fill}>
                {t('评论', 'ຄຳເຫັນ')}
              </Text>
              <PostIconButton
                plain
                icon={X}
                label={t('关闭评论面板', 'ປິດແຜງຄຳເຫັນ')}
                onPress={close}
              />
            </View>
          </PullToClose>
          {children}
        </View>
      </KeyboardAvoidingView>
    </SheetMotion>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  sheet: { flex: 1, overflow: 'hidden', ...bottomDrawerShape },
  header: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
});
