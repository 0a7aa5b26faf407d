import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';

export interface ModalPanelProps {
  readonly open: boolean;
  readonly close: () => void;
  /** What a screen reader calls the scrim. */
  readonly closeLabel: string;
  readonly placement?: 'center' | 'bottom' | undefined;
  readonly children?: ReactNode;
}

/** A scrolling panel on a scrim. While it leaves, it shows what it showed last. */
export function ModalPanel({
  open,
  close,
  closeLabel,
  placement = 'center',
  children,
}: ModalPanelProps) {
  const { surface, semantic } = useTheme().colors;
  const { height } = useWindowDimensions();
  const isBottom = placement === 'bottom';
  return (
    <FeedbackModal
      visible={open}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={isBottom ? 'slide' : 'fade'}
      onRequestClose={close}
    >
      {/* The window does not shrink for the keyboard, and report forms stand in here. */}
      <KeyboardAvoidingView
        behavior="padding"
        style={[
          styles.scrim,
          isBottom ? styles.toBottom : styles.toCenter,
          { backgroundColor: semantic.overlay.scrim },
        ]}
      >
        <Pressable
          role="button"
          accessibilityLabel={closeLabel}
          onPress={close}
          style={styles.backdrop}
        />
        <View
          aria-modal
          onAccessibilityEscape={close}
          style={[
            styles.panel,
            isBottom ? styles.drawer : styles.floating,
            { backgroundColor: surface, maxHeight: height * (isBottom ? 0.85 : 0.9) },
          ]}
        >
          <AppScrollView contentContainerStyle={styles.content}>{children}</AppScrollView>
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1, alignItems: 'center' },
  toCenter: { justifyContent: 'center', paddingHorizontal: 20 },
  toBottom: { justifyContent: 'flex-end' },
  backdrop: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, outlineWidth: 0 },
  panel: { width: '100%', flexShrink: 1, overflow: 'hidden' },
  floating: { maxWidth: 340, marginVertical: 20, borderRadius: 24 },
  drawer: { borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  content: { padding: 24, gap: 16 },
});
