/*
 * Asks for confirmation before signing out, in a modal that fades in and out. The caller decides
 * `open`, `busy` and `error`; `useFade` adds the state of being mounted, shown and partly visible.
 * On opening, the modal is mounted first, `onShow` then reports through `tellShown` that it is on
 * screen, and that starts the fade in. On closing, the fade out runs first and the modal is
 * removed when it finishes.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { Animated, Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useModalFeedback } from '../../design/feedback/useModalFeedback';
import { BACKGROUND_ANIMATION } from '../../design/playback/playbackMotion';
import { useTheme } from '../../design/theme/ThemeProvider';
import { OVERLAY_TOKENS, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import type { FocusTarget } from '../../platform/accessibility';
import { AppButton } from '../../ui/button/AppButton';
import { OverlayHeading } from '../../ui/overlays/OverlayHeading';
import { focusOverlay, useOverlayFocus } from '../../ui/overlays/overlayFocus';
import { useHeldContent } from '../../ui/overlays/useHeldContent';
import { useReducedMotion } from '../../ui/overlays/useReducedMotion';
import { InlineFeedback } from '../../ui/states/InlineFeedback';
import { WindowTapShield } from '../../ui/tapShield/TapShieldViews';

const { dialog } = OVERLAY_TOKENS;
const FADE_MS = 180;

const COPY = {
  zh: {
    title: '确定退出登录？',
    text: '退出后需要重新登录才能使用。',
    cancel: '取消',
    confirm: '退出登录',
  },
  lo: {
    title: 'ຢືນຢັນອອກຈາກລະບົບ?',
    text: 'ຫຼັງຈາກອອກ ຕ້ອງເຂົ້າລະບົບໃໝ່ເພື່ອໃຊ້ບັນຊີນີ້.',
    cancel: 'ຍົກເລີກ',
    confirm: 'ອອກຈາກລະບົບ',
  },
} as const;

interface LogoutConfirmationDialogProps {
  readonly open: boolean;
  readonly busy?: boolean | undefined;
  readonly error?: string | undefined;
  readonly onCancel: () => void;
  readonly onConfirm: () => void;
}

/** Asks before this phone is signed out. The caller owns all state. */
export function LogoutConfirmationDialog({
  open,
  busy = false,
  error,
  onCancel,
  onConfirm,
}: LogoutConfirmationDialogProps) {
  const { lang } = useI18n();
  const { ui, overlay } = useTheme().colors.semantic;
  const heading = useRef<FocusTarget>(null);
  const { mounted, mayShow, opacity, tellShown } = useFade(open);
  useOverlayFocus(mounted && mayShow);

  const copy = COPY[lang];
  const isLao = lang === 'lo';
  const dismiss = () => {
    // Cancel, the scrim and the system's request to close all come here, so none of them can
    // interrupt a running sign-out or cancel a second time during the fade out.
    if (open && !busy) onCancel();
  };
  const button = { isLao, fullWidth: false, style: styles.button } as const;
  const content = useHeldContent(
    open,
    mounted,
    <ScrollView style={styles.scroll} contentContainerStyle={styles.content}>
      <OverlayHeading ref={heading} title={copy.title}>
        <AppText m3Role="titleMedium" bold style={dialog.title}>
          {copy.title}
        </AppText>
      </OverlayHeading>
      <AppText m3Role="bodyLarge">{copy.text}</AppText>
      <InlineFeedback tone="error" message={error} />
      <View style={styles.buttons}>
        <AppButton
          {...button}
          variant="secondary"
          title={copy.cancel}
          disabled={busy}
          onPress={dismiss}
        />
        <AppButton
          {...button}
          variant="destructive"
          title={copy.confirm}
          loading={busy}
          onPress={onConfirm}
        />
      </View>
    </ScrollView>,
  );

  return (
    <Modal
      visible={mounted && mayShow}
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={dismiss}
      onShow={() => {
        tellShown();
        // Focus waits for `onShow`, when the heading is on screen to receive it.
        focusOverlay(heading);
      }}
    >
      <Animated.View style={[styles.root, { opacity, pointerEvents: open ? 'auto' : 'none' }]}>
        <Pressable
          role="button"
          aria-label={copy.cancel}
          aria-disabled={busy}
          disabled={busy}
          onPress={dismiss}
          style={[styles.scrim, { backgroundColor: overlay.scrim }]}
        />
        <View aria-modal style={[styles.surface, { backgroundColor: ui.surface }]}>
          {content}
        </View>
      </Animated.View>
      <WindowTapShield />
    </Modal>
  );
}

/** Keeps the dialog mounted until it has faded, and out of sight while it may not show. */
function useFade(open: boolean) {
  const [mounted, setMounted] = useState(open);
  const [shown, setShown] = useState(false);
  // Setting state while drawing makes React draw again at once, so opening needs no extra pass
  // through an effect. The `!mounted` test ends the repetition.
  if (open && !mounted) setMounted(true);
  // `mounted` outlasts `open`, so the first argument stays true until the fade out ends.
  const mayShow = useModalFeedback(open || mounted, true);
  const reduced = useReducedMotion();
  const [opacity] = useState(() => new Animated.Value(0));

  useLayoutEffect(() => {
    if (!mounted) return undefined;
    // When the dialog may not show, its opacity drops to 0 without a fade. If still open it stays
    // mounted, and can fade in after the next `onShow`; if closed it is removed here, as no
    // animation will run to do it.
    if (!mayShow) {
      opacity.setValue(0);
      setShown(false);
      if (!open) setMounted(false);
      return undefined;
    }
    // The fade waits until the motion setting is known and, on opening, until the modal is on
    // screen; starting earlier could spend the 180 ms unseen.
    if (reduced === null || (open && !shown)) return undefined;
    const toValue = open ? 1 : 0;
    const motion = Animated.timing(opacity, {
      ...BACKGROUND_ANIMATION,
      toValue,
      duration: reduced ? 0 : FADE_MS,
    });
    motion.start(({ finished }) => {
      // A stopped fade reports `finished` as false. So when the dialog is opened again halfway
      // through closing, it isn't unmounted: `shown` is still true, and the next fade rises from
      // the opacity reached.
      if (!finished || open) return;
      setShown(false);
      setMounted(false);
    });
    // A change of any dependency stops the old fade before another can start on the same value.
    return () => motion.stop();
  }, [open, mounted, shown, mayShow, reduced, opacity]);

  return { mounted, mayShow, opacity, tellShown: () => setShown(true) };
}

const styles = StyleSheet.create({
  root: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACING.lg,
  },
  scrim: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  surface: {
    width: '100%',
    maxWidth: 376,
    flexShrink: 1,
    borderRadius: dialog.radius,
    overflow: 'hidden',
  },
  scroll: { flexGrow: 0 },
  content: { padding: dialog.padding, gap: dialog.gap },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.md, marginTop: SPACING.sm },
  // Side by side, unless large letters need the whole width.
  button: { flexGrow: 1, minWidth: 120 },
});
