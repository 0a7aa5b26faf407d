import X from 'lucide-react-native/icons/x';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { FocusTarget } from '../../platform/accessibility';
import { AppScrollView } from '../layout/AppScrollView';
import { MemberText } from '../member/MemberFeedback';
import { useCardRoom } from '../member/useCardRoom';
import { useMemberLanguage } from '../member/useMemberLanguage';
import { FeedbackModal } from '../overlays/FeedbackModal';
import { OverlayHeading } from '../overlays/OverlayHeading';
import { focusOverlay } from '../overlays/overlayFocus';
import { SheetPresence } from '../overlays/SheetPresence';
import { AppPressable } from '../pressable/AppPressable';
import { wire } from './wire';

export interface WireDialogProps {
  visible: boolean;
  title: string;
  onClose: () => void;
  children?: ReactNode;
  /** Makes the sheet slide in, and tells when it has left. */
  onExited?: (() => void) | undefined;
  testID?: string | undefined;
}

export function WireDialog({ visible, onExited, ...sheet }: WireDialogProps) {
  if (!onExited) return <WireSheet {...sheet} visible={visible} slides={false} />;
  return (
    <SheetPresence exitImmediately visible={visible} onExited={onExited}>
      <WireSheet {...sheet} visible={visible} slides />
    </SheetPresence>
  );
}

function WireSheet({
  visible,
  title,
  onClose,
  children,
  testID,
  slides,
}: Omit<WireDialogProps, 'onExited'> & { slides: boolean }) {
  const { text } = useMemberLanguage();
  const { modalScrim, stitchWallet: pay } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const room = useCardRoom(36, 16);
  const heading = useRef<FocusTarget>(null);
  return (
    <FeedbackModal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={slides ? 'slide' : 'none'}
      visible={visible}
      onRequestClose={onClose}
      onShow={() => focusOverlay(heading)}
    >
      <View style={[wire.dialog, room, { backgroundColor: modalScrim }]}>
        <View
          aria-modal
          aria-label={title}
          testID={testID}
          style={[
            wire.sheet,
            {
              maxHeight: height * 0.92,
              backgroundColor: pay.surface,
              borderColor: pay.divider,
              boxShadow: [{ offsetX: 0, offsetY: -3, blurRadius: 12, color: pay.shadow }],
            },
          ]}
        >
          <View style={[styles.handle, { backgroundColor: pay.outlineStrong }]} />
          <View style={[styles.header, { borderBottomColor: pay.divider }]}>
            <OverlayHeading ref={heading} title={title} style={styles.title}>
              <MemberText variant="h3" bold style={{ color: pay.ink }}>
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
                { borderColor: pay.divider, backgroundColor: pay.surfaceSubtle },
              ]}
            >
              <X size={16} color={pay.secondary} />
            </AppPressable>
          </View>
          <AppScrollView style={styles.scroll} contentContainerStyle={wire.group}>
            {children}
          </AppScrollView>
        </View>
      </View>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  handle: { width: 36, height: 4, borderRadius: 2, alignSelf: 'center', marginBottom: 4 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    paddingBottom: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flex: 1 },
  close: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
});
