import { memo, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { SNAP_ROW } from '../../platform/browserStyles';
import { OLDEST, YOUNGEST } from '../../social/dates/dateSettings';
import { AppText } from '../../ui';
import { useWheel } from '../../ui/fields/useWheel';
import { DateText } from '../page/DateText';
import { years } from '../page/pageRules';
import { ageWithin } from './draftChoices';
import { useFormTones } from './formPieces';

const ROW_HEIGHT = 44;
const AGES = Array.from({ length: OLDEST - YOUNGEST + 1 }, (_, index) => YOUNGEST + index);

interface AgeWheelProps {
  readonly label: string;
  readonly value: string;
  /** The wheel has come to rest on this age. */
  readonly onSelect: (age: string) => void;
  /** It shows this age, and may still be moving. */
  readonly onShow?: (age: string) => void;
}

export function AgeWheel({ label, value, onSelect, onShow }: AgeWheelProps) {
  const { isLao } = useText();
  const { soft } = useFormTones();
  const [shown, setShown] = useState(() => ageWithin(value) - YOUNGEST);
  const showing = (report: AgeWheelProps['onShow']) => (index: number) => {
    setShown(index);
    report?.(String(YOUNGEST + index));
  };
  const { ref, scrollProps, rollTo } = useWheel(
    {
      count: AGES.length,
      rowHeight: ROW_HEIGHT,
      onTurn: showing(onShow),
      onRest: showing(onSelect),
    },
    shown,
  );
  return (
    <View style={styles.column}>
      <DateText center size={12} tone="tertiaryText">
        {label}
      </DateText>
      <View style={styles.window}>
        <View style={[styles.band, { backgroundColor: soft }]} />
        <ScrollView
          ref={ref}
          {...scrollProps}
          aria-label={label}
          contentContainerStyle={styles.rows}
        >
          {AGES.map((age, index) => (
            <AgeRow
              key={age}
              index={index}
              name={`${label} ${years(age, isLao)}`}
              away={Math.min(2, Math.abs(index - shown))}
              onPress={rollTo}
            />
          ))}
        </ScrollView>
      </View>
    </View>
  );
}

interface AgeRowProps {
  readonly index: number;
  readonly name: string;
  /** Rows from the middle; all further ones look alike, so a turn draws only a few anew. */
  readonly away: number;
  readonly onPress: (index: number) => void;
}

const AgeRow = memo(function AgeRow({ index, name, away, onPress }: AgeRowProps) {
  const { heading, secondary, muted } = useFormTones();
  const selected = away === 0;
  const aside = away === 1 ? { color: secondary, opacity: 0.8 } : { color: muted, opacity: 0.4 };
  return (
    <Pressable
      role="button"
      aria-label={name}
      aria-selected={selected}
      aria-pressed={selected}
      onPress={() => onPress(index)}
      style={[styles.row, SNAP_ROW]}
    >
      <AppText
        bold={selected}
        maxFontSizeMultiplier={1.35}
        style={selected ? [styles.large, { color: heading }] : [styles.small, aside]}
      >
        {String(YOUNGEST + index)}
      </AppText>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  column: { flex: 1, gap: 8 },
  window: { height: 5 * ROW_HEIGHT },
  band: {
    position: 'absolute',
    top: 2 * ROW_HEIGHT,
    left: 0,
    right: 0,
    height: ROW_HEIGHT,
    borderRadius: 12,
  },
  rows: { paddingVertical: 2 * ROW_HEIGHT },
  row: { height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  large: { fontSize: 24, lineHeight: 32 },
  small: { fontSize: 14, lineHeight: 20 },
});
