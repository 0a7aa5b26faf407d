/*
 * Draws the top bar of a profile page in one of two looks, chosen by the title alone. With a title
 * it is a solid surface with dark content and a bottom line. Without one it is transparent, and
 * the back and menu icons sit on filled circles so that they stand out from what lies behind.
 */
import Menu from 'lucide-react-native/icons/menu';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { BarName } from '../../profile/visuals/BarName';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppPressable } from '../../ui/pressable/AppPressable';

/**
 * Used for both the back button and the menu circle, so the two keep the same size.
 */
const CIRCLE = 38;

interface PartnerToolbarProps {
  /** With a title the bar is solid; without one it lies on the cover. */
  readonly title: string | null;
  /**
   * Matters only while the bar is transparent, where it picks the fill of the circles.
   */
  readonly hasCover: boolean;
  readonly back: () => void;
  /**
   * Without it no menu button is drawn at all, as on the skeleton.
   */
  readonly onMenu?: (() => void) | undefined;
  readonly onLayout?: ViewProps['onLayout'];
}

export function PartnerToolbar({ title, hasCover, back, onMenu, onLayout }: PartnerToolbarProps) {
  const t = useSocialText();
  const { partnerProfile: palette, myProfileHome } = useTheme().colors.semantic;
  const { top } = useSafeAreaInsets();
  // The test is against null, not for an empty text: a profile with the name '' still gets a solid
  // bar, just without a name in it.
  const isSolid = title !== null;
  const backgroundColor = isSolid ? palette.surface : 'transparent';
  const color = isSolid ? palette.ink : palette.surface;
  const onCover = hasCover ? palette.toolbarScrim : myProfileHome.coverControlFill;
  // A solid bar leaves this undefined, which removes the fill behind both icons.
  const circle = isSolid ? undefined : onCover;
  // The safe area inset is padding on this wrapper, so the bar's colour reaches up behind the
  // status bar and onLayout measures the inset as well.
  return (
    <View onLayout={onLayout} style={{ paddingTop: top, backgroundColor }}>
      <AppTopAppBar
        testID="partner-toolbar"
        title={title ?? ''}
        titleContent={title && <BarName name={title} color={color} />}
        titleColor={color}
        onBack={back}
        backAccessibilityLabel={t('返回', 'ກັບຄືນ')}
        backButtonBackgroundColor={circle}
        backButtonBackgroundSize={CIRCLE}
        bottomBorderColor={isSolid ? palette.line : undefined}
        style={{ backgroundColor }}
        action={
          onMenu && (
            <AppPressable
              role="button"
              aria-label={t('资料更多操作', 'ຕົວເລືອກໂປຣໄຟລ໌')}
              stateColor={color}
              onPress={onMenu}
              style={styles.target}
            >
              <View style={[styles.circle, { backgroundColor: circle }]}>
                <Menu size={22} strokeWidth={1.8} color={color} />
              </View>
            </AppPressable>
          )
        }
      />
    </View>
  );
}

/**
 * The const assertion keeps the literal types; widened to string, these values would not fit the
 * style types when spread below.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The 48-point target surrounds the 38-point circle, so the area to press is larger than what is
 * drawn.
 */
const styles = StyleSheet.create({
  target: { ...centred, width: 48, height: 48, borderRadius: 24 },
  circle: { ...centred, width: CIRCLE, height: CIRCLE, borderRadius: CIRCLE / 2 },
});
