import Info from 'lucide-react-native/icons/info';
import { StyleSheet, View } from 'react-native';
import { type TextChooser, useText } from '../../core/i18n/useText';
import type { Gender } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { AGES } from './ages';
import { FilterAgeSlider } from './FilterAgeSlider';
import { Note, Section, useFilterColors } from './filterParts';
import { PartnerDistanceSlider } from './PartnerDistanceSlider';
import { DISTANCES } from './trackGestures';
import type { PartnerFilter } from './usePartnerFilter';

const GENDERS = [
  [undefined, '不限', 'ບໍ່ຈຳກັດ'],
  ['male', '男性', 'ຊາຍ'],
  ['female', '女性', 'ຍິງ'],
  ['other', '其他', 'ອື່ນ'],
] as const;

function placeSummary({ draft: { filters }, place, placeFailed }: PartnerFilter, t: TextChooser) {
  if (place) return place.name;
  if (filters.place_id) {
    return placeFailed ? t('地点读取失败', 'ອ່ານຈຸດນັດບໍ່ໄດ້') : t('正在读取地点…', 'ກຳລັງອ່ານຈຸດນັດ…');
  }
  return filters.region ? t('已选地区', 'ເລືອກເຂດແລ້ວ') : t('不限地点', 'ບໍ່ຈຳກັດຈຸດ');
}

interface PartnerFilterBasicProps {
  readonly filter: PartnerFilter;
  readonly onPlaces: () => void;
}

export function PartnerFilterBasic({ filter, onPlaces }: PartnerFilterBasicProps) {
  const { text } = useText();
  const colors = useFilterColors();
  const { ages, locked } = filter;
  const { gender, region, place_id, max_distance_km: kilometres } = filter.draft.filters;
  const min = Number(ages.lower || AGES.minimum);
  const max = Number(ages.upper || AGES.maximum);
  const hasPlace = Boolean(place_id || region);
  const summary = placeSummary(filter, text);

  return (
    <>
      <Section
        first
        title={text('年龄区间', 'ຊ່ວງອາຍຸ')}
        value={
          ages.lower || ages.upper
            ? `${min}–${max} ${text('岁', 'ປີ')}`
            : text('不限年龄', 'ບໍ່ຈຳກັດອາຍຸ')
        }
      >
        <FilterAgeSlider
          tone="partnerHtml"
          min={min}
          max={max}
          disabled={locked}
          onChange={filter.setAges}
        />
        <Ends left={text('18岁', '18 ປີ')} right={text('100岁', '100 ປີ')} />
      </Section>

      <Section title={text('性别偏好', 'ເພດ')}>
        <GenderChoice
          value={gender}
          disabled={locked}
          onChange={(chosen) => filter.patch({ gender: chosen })}
        />
      </Section>

      <Section title={text('查找地点', 'ສະຖານທີ່')}>
        <Note>
          {text(
            '按所选地点范围查找语伴，距离仍从我的实际位置计算',
            'ຄົ້ນຫາຄູ່ພາສາໃນເຂດທີ່ເລືອກ ໄລຍະຫ່າງຄິດຈາກຕຳແໜ່ງຈິງ',
          )}
        </Note>
        <AppPressable
          testID="partner-place-open"
          role="button"
          aria-label={text('选择地点', 'ເລືອກສະຖານທີ່')}
          accessibilityHint={summary}
          disabled={locked}
          onPress={() => onPlaces()}
          style={[styles.place, { borderColor: colors.line }]}
        >
          <Text
            medium={hasPlace}
            style={[styles.shrinking, { color: hasPlace ? colors.selectedInk : colors.ink }]}
          >
            {summary}
          </Text>
          <Note>{text('选择地点 ›', 'ເລືອກຈຸດ ›')}</Note>
        </AppPressable>
      </Section>

      <Section
        title={text('距离我的位置', 'ໄລຍະຫ່າງ')}
        value={kilometres === undefined ? text('不限距离', 'ບໍ່ຈຳກັດໄລຍະ') : `${kilometres} km`}
      >
        <PartnerDistanceSlider
          tone="partnerHtml"
          value={kilometres ?? DISTANCES.maximum}
          disabled={locked}
          onChange={(value) =>
            filter.patch({ max_distance_km: value === DISTANCES.maximum ? undefined : value })
          }
        />
        <Ends left="1 km" right="100 km+" />
        <Note>{text('拖到最右侧则不限制距离', 'ລາກໄປຂວາສຸດເພື່ອບໍ່ຈຳກັດໄລຍະ')}</Note>
      </Section>

      <View style={[styles.footnote, { backgroundColor: colors.fill }]}>
        <Info size={16} strokeWidth={1.8} color={colors.secondary} />
        <Note>{text('仅推荐与你学习方向匹配的母语者', 'ແນະນຳຜູ້ໃຊ້ພາສາແມ່ທີ່ກົງກັບພາສາທີ່ທ່ານຮຽນ')}</Note>
      </View>
    </>
  );
}

function Ends({ left, right }: { readonly left: string; readonly right: string }) {
  return (
    <View aria-hidden style={styles.ends}>
      <Note>{left}</Note>
      <Note>{right}</Note>
    </View>
  );
}

interface GenderChoiceProps {
  readonly value: Gender | undefined;
  readonly disabled: boolean;
  readonly onChange: (gender: Gender | undefined) => void;
}

function GenderChoice({ value, disabled, onChange }: GenderChoiceProps) {
  const { text } = useText();
  const colors = useFilterColors();
  const raised = {
    backgroundColor: colors.sheet,
    boxShadow: mainTabShadow('sm', colors.thumbShadow),
  };
  return (
    <View role="radiogroup" style={[styles.segments, { backgroundColor: colors.fill }]}>
      {GENDERS.map(([gender, zh, lo]) => {
        const checked = gender === value;
        return (
          <AppPressable
            key={zh}
            role="radio"
            aria-checked={checked}
            feedback="none"
            disabled={disabled}
            onPress={() => onChange(gender)}
            style={({ pressed }) => [styles.segment, checked && raised, pressed && styles.pressed]}
          >
            <Text
              medium={checked}
              center
              style={{ color: checked ? colors.selectedInk : colors.ink }}
            >
              {text(zh, lo)}
            </Text>
          </AppPressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  ends: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: -4,
    pointerEvents: 'none',
  },
  segments: { flexDirection: 'row', flexWrap: 'wrap', gap: 2, borderRadius: 14, padding: 3 },
  segment: {
    flexGrow: 1,
    minHeight: 42,
    justifyContent: 'center',
    borderRadius: 11,
    paddingHorizontal: 4,
  },
  pressed: { opacity: 0.7 },
  place: {
    minHeight: 48,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 14,
    paddingVertical: 8,
  },
  shrinking: { flexShrink: 1 },
  footnote: { flexDirection: 'row', alignItems: 'center', gap: 8, borderRadius: 12, padding: 12 },
});
