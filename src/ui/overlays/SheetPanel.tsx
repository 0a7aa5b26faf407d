/*
 * Builds the visible sheet and decides when it may be dismissed. `SheetMotion` needs the
 * `KeyboardAvoidingView` as its direct child and the panel directly inside that, since it fades
 * the root's background and slides the root's child that has a surface. Close button, backdrop and
 * drag all go through `close`, which the `free` flag guards. The scroll position flows back into
 * the drag, so that a pull on the body doesn't compete with scrolling.
 */
import { use, useState } from 'react';
import {
  KeyboardAvoidingView,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { OVERLAY_TOKENS, SPACING } from '../../design/tokens';
import { useKitText } from '../../design/typography/useKitText';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { groupSpeech } from '../../platform/groupSpeech';
import { KEYBOARD_DISMISS_MODE } from '../../platform/keyboard';
import type { BottomSheetProps } from './BottomSheet';
import { SheetMotion } from './MovingPanels';
import { focusOverlay, type OverlayFocusRef, passesFocusTo } from './overlayFocus';
import { SheetHeader } from './SheetHeader';
import { bottomDrawerShape, SheetMotionContext, SheetPresenceContext } from './sheetMotion';
import { SheetScrollContext, useSheetScroll } from './sheetPlace';
import { useSheetDrag } from './useSheetDrag';

const { sheet } = OVERLAY_TOKENS;

/**
 * `visible` hides nothing here; it only takes part in deciding whether the sheet may still be
 * dismissed.
 */
type SheetPanelProps = Omit<BottomSheetProps, 'inline' | 'returnFocusRef' | 'onExited'> & {
  visible: boolean;
  testID: string;
  heading: OverlayFocusRef;
};

/** What lies in the sheet's window: backdrop, panel, header, body and footer. */
export function SheetPanel({
  title,
  children,
  onClose,
  onBack,
  visible,
  kind = 'content',
  footer,
  busy = false,
  isLao,
  appearance,
  topInset = 40,
  header,
  headerAppearance,
  testID,
  backdropTestID = `${testID}-backdrop`,
  backdropLabel,
  closeLabel,
  contentPadding = true,
  heading,
}: SheetPanelProps) {
  const { text } = useKitText(isLao);
  const { ui, overlay, courseUi } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // Either context may be absent; the sheet then counts as present and not closing.
  const motion = use(SheetMotionContext);
  const presence = use(SheetPresenceContext);
  // True at first because a new scroll view starts at offset 0 and reports nothing until it moves.
  const [atTop, setAtTop] = useState(true);
  const { scrollView, scrollTo } = useSheetScroll();

  const isCourse = appearance === 'course';
  // These kinds get no close button in the header; in return their body can be dragged as well.
  const byChoice = kind === 'selection' || kind === 'actions';
  // False as soon as closing begins, so a second tap during the exit animation doesn't call
  // `onClose` again.
  const free = visible && (presence?.visible ?? true) && !motion?.closing && !busy;
  // The guard is needed beside the backdrop's `disabled`, which covers only `busy` and not a sheet
  // that is already closing.
  const close = () => {
    if (free) onClose();
  };
  // The body drags only while its content is at the top; further down, the same downward finger
  // has to scroll back up.
  const drag = useSheetDrag({
    free,
    bodyDrags: byChoice && atTop,
    motion,
    close,
    focusHeading: () => focusOverlay(heading),
  });

  // An offset below 0 occurs when iOS bounces past the top and still counts as the top. Setting an
  // unchanged value causes no further render, so in effect only crossing the top does.
  const followScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    setAtTop(nativeEvent.contentOffset.y <= 0);
  // A course sheet has a fixed height whatever its content: a window of 800 with a top inset of 24
  // and the default `topInset` of 40 gives 736. It is set as the maximum too, to override the
  // general one in `styles.panel`.
  const courseHeight = height - insets.top - topInset;
  // Shared by body and footer so that their edges line up.
  const sidePadding = isCourse ? SPACING.lg : sheet.padding;
  return (
    <SheetMotion>
      <KeyboardAvoidingView
        // Not "height": that keeps to the window's first size, which on the phone lacks the bars.
        behavior="padding"
        testID={`${testID}-keyboard`}
        style={[styles.root, { backgroundColor: overlay.scrim }]}
      >
        <Pressable
          {...passesFocusTo(heading)}
          role="button"
          aria-label={backdropLabel ?? text('关闭抽屉', 'ປິດ')}
          testID={backdropTestID}
          disabled={busy}
          onPress={close}
          style={styles.backdrop}
        />
        <View
          aria-modal
          {...groupSpeech({ 'aria-busy': busy })}
          testID={testID}
          onAccessibilityEscape={() => {
            // The screen reader's escape gesture steps back where `onBack` is given, unlike the
            // other ways out. It doesn't pass through `close`, so it checks `free` itself.
            if (free) (onBack ?? onClose)();
          }}
          style={[
            styles.panel,
            {
              backgroundColor: ui.surface,
              paddingBottom: Math.max(insets.bottom, sheet.padding),
            },
            isCourse && {
              backgroundColor: courseUi.canvas,
              height: courseHeight,
              maxHeight: courseHeight,
              overflow: 'hidden',
            },
          ]}
        >
          <View {...drag.header}>
            <SheetHeader
              heading={heading}
              title={title}
              isLao={isLao}
              busy={busy}
              closable={!byChoice}
              closeLabel={closeLabel}
              onClose={close}
              aboveRows={!contentPadding}
              course={isCourse ? (headerAppearance ?? 'plain') : undefined}
              testID={testID}
            >
              {header}
            </SheetHeader>
          </View>
          <View {...drag.body} style={[styles.body, isCourse && styles.fills]}>
            <ScrollView
              ref={scrollView}
              testID={`${testID}-content`}
              style={isCourse ? styles.fills : styles.scroll}
              contentContainerStyle={[
                styles.content,
                contentPadding && { paddingHorizontal: sidePadding },
                contentPadding && isCourse && { paddingTop: sidePadding },
              ]}
              keyboardShouldPersistTaps="handled"
              keyboardDismissMode={KEYBOARD_DISMISS_MODE}
              scrollEventThrottle={16}
              onScroll={followScroll}
            >
              <SheetScrollContext value={scrollTo}>{children}</SheetScrollContext>
            </ScrollView>
          </View>
          {footer ? (
            <View
              testID={`${testID}-footer`}
              style={[styles.footer, { paddingHorizontal: sidePadding }]}
            >
              {footer}
            </View>
          ) : null}
        </View>
      </KeyboardAvoidingView>
    </SheetMotion>
  );
}

/**
 * When the content is taller than the panel allows, only the body shrinks and scrolls, while
 * header and footer keep their size. `scroll` doesn't grow, so short content makes a short sheet;
 * `fills` lets a course body take up the rest of its fixed height.
 */
const styles = StyleSheet.create({
  root: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, ...NO_FOCUS_RING },
  panel: { width: '100%', maxHeight: sheet.maxHeight, flexShrink: 1, ...bottomDrawerShape },
  body: { flexShrink: 1 },
  fills: { flexGrow: 1, flexShrink: 1 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { paddingBottom: sheet.padding, gap: SPACING.md },
  footer: { paddingTop: SPACING.md, gap: SPACING.sm },
});
