import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import type { PartnerSettings, PartnerSort } from '../../social/api/discoveryRecords';
import { Text } from '../../social/kit/Text';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { Note, Section, useFilterColors } from './filterParts';

const SORTS = [
  ['default', '默认推荐', 'ແນະນຳປົກກະຕິ'],
  ['online', '在线优先', 'ຜູ້ອອນລາຍກ່ອນ'],
  ['popular', '最受欢迎优先', 'ຜູ້ນິຍົມກ່ອນ'],
  ['new', '新用户优先', 'ຜູ້ໃໝ່ກ່ອນ'],
] as const;

const PRIVACY = [
  {
    key: 'hide_age',
    title: ['隐藏我的年龄', 'ເຊື່ອງອາຍຸ'],
    description: ['他人看不到年龄', 'ຜູ້ອື່ນຈະບໍ່ເຫັນອາຍຸ'],
  },
  {
    key: 'hide_location',
    title: ['隐藏位置和距离', 'ເຊື່ອງຕຳແໜ່ງ ແລະ ໄລຍະ'],
    description: ['他人看不到位置、地区和距离', 'ຜູ້ອື່ນຈະບໍ່ເຫັນຕຳແໜ່ງ ເຂດ ແລະ ໄລຍະຫ່າງ'],
  },
] as const;

interface PartnerFilterAdvancedProps {
  readonly settings: PartnerSettings;
  readonly disabled: boolean;
  readonly onSort: (sort: PartnerSort) => void;
  readonly onPrivacy: (key: (typeof PRIVACY)[number]['key']) => void;
}

export function PartnerFilterAdvanced({
  settings,
  disabled,
  onSort,
  onPrivacy,
}: PartnerFilterAdvancedProps) {
  const { text, pick } = useText();
  const colors = useFilterColors();
  return (
    <>
      <Section first title={text('语伴推荐偏好', 'ການແນະນຳຄູ່ພາສາ')}>
        <View role="radiogroup" style={styles.sorts}>
          {SORTS.map(([sort, zh, lo]) => {
            const checked = sort === (settings.sort ?? 'default');
            return (
              <AppPressable
                key={sort}
                testID={`partner-filter-sort-${sort}`}
                role="radio"
                aria-checked={checked}
                feedback="none"
                disabled={disabled}
                onPress={() => onSort(sort)}
                style={({ pressed }) => [
                  styles.row,
                  styles.sort,
                  { borderColor: checked ? colors.accent : colors.line },
                  checked && { backgroundColor: colors.selected },
                  pressed && styles.pressed,
                ]}
              >
                <Text
                  style={[styles.flexible, { color: checked ? colors.selectedInk : colors.ink }]}
                >
                  {text(zh, lo)}
                </Text>
                {checked && <Check size={18} strokeWidth={2.25} color={colors.accent} />}
              </AppPressable>
            );
          })}
        </View>
      </Section>

      <Section title={text('我的隐私防护', 'ຄວາມເປັນສ່ວນຕົວ')}>
        {PRIVACY.map(({ key, title, description }) => {
          const on = settings[key] === true;
          return (
            <AppPressable
              key={key}
              testID={`partner-filter-${key}`}
              role="switch"
              aria-label={pick(title)}
              accessibilityHint={pick(description)}
              aria-checked={on}
              feedback="none"
              disabled={disabled}
              onPress={() => onPrivacy(key)}
              style={styles.row}
            >
              <View style={styles.flexible}>
                <Text style={{ color: colors.ink }}>{pick(title)}</Text>
                <Note>{pick(description)}</Note>
              </View>
              <View style={[styles.track, { backgroundColor: on ? colors.accent : colors.line }]}>
                <View
                  style={[styles.thumb, on && styles.thumbOn, { backgroundColor: colors.sheet }]}
                />
              </View>
            </AppPressable>
          );
        })}
        <Note>
          {text(
            '控制他人在语伴卡片和个人主页看到的信息，点击查看结果后生效。',
            'ຄວບຄຸມຂໍ້ມູນທີ່ຜູ້ອື່ນເຫັນໃນບັດຄູ່ຮຽນແລະໂປຣໄຟລ໌ ມີຜົນຫຼັງກົດເບິ່ງຜົນ.',
          )}
        </Note>
      </Section>
    </>
  );
}

const styles = StyleSheet.create({
  sorts: { gap: 8 },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
  sort: { borderWidth: 1, borderRadius: 14, paddingHorizontal: 14, paddingVertical: 8 },
  pressed: { opacity: 0.7 },
  flexible: { flex: 1 },
  track: { width: 46, height: 28, borderRadius: 14, padding: 3 },
  thumb: { width: 22, height: 22, borderRadius: 11 },
  thumbOn: { marginLeft: 18 },
});
