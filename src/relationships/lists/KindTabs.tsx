import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { RelationshipKind } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { KIND_ORDER, KINDS, relationshipTitle } from './listKinds';

/** A quarter of a narrow phone holds no larger word. */
const LARGEST_SCALE = 1.3;

interface KindTabsProps {
  readonly kind: RelationshipKind;
  readonly badge: string | null;
  readonly onChange: (kind: RelationshipKind) => void;
}

export function KindTabs({ kind: selected, badge, onChange }: KindTabsProps) {
  const t = useSocialText();
  const palette = useTheme().colors.semantic.mainTabs;
  const accent = palette[KINDS[selected].accent];
  return (
    <View
      role="radiogroup"
      aria-label={t('关系列表', 'ລາຍການຄວາມສຳພັນ')}
      style={[styles.bar, { backgroundColor: palette.surface, borderColor: palette.border }]}
    >
      {KIND_ORDER.map((kind) => {
        const isSelected = kind === selected;
        return (
          <AppPressable
            key={kind}
            role="radio"
            aria-label={relationshipTitle(kind, t)}
            aria-checked={isSelected}
            testID={`relationship-tab-${kind}`}
            onPress={() => onChange(kind)}
            style={styles.tab}
          >
            <Text
              center
              bold={isSelected}
              maxFontSizeMultiplier={LARGEST_SCALE}
              style={[styles.title, { color: isSelected ? palette.ink : palette.secondary }]}
            >
              {relationshipTitle(kind, t)}
            </Text>
            {isSelected && badge && (
              <View style={[styles.badge, { backgroundColor: accent }]}>
                <Text
                  bold
                  allowFontScaling={false}
                  style={[styles.count, { color: palette.onAccent }]}
                >
                  {badge}
                </Text>
              </View>
            )}
            {isSelected && <View style={[styles.underline, { backgroundColor: accent }]} />}
          </AppPressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth },
  tab: {
    flex: 1,
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: 2,
    paddingTop: 18,
    paddingBottom: 10,
  },
  title: { fontSize: 14, lineHeight: 20 },
  badge: { position: 'absolute', top: 2, right: 4, paddingHorizontal: 6, borderRadius: 9 },
  count: { fontSize: 11, lineHeight: 16 },
  underline: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: 24,
    height: 3,
    borderRadius: 1.5,
  },
});
