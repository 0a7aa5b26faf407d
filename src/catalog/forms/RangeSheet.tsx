/*
 * Edits an age range and a distance in a sheet and hands both over when it is submitted. The
 * sliders and the exact lists write to one draft, so a value chosen in either way shows up in the
 * other. `exact` decides which of them is on screen. Going back leaves an exact list first and
 * closes the sheet only from the sliders.
 */
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { AppButton, AppRangeSlider, AppStack, AppText } from '../../ui';
import { FormSheet } from '../../ui/feedback';
import type { FormSheetProps } from '../../ui/overlays/FormSheet';
import { Note } from '../common/Note';
import { useDraft } from '../common/useDraft';
import { type AgeRange, AgeRangeField, type PreciseEnd } from '../pickers/AgeRangeField';
import { sequence } from '../pickers/dates';
import { NumberList } from '../pickers/NumberList';
import { StepBackButton } from '../pickers/StepBackButton';

const { spacing } = LAYOUT_TOKENS;

/** In kilometres. */
const FARTHEST = 100;
/**
 * Built once, from the same upper bound as the slider, so that changing the bound moves both.
 */
const DISTANCES = sequence(1, FARTHEST);

/**
 * The unit of exchange with the page: it goes in as the applied filter and comes back whole.
 */
export interface RangeFilter {
  ages: AgeRange;
  distance: number;
}

interface RangeSheetProps extends Pick<FormSheetProps, 'visible' | 'onClose' | 'returnFocusRef'> {
  applied: RangeFilter;
  /**
   * Gets both values even when just one was changed.
   */
  onApply: (filter: RangeFilter) => void;
}

/** Ages and distance, on sliders or exactly from a list. Nothing counts before it is applied. */
export function RangeSheet({ applied, onApply, ...sheet }: RangeSheetProps) {
  const { text } = useText();
  // Both values share one draft, so each change has to carry the other along. With ages 18 to 35
  // and a distance of 20, choosing 5 km stores the same ages with 5. A setter that passed only its
  // own value would lose the other.
  const [{ ages, distance }, setDraft] = useDraft(sheet.visible, applied);
  // Null shows the sliders. 'distance' replaces the whole body with a list, while an end of the
  // age range is passed on to `AgeRangeField` and leaves the distance controls in view.
  const [exact, setExact] = useDraft<PreciseEnd | 'distance'>(sheet.visible, null);
  const setDistance = (value: number) => setDraft({ ages, distance: value });

  return (
    <FormSheet
      {...sheet}
      kind="filter"
      title={text('范围筛选', 'ກັ່ນຕອງຊ່ວງ')}
      submitLabel={text('应用', 'ນຳໃຊ້')}
      onBack={() => (exact === null ? sheet.onClose() : setExact(null))}
      onSubmit={() => onApply({ ages, distance })}
      testID="form-range-picker"
    >
      {exact === 'distance' ? (
        <>
          <StepBackButton
            title={text('返回滑杆', 'ກັບໄປແຖບເລື່ອນ')}
            onPress={() => setExact(null)}
            testID="form-range-precise-back"
          />
          <NumberList
            numbers={DISTANCES}
            chosen={distance}
            onChoose={(kilometres) => {
              // Choosing a number is also the way back: the draft takes it and the sliders return
              // showing it. The applied filter is still the old one until the sheet is submitted.
              setDistance(kilometres);
              setExact(null);
            }}
            unit="km"
            testID="form-precise"
          />
        </>
      ) : (
        <AppStack gap={spacing.section}>
          <AppStack gap={spacing.group}>
            <AppText m3Role="titleMedium">{text('年龄范围', 'ຊ່ວງອາຍຸ')}</AppText>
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
            onPress={() => setExact('distance')}
            style={styles.centred}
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
          <Note m3Role="bodySmall">
            {text(
              '点击数值可精确选择，点击“应用”后保存筛选。',
              'ແຕະຕົວເລກເພື່ອເລືອກ ແລະ ແຕະ “ນຳໃຊ້” ເພື່ອບັນທຶກ.',
            )}
          </Note>
        </AppStack>
      )}
    </FormSheet>
  );
}

const styles = StyleSheet.create({ centred: { alignSelf: 'center' } });
