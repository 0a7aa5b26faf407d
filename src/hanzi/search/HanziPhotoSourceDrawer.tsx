import Camera from 'lucide-react-native/icons/camera';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Images from 'lucide-react-native/icons/images';
import X from 'lucide-react-native/icons/x';
import { use, useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { PickerSource } from '../../platform/pictureTypes';
import { AppButton, AppPressable, AppScrollView } from '../../ui';
import { IconAction } from '../../ui/appBar/IconAction';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { SheetPresenceContext } from '../../ui/overlays/sheetMotion';
import { HanziText } from '../views/HanziText';
import { searchCopy } from './searchCopy';

interface HanziPhotoSourceDrawerProps {
  readonly onChoose: (kind: PickerSource) => void;
  readonly onClose: () => void;
}

/** Only its first choice or close counts. */
export function HanziPhotoSourceDrawer({ onChoose, onClose }: HanziPhotoSourceDrawerProps) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const maxHeight = useWindowDimensions().height - useSafeAreaInsets().top;
  const answered = useRef(false);
  const open = use(SheetPresenceContext)?.visible;
  // Opened again while it still slides out, it is the same drawer with a new question.
  useEffect(() => {
    if (open) answered.current = false;
  }, [open]);
  const once = (answer: () => void) => () => {
    if (answered.current) return;
    answered.current = true;
    answer();
  };
  const close = once(onClose);
  const options = [
    { kind: 'camera', Icon: Camera, tint: palette.cameraSurface, ink: palette.cameraIcon },
    { kind: 'library', Icon: Images, tint: palette.badgeSurface, ink: palette.primary },
  ] as const;

  return (
    <HandMadeSheet
      close={close}
      scrim={palette.photoScrim}
      backdropLabel={pick(searchCopy.cancel)}
      backdropTestID="hanzi-photo-source-scrim"
      testID="hanzi-photo-source-drawer"
      style={[styles.sheet, { backgroundColor: palette.surface, maxHeight }]}
    >
      <View style={styles.header}>
        <View style={styles.titles}>
          <HanziText role="heading" size={18} weight="700" color={palette.heading}>
            {pick(searchCopy.sourceTitle)}
          </HanziText>
          <View style={[styles.badge, { backgroundColor: palette.badgeSurface }]}>
            <HanziText size={11} weight="500" color={palette.photoBadgeText}>
              {pick(searchCopy.sourceBadge)}
            </HanziText>
          </View>
        </View>
        <IconAction
          label={pick(searchCopy.close)}
          testID="hanzi-photo-source-close"
          onPress={close}
        >
          <X size={22} color={palette.secondary} />
        </IconAction>
      </View>
      <AppScrollView contentContainerStyle={styles.content}>
        <HanziText size={13} color={palette.secondary}>
          {pick(searchCopy.sourceDescription)}
        </HanziText>
        {options.map(({ kind, Icon, tint, ink }) => (
          <AppPressable
            key={kind}
            role="button"
            aria-label={`${pick(searchCopy[kind])}，${pick(searchCopy[`${kind}Hint`])}`}
            testID={`hanzi-photo-source-${kind}`}
            style={[styles.option, { borderColor: palette.outline }]}
            onPress={once(() => onChoose(kind))}
          >
            <View style={[styles.icon, { backgroundColor: tint }]}>
              <Icon size={22} color={ink} />
            </View>
            <View style={styles.words}>
              <HanziText size={15} weight="600" color={palette.heading}>
                {pick(searchCopy[kind])}
              </HanziText>
              <HanziText size={12} color={palette.muted}>
                {pick(searchCopy[`${kind}Hint`])}
              </HanziText>
            </View>
            <ChevronRight size={18} color={palette.muted} />
          </AppPressable>
        ))}
        <AppButton
          title={pick(searchCopy.cancel)}
          variant="secondary"
          testID="hanzi-photo-source-cancel"
          onPress={close}
        />
      </AppScrollView>
    </HandMadeSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { paddingTop: 12, paddingBottom: 20 },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: 20, paddingRight: 8 },
  titles: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  badge: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8 },
  content: { gap: 12, paddingHorizontal: 20 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderWidth: 1,
    borderRadius: 18,
  },
  icon: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
});
