import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { isFocusVisible } from '../../platform/focusVisible';
import { useSocialText } from '../../social/kit/useSocialText';
import { adjustableProps } from '../../ui/fields/adjustableProps';
import { fractionOf, snap } from '../../ui/fields/rangeSlider';
import { SliderThumb, type SliderTone, SliderTrack, useTone } from './SliderTrack';
import { DISTANCES, distanceGrip, GUTTER } from './trackGestures';

interface PartnerDistanceSliderProps {
  /** In kilometres; 101 is no limit. */
  readonly value: number;
  readonly onChange: (value: number) => void;
  readonly tone: SliderTone;
  readonly disabled?: boolean | undefined;
}

export function PartnerDistanceSlider(props: PartnerDistanceSliderProps) {
  const { value, tone, disabled = false } = props;
  const t = useSocialText();
  const { accent } = useTone(tone);
  const { selected } = useTheme().colors.semantic.stitchPartnerFilter;
  const [dragging, setDragging] = useState(false);
  const [focused, setFocused] = useState(false);
  // A drag outlasts many drawings.
  const latest = useLatest(props);

  function set(kilometres: number): void {
    if (!latest.current.disabled) latest.current.onChange(snap(kilometres, DISTANCES));
  }

  const at = fractionOf(value, DISTANCES);
  const halo = (dragging || focused) && (
    <View
      style={[
        styles.halo,
        { backgroundColor: selected },
        focused && { borderWidth: 2, borderColor: accent },
      ]}
    />
  );
  return (
    <SliderTrack
      testID="distance-slider-track"
      {...adjustableProps({
        label: t('最大距离', 'ໄລຍະຫ່າງສູງສຸດ'),
        ...DISTANCES,
        now: value,
        disabled,
        onAdjust: (direction) => set(value + direction),
      })}
      aria-valuetext={
        value === DISTANCES.maximum
          ? t('不限距离', 'ບໍ່ຈຳກັດໄລຍະຫ່າງ')
          : t(`${value} 公里以内`, `ພາຍໃນ ${value} ກມ`)
      }
      onFocus={(event) => setFocused(isFocusVisible(event))}
      onBlur={() => setFocused(false)}
      tone={tone}
      disabled={disabled}
      inset={GUTTER}
      from={0}
      to={at}
      grip={distanceGrip(() => latest.current.value, set)}
      onDragging={setDragging}
      style={[styles.track, disabled && styles.disabled]}
    >
      <SliderThumb tone={tone} at={at} width={48} halo={halo} />
    </SliderTrack>
  );
}

const styles = StyleSheet.create({
  track: { ...NO_FOCUS_RING },
  disabled: { opacity: 0.5 },
  halo: { ...StyleSheet.absoluteFill, borderRadius: 24 },
});
