import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, type Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textsFor } from '../../../core/i18n/useText';
import { useFontScale } from '../../../design/typography/useFontScale';
import { dismissKeyboard } from '../../../platform/keyboard';
import { AppScrollView } from '../../../ui/layout/AppScrollView';
import { FeedbackModal } from '../../../ui/overlays/FeedbackModal';
import { focusOverlay, passesFocusTo, useOverlayFocus } from '../../../ui/overlays/overlayFocus';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import type { GameLanguage } from '../../api/questionRecords';
import { AText } from '../../kit/AText';
import { TextLink } from '../../kit/buttons';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard } from '../../kit/surfaces';

interface Props {
  readonly visible: boolean;
  readonly anchor: RefObject<View | null>;
  readonly locale: GameLanguage;
  readonly onClose: () => void;
  readonly children: ReactNode;
}

function usePanelPlace(visible: boolean, anchor: Props['anchor']) {
  const insets = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const fontScale = useFontScale();
  const [top, setTop] = useState(92 + insets.top);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these may move the anchor.
  useEffect(() => {
    if (!visible) return;
    let wanted = true;
    dismissKeyboard();
    anchor.current?.measureInWindow((_x, y, _width, tall) => {
      if (wanted && tall > 0) setTop(Math.max(insets.top + 8, y + tall + 8));
    });
    return () => {
      wanted = false;
    };
  }, [visible, anchor, width, height, fontScale, insets.top]);
  const floor = height - insets.bottom;
  return {
    top: Math.min(top, floor - 160),
    left: 12 + insets.left,
    right: 12 + insets.right,
    maxHeight: Math.max(120, Math.min(420 * Math.max(1, fontScale), floor - top - 12)),
  };
}

export function GameStepPopover({ visible, anchor, locale, onClose, children }: Props) {
  const { text } = textsFor(locale);
  const { subtleShadow } = useCoursePalette();
  const place = usePanelPlace(visible, anchor);
  const heading = useRef<Text>(null);
  useOverlayFocus(visible, anchor);
  return (
    <FeedbackModal
      visible={visible}
      transparent
      animationType="fade"
      onRequestClose={onClose}
      onShow={() => focusOverlay(heading)}
    >
      <Pressable
        {...passesFocusTo(heading)}
        accessibilityRole="button"
        accessibilityLabel={text('关闭环节菜单', 'ປິດ')}
        style={[StyleSheet.absoluteFill, { backgroundColor: subtleShadow }]}
        onPress={onClose}
      />
      <View accessibilityViewIsModal onAccessibilityEscape={onClose} style={[styles.panel, place]}>
        <ACard style={layout.shrink}>
          <AppScrollView contentContainerStyle={styles.rows}>
            <View style={layout.between}>
              <AText ref={heading} accessibilityRole="header" style={layout.fill}>
                {text('课时环节与题型快速跳转', 'ຂັ້ນຕອນຂອງບົດ')}
              </AText>
              <TextLink title={text('关闭', 'ປິດ')} onPress={onClose} />
            </View>
            {children}
          </AppScrollView>
        </ACard>
      </View>
    </FeedbackModal>
  );
}

interface RowProps {
  readonly title: string;
  readonly detail?: string;
  readonly badge?: string | undefined;
  readonly selected: boolean;
  readonly softSelected?: boolean;
  readonly disabled: boolean;
  readonly onPress: () => void;
  readonly testID?: string;
}

export function GameStepRow({
  title,
  detail,
  badge,
  selected,
  softSelected,
  disabled,
  ...rest
}: RowProps) {
  const palette = useCoursePalette();
  const [fill, ink] = softSelected
    ? [palette.selected, palette.primary]
    : [palette.primary, palette.onPrimary];
  return (
    <AppPressable
      {...rest}
      accessibilityRole="button"
      aria-selected={selected}
      disabled={disabled}
      style={[
        layout.row,
        styles.row,
        { backgroundColor: selected ? fill : palette.canvas, opacity: disabled ? 0.5 : 1 },
      ]}
    >
      {badge !== undefined && (
        <View
          style={[
            styles.badge,
            { backgroundColor: selected ? palette.primaryEdge : palette.surface },
          ]}
        >
          <AText size={10} color={selected ? palette.onPrimary : palette.primary}>
            {badge}
          </AText>
        </View>
      )}
      <View style={[layout.spread, layout.fill]}>
        <AText
          weight={selected ? '800' : '600'}
          color={selected ? ink : palette.ink}
          style={layout.shrink}
        >
          {title}
        </AText>
        {detail !== undefined && (
          <AText size={10} weight="600" color={selected ? ink : palette.muted}>
            {detail}
          </AText>
        )}
      </View>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  panel: { position: 'absolute' },
  rows: { padding: 12, gap: 6 },
  row: { minHeight: 44, borderRadius: 12, paddingHorizontal: 10, paddingVertical: 8 },
  badge: { borderRadius: 6, paddingHorizontal: 6, paddingVertical: 2 },
});
