import Camera from 'lucide-react-native/icons/camera';
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import PenLine from 'lucide-react-native/icons/pen-line';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { hanziHandwriting, hanziRecognition } from '../../platform/hanziRecognition';
import { AppPressable } from '../../ui';
import { HanziText } from '../views/HanziText';
import { searchCopy } from './searchCopy';

/** The ways to a character whose reading one does not know. */
export const LookupTools = memo(function LookupTools({ onPhoto }: { onPhoto: () => void }) {
  const palette = useTheme().colors.semantic.hanziDictionary;
  const { pick } = useText();
  const navigation = useSocialNavigation();
  const stacked = useFontScale() > 1.2;
  const tools = [
    {
      name: 'photo',
      Icon: Camera,
      tint: palette.cameraSurface,
      ink: palette.cameraIcon,
      works: hanziRecognition !== null,
      open: onPhoto,
    },
    {
      name: 'handwriting',
      Icon: PenLine,
      tint: palette.handwritingSurface,
      ink: palette.handwritingIcon,
      works: hanziHandwriting !== null,
      open: () => navigation.navigate('HanziHandwriting'),
    },
    {
      name: 'radicals',
      Icon: LayoutGrid,
      tint: palette.badgeSurface,
      ink: palette.primary,
      works: true,
      open: () => navigation.navigate('HanziRadical'),
    },
  ] as const;

  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <HanziText role="heading" size={15} weight="700" color={palette.heading}>
          {pick(searchCopy.tools)}
        </HanziText>
        <HanziText size={12} color={palette.muted}>
          {pick(searchCopy.toolsHint)}
        </HanziText>
      </View>
      <View style={[styles.tools, !stacked && styles.row]}>
        {tools.map(({ name, Icon, tint, ink, works, open }) => (
          <AppPressable
            key={name}
            role="button"
            disabled={!works}
            testID={`hanzi-${name}`}
            onPress={open}
            style={[
              styles.tool,
              stacked ? styles.wide : styles.share,
              { backgroundColor: palette.surface, borderColor: palette.divider },
              !works && styles.dead,
            ]}
          >
            <View style={[styles.icon, { backgroundColor: tint }]}>
              <Icon size={22} color={ink} />
            </View>
            <View style={stacked && styles.share}>
              <HanziText center={!stacked} size={13} weight="600" color={palette.heading}>
                {pick(searchCopy[name])}
              </HanziText>
              <HanziText center={!stacked} size={11} color={palette.muted}>
                {pick(searchCopy[`${name}Hint`])}
              </HanziText>
            </View>
          </AppPressable>
        ))}
      </View>
      {tools.some(({ works }) => !works) && (
        <HanziText size={12} color={palette.secondary}>
          {pick(searchCopy.toolsMissing)}
        </HanziText>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  section: { gap: 10, marginTop: 6 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
  },
  tools: { gap: 8 },
  row: { flexDirection: 'row' },
  tool: {
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 4,
    paddingVertical: 14,
    borderWidth: 1,
    borderRadius: 18,
  },
  share: { flex: 1 },
  wide: { flexDirection: 'row', gap: 14, paddingHorizontal: 14 },
  dead: { opacity: 0.45 },
  icon: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
});
