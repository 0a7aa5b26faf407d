import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { RevealContext, useReveal } from '../../ui/layout/reveal';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';

export interface ModalPanelProps {
  readonly open: boolean;
  readonly close: () => void;
  /** What a screen reader calls the scrim. */
  readonly closeLabel: string;
  readonly placement?: 'center' | 'bottom' | undefined;
  readonly children?: ReactNode;
}

/** What is revealed in a panel scrolls the panel, not the page behind it. */
function PanelPage({ children }: { readonly children: ReactNode }) {
  const { scrollView, reveal } = useReveal();
  return (
    <AppScrollView scrollRef={scrollView} contentContainerStyle={styles.content}>
      <RevealContext value={reveal}>{children}</RevealContext>
    </AppScrollView>
  );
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
  const { scrim } = semantic.overlay;
  const { height } = useWindowDimensions();
  const content = <PanelPage>{children}</PanelPage>;
  if (placement === 'bottom') {
    return (
      <HandMadeSheet
        visible={open}
        close={close}
        scrim={scrim}
        backdropLabel={closeLabel}
        style={{ backgroundColor: surface, maxHeight: height * 0.85 }}
      >
        {content}
      </HandMadeSheet>
    );
  }
  return (
    <FeedbackModal
      visible={open}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      onRequestClose={close}
    >
      {/* The window does not shrink for the keyboard, and report forms stand in here. */}
      <KeyboardAvoidingView behavior="padding" style={[styles.scrim, { backgroundColor: scrim }]}>
        <Pressable
          role="button"
          accessibilityLabel={closeLabel}
          onPress={close}
          style={styles.backdrop}
        />
        <View
          aria-modal
          onAccessibilityEscape={close}
          style={[styles.panel, { backgroundColor: surface, maxHeight: height * 0.9 }]}
        >
          {content}
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  backdrop: { ...StyleSheet.absoluteFill, ...NO_FOCUS_RING },
  panel: {
    width: '100%',
    maxWidth: 340,
    flexShrink: 1,
    marginVertical: 20,
    borderRadius: 24,
    overflow: 'hidden',
  },
  content: { padding: 24, gap: 16 },
});
