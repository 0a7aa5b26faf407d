import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import { AppPressable, DelayedActivityIndicator } from '../../ui';
import { BareTextInput } from '../../ui/fields/BareTextInput';
import type { AppPressableProps } from '../../ui/pressable/AppPressable';
import { placeCopy as copy, PLACE_CATEGORIES } from './placeCopy';
import type { PickerState, PlacePicker } from './placePicker';
import { FLOATING, PlaceTitle, placeGlyph } from './placePieces';

export interface PickerViewProps {
  readonly state: PickerState;
  readonly picker: PlacePicker;
}

export function RoundButton({
  fill = COLORS.surface,
  ...button
}: AppPressableProps & { fill?: string }) {
  return (
    <AppPressable role="button" {...button} style={[styles.round, { backgroundColor: fill }]} />
  );
}

/** Back, the search field and its button, and the categories under them. */
export function PlaceSearchBar({ state, picker }: PickerViewProps) {
  const { pick } = useText();
  const { fieldText, searching } = state;
  const canSearch = fieldText.trim() !== '' && !searching;
  const search = () => void picker.searchPlace();
  return (
    <>
      <View style={styles.bar}>
        <RoundButton aria-label={pick(copy.back)} onPress={picker.leavePicker}>
          <ArrowLeft size={22} color={COLORS.ink} />
        </RoundButton>
        <View style={styles.pill}>
          <Search size={18} color={COLORS.secondary} />
          <BareTextInput
            aria-label={pick(copy.field)}
            placeholder={pick(copy.field)}
            placeholderTextColor={COLORS.placeholder}
            value={fieldText}
            onChangeText={picker.type}
            onSubmitEditing={search}
            enterKeyHint="search"
            fontSize={15}
            lineHeight={22}
            style={styles.input}
          />
          {fieldText !== '' && (
            <AppPressable
              role="button"
              aria-label={pick(copy.clear)}
              onPress={picker.clear}
              style={styles.clear}
            >
              <X size={18} color={COLORS.secondary} />
            </AppPressable>
          )}
        </View>
        <RoundButton
          aria-label={pick(copy.search)}
          disabled={!canSearch}
          fill={canSearch ? COLORS.teal : COLORS.disabledSurface}
          onPress={search}
        >
          {searching ? (
            <DelayedActivityIndicator color={COLORS.disabledInk} />
          ) : (
            <Search size={20} color={canSearch ? COLORS.surface : COLORS.disabledInk} />
          )}
        </RoundButton>
      </View>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        style={styles.chipRow}
        contentContainerStyle={styles.chips}
      >
        {PLACE_CATEGORIES.map(({ key, label }) => (
          <AppPressable
            key={key}
            role="button"
            hitSlop={6}
            onPress={() => void picker.searchCategory(key, pick(label))}
            style={styles.chip}
          >
            {placeGlyph(key, COLORS.teal, 16)}
            <PlaceTitle m3Role="labelLarge" bold={false}>
              {pick(label)}
            </PlaceTitle>
          </AppPressable>
        ))}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    paddingTop: 12,
    pointerEvents: 'box-none',
  },
  round: {
    ...FLOATING,
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pill: {
    ...FLOATING,
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 24,
    paddingLeft: 14,
  },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    paddingHorizontal: 8,
    color: COLORS.ink,
  },
  clear: {
    width: 44,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chipRow: { flexGrow: 0 },
  chips: { gap: 8, paddingHorizontal: 12, paddingVertical: 10 },
  chip: {
    ...FLOATING,
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderRadius: 999,
    paddingHorizontal: 12,
  },
});
