import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppButton, AppListItem, AppRangeSlider, AppStack, AppText } from '../../ui';
import { FormSheet } from '../../ui/feedback';
import type { FormSheetProps } from '../../ui/overlays/FormSheet';
import { useDraft } from '../common/useDraft';
import { useText } from '../common/useText';
import { type AgeRange, AgeRangeField, type PreciseEnd } from '../pickers/AgeRangeField';
import { sequence } from '../pickers/dates';
import { FormList } from '../pickers/FormList';

const { spacing } = LAYOUT_TOKENS;

/** In kilometres. */
const FARTHEST = 100;

export interface RangeFilter {
  ages: AgeRange;
  distance: number;
}

interface RangeSheetProps extends Pick<FormSheetProps, 'visible' | 'onClose' | 'returnFocusRef'> {
  applied: RangeFilter;
  onApply: (filter: RangeFilter) => void;
}

/** Ages and distance, on sliders or exactly from a list. Nothing counts before it is applied. */
export function RangeSheet({ applied, onApply, ...sheet }: RangeSheetProps) {
  const { text, isLao } = useText();
  const [{ ages, distance }, setDraft] = useDraft(sheet.visible, applied);
  const [exact, setExact] = useDraft<PreciseEnd | 'distance'>(sheet.visible, null);
  const setDistance = (value: number) => setDraft({ ages, distance: value });

  return (
    <FormSheet
      {...sheet}
      kind="filter"
      title={text('范围筛选', 'ກັ່ນຕອງຊ່ວງ')}
      submitLabel={text('应用', 'ນຳໃຊ້')}
      isLao={isLao}
      onBack={() => (exact === null ? sheet.onClose() : setExact(null))}
      onSubmit={() => onApply({ ages, distance })}
      testID="form-range-picker"
    >
      {exact === 'distance' ? (
        <>
          <AppButton
            variant="text"
            title={text('返回滑杆', 'ກັບໄປແຖບເລື່ອນ')}
            isLao={isLao}
            onPress={() => setExact(null)}
            testID="form-range-precise-back"
          />
          <FormList>
            {sequence(1, FARTHEST).map((kilometres) => (
              <AppListItem
                key={kilometres}
                kind="check"
                title={`${kilometres} km`}
                selected={kilometres === distance}
                onPress={() => {
                  setDistance(kilometres);
                  setExact(null);
                }}
                testID={`form-precise-${kilometres}`}
              />
            ))}
          </FormList>
        </>
      ) : (
        <AppStack gap={spacing.section}>
          <AppStack gap={spacing.group}>
            <AppText m3Role="titleMedium" isLao={isLao}>
              {text('年龄范围', 'ຊ່ວງອາຍຸ')}
            </AppText>
            <AgeRangeField
              value={ages}
              onChange={(value) => setDraft({ ages: value, distance })}
              precise={exact}
              onPreciseChange={setExact}
              testID="form-age"
            />
          </AppStack>
          <AppButton
            variant="text"
            title={`${text('距离上限', 'ໄລຍະທາງສູງສຸດ')} · ${distance} km`}
            isLao={isLao}
            onPress={() => setExact('distance')}
            testID="form-distance-value"
          />
          <AppRangeSlider
            value={distance}
            onChange={setDistance}
            minimum={1}
            maximum={FARTHEST}
            label={text('距离上限', 'ໄລຍະທາງສູງສຸດ')}
            testID="form-distance-slider"
          />
          <AppText m3Role="bodySmall" colorVariant="secondary" isLao={isLao}>
            {text(
              '点击数值可精确选择，点击“应用”后保存筛选。',
              'ແຕະຕົວເລກເພື່ອເລືອກ ແລະ ແຕະ “ນຳໃຊ້” ເພື່ອບັນທຶກ.',
            )}
          </AppText>
        </AppStack>
      )}
    </FormSheet>
  );
}
