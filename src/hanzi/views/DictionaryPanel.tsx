/*
 * Shows a titled panel over a dimmed window, with a close button and scrolling content. The caller
 * owns the visibility: the panel asks to be closed through its callback and stays until it is
 * rendered as not visible.
 */
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { AppScrollView } from '../../ui';
import { IconAction } from '../../ui/appBar/IconAction';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { HanziText } from './HanziText';

interface DictionaryPanelProps {
  readonly visible: boolean;
  readonly title: string;
  /**
   * Chooses the language of the close button's label; the title comes already worded.
   */
  readonly lao: boolean;
  /**
   * Called by the close button, by the system's request to close and, where allowed, by a press on
   * the scrim.
   */
  readonly onClose: () => void;
  readonly children?: ReactNode;
  /**
   * Off unless asked for, so a stray press outside does not close the panel. The scrim is kept
   * from screen readers and the tab order, as the close button does the same.
   */
  readonly closesOnScrim?: boolean;
  /** The most of the window's height that it takes. */
  readonly heightShare?: number;
  readonly scrollEnabled?: boolean;
  readonly testID?: string;
}

/**
 * A hidden panel is unmounted, so state held by its content is lost and begins anew at the next
 * opening.
 */
export function DictionaryPanel({ visible, ...panel }: DictionaryPanelProps) {
  return visible ? <OpenPanel {...panel} /> : null;
}

function OpenPanel({
  title,
  lao,
  onClose,
  children,
  closesOnScrim = false,
  heightShare = 0.9,
  scrollEnabled = true,
  testID,
}: Omit<DictionaryPanelProps, 'visible'>) {
  const { hanziDictionary: palette, modalScrim } = useTheme().colors.semantic;
  const { top, bottom } = useSafeAreaInsets();
  // An upper bound that the insets can lower further. In a window of 800 the share gives 720, but
  // insets of 47 and 34 with 20 added to each leave 679, and the panel shrinks to that while its
  // content scrolls.
  const maxHeight = useWindowDimensions().height * heightShare;
  const room = { backgroundColor: modalScrim, paddingTop: top + 20, paddingBottom: bottom + 20 };
  return (
    <FeedbackModal
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <View style={[styles.room, room]}>
        {closesOnScrim && (
          <Pressable aria-hidden tabIndex={-1} style={styles.scrim} onPress={onClose} />
        )}
        <View
          aria-modal
          testID={testID}
          style={[styles.panel, { backgroundColor: palette.surface, maxHeight }]}
        >
          <View style={styles.header}>
            <HanziText
              role="heading"
              size={17}
              weight="700"
              color={palette.heading}
              style={styles.title}
            >
              {title}
            </HanziText>
            <IconAction label={lao ? 'ປິດ' : '关闭'} testID="hanzi-panel-close" onPress={onClose}>
              <X size={22} color={palette.secondary} />
            </IconAction>
          </View>
          <AppScrollView scrollEnabled={scrollEnabled} contentContainerStyle={styles.content}>
            {children}
          </AppScrollView>
        </View>
      </View>
    </FeedbackModal>
  );
}

/**
 * The scrim fills the room and is drawn before the panel, so presses on the panel do not reach it.
 * Hidden overflow cuts the content to the rounded corners.
 */
const styles = StyleSheet.create({
  room: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  scrim: { ...StyleSheet.absoluteFill, ...NO_FOCUS_RING },
  panel: { width: '100%', maxWidth: 420, flexShrink: 1, borderRadius: 24, overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', padding: 8, paddingLeft: 20 },
  title: { flex: 1 },
  content: { gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
});
