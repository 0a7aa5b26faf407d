import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useLatest } from '../../core/state/useLatest';
import { adjustableProps } from '../../ui/fields/adjustableProps';
import { fractionOf, moveThumb } from '../../ui/fields/rangeSlider';
import { AGE_LABELS, AGES } from './ages';
import { SliderThumb, type SliderTone, SliderTrack } from './SliderTrack';
import { ageGrip } from './trackGestures';

interface FilterAgeSliderProps {
  readonly min: number;
  readonly max: number;
  /** Always both ages, the lower never above the upper. */
  readonly onChange: (min: number, max: number) => void;
  readonly tone: SliderTone;
  readonly disabled?: boolean | undefined;
}

export function FilterAgeSlider(props: FilterAgeSliderProps) {
  const { min, max, tone, disabled = false } = props;
  const { pick } = useText();
  // A drag outlasts many drawings.
  const latest = useLatest(props);
  const ages = () => [latest.current.min, latest.current.max] as const;

  function setThumb(thumb: number, age: number): void {
    if (latest.current.disabled) return;
    const [lower, upper = lower] = moveThumb(ages(), thumb, age, AGES);
    latest.current.onChange(lower, upper);
  }

  const thumbs = [
    { label: pick(AGE_LABELS.lower), now: min, minimum: AGES.minimum, maximum: max },
    { label: pick(AGE_LABELS.upper), now: max, minimum: min, maximum: AGES.maximum },
  ];
  return (
    <SliderTrack
      testID="age-slider-track"
      tone={tone}
      disabled={disabled}
      inset={0}
      from={fractionOf(min, AGES)}
      to={fractionOf(max, AGES)}
      grip={ageGrip(ages, setThumb)}
      style={styles.track}
    >
      {thumbs.map((thumb, index) => (
        <SliderThumb
          key={thumb.label}
          {...adjustableProps({
            ...thumb,
            disabled,
            onAdjust: (direction) => setThumb(index, thumb.now + direction),
          })}
          tone={tone}
          at={fractionOf(thumb.now, AGES)}
          width={44}
        />
      ))}
    </SliderTrack>
  );
}

const styles = StyleSheet.create({ track: { marginHorizontal: 12 } });
