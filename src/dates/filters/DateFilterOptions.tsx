/*
 * Draws a set of options as chips, a segmented bar or tiles, and reports the pressed one. It keeps
 * no choice of its own: the parent passes the current value or values and must pass new ones after
 * onChange for the marks to move. Whether values is given decides between several choices and one,
 * and with that the accessibility role. The colours come from useFilterTones, a hook that other
 * filter components use too.
 */
import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { mainTabShadow } from '../../ui/cards/mainTabSurface';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DateText } from '../page/DateText';
import { ANY } from './dateFilterDraft';

export const useFilterTones = () => useTheme().colors.semantic.dateFilter;

interface DateFilterOptionsProps<Value extends string> {
  /**
   * The value is also the React key, so it must be unique within the list.
   */
  readonly options: readonly (readonly [value: Value, label: string])[];
  /** Of a single choice; none checks the option with the empty value. */
  readonly value?: string | undefined;
  /** Given for several choices. */
  readonly values?: readonly string[];
  /**
   * Gets the pressed option, not the new selection; with several choices the parent does the
   * adding or removing.
   */
  readonly onChange: (value: Value) => void;
  /**
   * Also picks the style of the same name, so a new kind needs an entry in styles.
   */
  readonly kind?: 'chips' | 'segment' | 'tiles';
  readonly disabled?: boolean;
}

export function DateFilterOptions<Value extends string>({
  options,
  value = ANY,
  values,
  onChange,
  kind = 'chips',
  disabled = false,
}: DateFilterOptionsProps<Value>) {
  const tones = useFilterTones();
  const isSegment = kind === 'segment';
  // A checked segment stands out by a raised background, as segments have no border; chips and
  // tiles change both fill and border colour.
  const checkedLook = isSegment
    ? { backgroundColor: tones.sheet, boxShadow: mainTabShadow('sm', tones.thumbShadow) }
    : { backgroundColor: tones.selected, borderColor: tones.accent };
  // False for a segment, which a style array ignores.
  const plainLook = !isSegment && { borderColor: tones.line };

  return (
    <View style={isSegment ? [styles.track, { backgroundColor: tones.fill }] : styles.wrapping}>
      {options.map(([option, label]) => {
        // When both props are given, values wins. An empty array still means several choices, with
        // none checked.
        const checked = values ? values.includes(option) : value === option;
        return (
          <AppPressable
            key={option}
            {...(values
              ? { role: 'checkbox', 'aria-checked': checked }
              : { role: 'button', 'aria-selected': checked })}
            aria-label={label}
            disabled={disabled}
            onPress={() => onChange(option)}
            style={[styles.option, styles[kind], checked ? checkedLook : plainLook]}
          >
            <DateText
              size={13}
              center={kind !== 'tiles'}
              medium={checked}
              weight={checked ? 500 : 400}
              color={checked ? tones.selectedInk : tones.ink}
            >
              {label}
            </DateText>
            {kind === 'tiles' && (
              <View
                style={[
                  styles.mark,
                  checked
                    ? { backgroundColor: tones.accent, borderColor: tones.accent }
                    : plainLook,
                ]}
              >
                {checked && <Check size={12} strokeWidth={3} color={tones.sheet} />}
              </View>
            )}
          </AppPressable>
        );
      })}
    </View>
  );
}

/**
 * The kind's style follows option in the array, so the minHeight of 46 for tiles overrides 40. A
 * flexBasis of 40% puts two tiles in a row, since three would need 120%, and flexGrow stretches
 * them to fill it. The segment's radius of 9 is the track's 12 less its padding of 3, which keeps
 * the corners parallel.
 */
const styles = StyleSheet.create({
  wrapping: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  track: { flexDirection: 'row', borderRadius: 12, padding: 3 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 40,
    paddingVertical: 4,
  },
  chips: { maxWidth: '100%', borderWidth: 1, borderRadius: 20, paddingHorizontal: 14 },
  segment: { flex: 1, borderRadius: 9, paddingHorizontal: 2 },
  tiles: {
    flexGrow: 1,
    flexBasis: '40%',
    justifyContent: 'space-between',
    gap: 6,
    minHeight: 46,
    borderWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 12,
  },
  mark: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
