/*
 * Shows the filters in force as a wrapping row of chips, each of which takes its own filter away
 * when pressed. The hook words the tags from the filter record, and the component is handed both
 * the record and the tags. Nothing is stored here: a press computes a new record and hands it to
 * `onChange`, and the row changes once new props come in.
 */
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import {
  type DiscoveryFilters,
  type DiscoveryFilterTag,
  filterTags,
  withoutTag,
} from './listFilters';

export const useDiscoveryFilterTags = (filters: DiscoveryFilters) =>
  filterTags(filters, useSocialText());

interface DiscoveryFilterTagsProps {
  readonly filters: DiscoveryFilters;
  /**
   * Has to be made from the same `filters`, since a press removes the tag's members from that
   * record and leaves this list alone. Pressing the age tag drops `age_min` and `age_max`
   * together.
   */
  readonly tags: readonly DiscoveryFilterTag[];
  readonly onChange: (filters: DiscoveryFilters) => void;
}

export function DiscoveryFilterTags({ filters, tags, onChange }: DiscoveryFilterTagsProps) {
  const t = useSocialText();
  const { primary, surfaceContainer } = useTheme().colors;
  // Without this an empty row would still take up 16 points through its vertical padding.
  if (tags.length === 0) return null;
  return (
    <View testID="discovery-filter-tags" style={styles.row}>
      {tags.map((tag) => (
        <AppPressable
          key={tag.key}
          role="button"
          aria-label={t(`移除筛选：${tag.label}`, `ລຶບຕົວກອງ: ${tag.label}`)}
          onPress={() => onChange(withoutTag(filters, tag))}
          style={[styles.chip, { backgroundColor: surfaceContainer, borderColor: primary }]}
        >
          <Text bold colorVariant="accent" numberOfLines={2} style={styles.label}>
            {tag.label}
          </Text>
          <X size={16} color={primary} />
        </AppPressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  chip: {
    maxWidth: '100%',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 12,
    paddingVertical: 4,
  },
  label: { flexShrink: 1 },
});
