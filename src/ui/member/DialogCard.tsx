import { type ReactNode, useRef } from 'react';
import {
  type ModalProps,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { FocusTarget } from '../../platform/accessibility';
import { groupSpeech } from '../../platform/groupSpeech';
import { AppScrollView } from '../layout/AppScrollView';
import { FeedbackModal } from '../overlays/FeedbackModal';
import { OverlayHeading } from '../overlays/OverlayHeading';
import { focusOverlay } from '../overlays/overlayFocus';
import { AppPressable } from '../pressable/AppPressable';
import { MemberText } from './MemberFeedback';
import { useMemberLanguage } from './useMemberLanguage';

export interface DialogProps {
  visible: boolean;
  title: string;
  /** Asked for by the close button and the back button, and by nothing else. */
  onClose: () => void;
  children?: ReactNode;
  testID?: string | undefined;
}

interface DialogCardProps extends DialogProps {
  animationType: ModalProps['animationType'];
  /** Distance of the card from the foot of the screen. */
  below: number;
  closeIcon: ReactNode;
  look: Readonly<
    Record<'scrim' | 'card' | 'handle' | 'header' | 'close' | 'content', StyleProp<ViewStyle>>
  >;
}

/** A card at the foot of the screen, with a title and a cross above what scrolls. */
export function DialogCard({
  title,
  onClose,
  children,
  testID,
  below,
  closeIcon,
  look,
  ...modal
}: DialogCardProps) {
  const { text } = useMemberLanguage();
  const { modalScrim, stitchWallet: pay } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const heading = useRef<FocusTarget>(null);
  // The window reaches under the system's bars, the card must not.
  const room = { paddingTop: Math.max(36, top + 8), paddingBottom: below + bottom };
  return (
    <FeedbackModal
      {...modal}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onShow={() => focusOverlay(heading)}
    >
      <View style={[styles.scrim, look.scrim, room, { backgroundColor: modalScrim }]}>
        <View
          aria-modal
          {...groupSpeech({ 'aria-label': title })}
          testID={testID}
          style={[
            styles.card,
            { maxHeight: height * 0.92, backgroundColor: pay.surface, borderColor: pay.divider },
            look.card,
          ]}
        >
          <View style={[styles.handle, { backgroundColor: pay.outlineStrong }, look.handle]} />
          <View style={[styles.header, { borderBottomColor: pay.divider }, look.header]}>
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
              style={[styles.close, { borderColor: pay.divider }, look.close]}
            >
              {closeIcon}
            </AppPressable>
          </View>
          <AppScrollView style={styles.scroll} contentContainerStyle={look.content}>
            {children}
          </AppScrollView>
        </View>
      </View>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  card: { width: '100%', flexShrink: 1, borderWidth: 1 },
  handle: { height: 4, borderRadius: 2, alignSelf: 'center' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flex: 1 },
  close: {
    borderRadius: 17,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  scroll: { flexGrow: 0, flexShrink: 1 },
});
