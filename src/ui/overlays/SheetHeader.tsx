/*
 * Lays out a sheet's top row: the heading takes the free width, and one of three things stands at
 * its end. A closable sheet gets the ordinary button or, with a `course`, the round `CourseClose`;
 * any other gets a slot that holds a spinner while busy. Both buttons share the same handler,
 * disabled state and testID, so callers needn't know which one is drawn.
 */
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LIST_TOKENS, OVERLAY_TOKENS, SPACING } from '../../design/tokens';
import { AppText } from '../../design/typography/AppText';
import { useKitText } from '../../design/typography/useKitText';
import { DRAG_SURFACE } from '../../platform/browserStyles';
import { AppButton } from '../button/AppButton';
import { DelayedActivityIndicator } from '../states/DelayedActivityIndicator';
import { MaterialSymbol } from '../symbols/MaterialSymbol';
import { OverlayHeading } from './OverlayHeading';
import type { OverlayFocusRef } from './overlayFocus';

/**
 * `touchTarget` and `iconSize` also set the right padding: the glyph sits centred in a larger
 * target, so half the difference is taken off. With a target of 48 and a glyph of 24, for example,
 * an inset of 16 becomes 4.
 */
const { sheet, iconSize, touchTarget } = OVERLAY_TOKENS;

interface SheetHeaderProps {
  /**
   * Handed on to `OverlayHeading`, so focus lands on the title and not on the row.
   */
  heading: OverlayFocusRef;
  /**
   * Stays the heading's accessible name even when `children` are drawn in its place.
   */
  title: string;
  /** In place of the title text. */
  children?: ReactNode;
  isLao: boolean | undefined;
  /**
   * Disables the close button or, where there is none, brings up the spinner.
   */
  busy: boolean;
  /**
   * When false, the end slot keeps its width whether or not the spinner is shown, so the title
   * doesn't shift as work starts and ends.
   */
  closable: boolean;
  closeLabel?: string | undefined;
  onClose: () => void;
  /**
   * Either value sets its own side padding, which comes later in the style list and so wins over
   * the one for `aboveRows`. "plain" adds a surface with a bottom line, "brand" a filled
   * background with the content aligned to the top.
   */
  course: 'plain' | 'brand' | undefined;
  /** The body holds rows that bring their own padding. */
  aboveRows: boolean;
  testID: string;
}

export function SheetHeader({
  heading,
  title,
  children,
  isLao,
  busy,
  closable,
  closeLabel: ownCloseLabel,
  onClose,
  course,
  aboveRows,
  testID,
}: SheetHeaderProps) {
  const { text } = useKitText(isLao);
  const closeLabel = ownCloseLabel ?? text('关闭', 'ປິດ');
  const { colors } = useTheme();
  const { courseUi, defaultButton } = colors.semantic;
  // The label is left out because the two buttons take it under different names, `title` and
  // `label`.
  const closing = { disabled: busy, onPress: onClose, testID: `${testID}-close` };
  return (
    <View
      testID={`${testID}-header`}
      style={[
        styles.header,
        aboveRows && besideText(LIST_TOKENS.horizontal),
        course && styles.course,
        course === 'plain' && {
          backgroundColor: courseUi.surface,
          borderBottomWidth: 1,
          borderBottomColor: courseUi.outline,
        },
        course === 'brand' && [styles.brand, { backgroundColor: courseUi.primary }],
      ]}
    >
      <OverlayHeading ref={heading} title={title} style={styles.heading}>
        {children ?? <AppText m3Role="titleMedium">{title}</AppText>}
      </OverlayHeading>
      {closable && !course ? (
        <AppButton
          {...closing}
          title={closeLabel}
          shape="circle"
          variant="text"
          leadingIcon={<MaterialSymbol name="close" size={iconSize} color={colors.onSurface} />}
        />
      ) : null}
      {closable && course ? (
        <CourseClose {...closing} label={closeLabel} brand={course === 'brand'} />
      ) : null}
      {closable ? null : (
        <View style={styles.status}>
          {busy ? (
            <DelayedActivityIndicator
              testID={`${testID}-loading`}
              accessibilityLabel={text('正在处理', 'ກຳລັງດຳເນີນການ')}
              color={defaultButton.background}
            />
          ) : null}
        </View>
      )}
    </View>
  );
}

interface CourseCloseProps {
  label: string;
  brand: boolean;
  disabled: boolean;
  onPress: () => void;
  testID: string;
}

/**
 * `press` carries the disabled state, handler and testID straight to the `Pressable`.
 */
function CourseClose({ label, brand, ...press }: CourseCloseProps) {
  const { courseUi } = useTheme().colors.semantic;
  // The `hitSlop` of 8 on each side widens the touch area to 48 for the brand button and 52 for
  // the plain one. The fixed corner radius of 18 is at least half of either size, so both are
  // circles.
  const size = brand ? 32 : 36;
  return (
    <Pressable
      {...press}
      role="button"
      aria-label={label}
      hitSlop={8}
      style={({ pressed }) => [
        styles.courseClose,
        {
          width: size,
          height: size,
          backgroundColor: brand ? courseUi.brandOverlay : courseUi.canvas,
          opacity: pressed ? 0.7 : 1,
        },
      ]}
    >
      <X size={brand ? 16 : 20} color={brand ? courseUi.onPrimary : courseUi.ink} />
    </Pressable>
  );
}

/** Brings the title, and the glyph of the close button, in line with a text of this inset. */
const besideText = (inset: number): ViewStyle => ({
  paddingLeft: inset,
  paddingRight: inset - (touchTarget - iconSize) / 2,
});

/**
 * `header` holds the defaults for a sheet with padded text; the row and course paddings are laid
 * over it in the component. `besideText` is called while the module loads, so it has to be
 * declared above this.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: sheet.headerHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.sm,
    ...besideText(sheet.padding),
    paddingVertical: SPACING.xs,
    // A mouse or finger here pulls the sheet; it neither selects the title nor moves the page.
    ...DRAG_SURFACE,
  },
  course: { paddingLeft: SPACING.lg, paddingRight: SPACING.lg },
  brand: { alignItems: 'flex-start', paddingVertical: SPACING.lg },
  heading: { flex: 1 },
  status: { width: touchTarget, alignItems: 'center' },
  courseClose: { borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
});
