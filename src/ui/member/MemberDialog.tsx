import { type ReactNode, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { FocusTarget } from '../../platform/accessibility';
import { AppScrollView } from '../layout/AppScrollView';
import { FeedbackModal } from '../overlays/FeedbackModal';
import { OverlayHeading } from '../overlays/OverlayHeading';
import { focusOverlay } from '../overlays/overlayFocus';
import { AppPressable } from '../pressable/AppPressable';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { MemberText } from './MemberFeedback';
import { useCardRoom } from './useCardRoom';
import { useMemberLanguage } from './useMemberLanguage';

export interface MemberDialogProps {
  visible: boolean;
  title: string;
  /** Asked for by the close button and the back button, and by nothing else. */
  onClose: () => void;
  children?: ReactNode;
}

/** A card at the foot of the screen that asks for a decision. */
export function MemberDialog({ visible, title, onClose, children }: MemberDialogProps) {
  const { text } = useMemberLanguage();
  const { colors } = useTheme();
  const { modalScrim, stitchWallet: pay, walletPage } = colors.semantic;
  const { height } = useWindowDimensions();
  const room = useCardRoom(36, 14);
  const heading = useRef<FocusTarget>(null);
  return (
    <FeedbackModal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      visible={visible}
      onRequestClose={onClose}
      onShow={() => focusOverlay(heading)}
    >
      <View style={[styles.scrim, room, { backgroundColor: modalScrim }]}>
        <View
          aria-modal
          aria-label={title}
          style={[
            styles.card,
            {
              maxHeight: height * 0.92,
              backgroundColor: pay.surface,
              borderColor: pay.divider,
              boxShadow: [{ offsetX: 0, offsetY: 4, blurRadius: 16, color: walletPage.cardShadow }],
            },
          ]}
        >
          <View style={[styles.handle, { backgroundColor: pay.outlineStrong }]} />
          <View style={[styles.header, { borderBottomColor: pay.divider }]}>
            <OverlayHeading ref={heading} title={title} style={styles.title}>
              <MemberText variant="h3" bold style={{ fontSize: 17, color: pay.ink }}>
                {title}
              </MemberText>
            </OverlayHeading>
            <AppPressable
              role="button"
              accessibilityLabel={text('关闭弹窗', 'ປິດໜ້າຕ່າງ')}
              hitSlop={8}
              onPress={onClose}
              style={[
                styles.close,
                { borderColor: pay.divider, backgroundColor: colors.surfaceContainerLow },
              ]}
            >
              <MaterialSymbol name="close" size={18} color={pay.secondary} />
            </AppPressable>
          </View>
          <AppScrollView style={styles.scroll} contentContainerStyle={styles.content}>
            {children}
          </AppScrollView>
        </View>
      </View>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1, justifyContent: 'flex-end', alignItems: 'center', paddingHorizontal: 10 },
  card: {
    width: '100%',
    maxWidth: 520,
    flexShrink: 1,
    borderRadius: 28,
    borderWidth: 1,
    overflow: 'hidden',
  },
  handle: {
    width: 40,
    height: 4,
    borderRadius: 2,
    alignSelf: 'center',
    marginTop: 10,
    marginBottom: 6,
  },
  header: {
    minHeight: 58,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flex: 1 },
  close: {
    width: 34,
    height: 34,
    borderRadius: 17,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { padding: 20, gap: 14 },
});
