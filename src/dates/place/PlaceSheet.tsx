import ChevronUp from 'lucide-react-native/icons/chevron-up';
import X from 'lucide-react-native/icons/x';
import { Animated, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { GOOGLE_MAP_VISUAL_COLORS as COLORS } from '../../design/theme/colorSets';
import type { MapStatus } from '../../discovery/places/useMapStatus';
import { useBackStep } from '../../navigation/back/useBackStep';
import { DRAG_SURFACE } from '../../platform/browserStyles';
import { AppPressable } from '../../ui';
import { adjustableProps } from '../../ui/fields/adjustableProps';
import { InlineSheet } from './InlineSheet';
import { PlaceList } from './PlaceList';
import type { PickerViewProps } from './PlaceSearchBar';
import { placeCopy as copy } from './placeCopy';
import { showsSheet } from './placePicker';
import { FLOATING, GlyphDisc, PlaceCaption, PlaceTitle, placeGlyph } from './placePieces';
import type { PlaceSheetMotion } from './usePlaceSheet';

const STOP_VALUES = { peek: 1, half: 2, expanded: 3 };

interface PlaceSheetProps extends PickerViewProps {
  readonly sheet: PlaceSheetMotion;
  readonly mapStatus: MapStatus;
}

export function PlaceSheet({ sheet, mapStatus, ...view }: PlaceSheetProps) {
  const { state, picker } = view;
  const { pick } = useText();
  const visible = showsSheet(state);
  const peeks = sheet.stop === 'peek';
  useBackStep(picker.closeSheet, visible);
  return (
    <InlineSheet visible={visible}>
      <Animated.View
        testID="dates-place-sheet"
        style={[
          styles.panel,
          {
            height: sheet.height,
            maxHeight: sheet.heights.expanded,
            paddingBottom: sheet.bottomInset,
          },
        ]}
      >
        <View style={styles.header}>
          <View
            {...sheet.panHandlers}
            {...adjustableProps({
              label: pick(copy.sheetHeight),
              minimum: STOP_VALUES.peek,
              maximum: STOP_VALUES.expanded,
              now: STOP_VALUES[sheet.stop],
              disabled: false,
              onAdjust: (direction) => sheet.snapTo(direction > 0 ? 'expanded' : 'peek'),
            })}
            accessibilityActions={[
              { name: 'increment', label: pick(copy.expand) },
              { name: 'decrement', label: pick(copy.collapse) },
            ]}
            style={[styles.handle, DRAG_SURFACE]}
          >
            <PlaceTitle m3Role="titleMedium" numberOfLines={1}>
              {pick(copy.sheet)}
            </PlaceTitle>
          </View>
          <AppPressable
            role="button"
            aria-label={pick(copy.closeSheet)}
            onPress={picker.closeSheet}
            style={styles.close}
          >
            <X size={20} color={COLORS.secondary} />
          </AppPressable>
          <View style={styles.grip} />
        </View>
        {peeks && <PeekRow {...view} expand={() => sheet.snapTo('expanded')} />}
        {/* Kept while the sheet is low: building the rows anew would stall its way up. */}
        <View style={[styles.fill, peeks && styles.hidden]}>
          <PlaceList {...view} mapStatus={mapStatus} />
        </View>
      </Animated.View>
    </InlineSheet>
  );
}

function PeekRow({ state, expand }: PickerViewProps & { expand: () => void }) {
  const { candidate, searching, searchedText, results } = state;
  const { pick } = useText();
  return (
    <AppPressable
      role="button"
      aria-label={pick(copy.expandSheet)}
      onPress={expand}
      style={styles.peek}
    >
      <GlyphDisc>{placeGlyph(candidate?.type, COLORS.teal)}</GlyphDisc>
      <View style={styles.fill}>
        <PlaceTitle numberOfLines={1}>
          {searching ? pick(copy.searching) : (candidate?.name ?? searchedText)}
        </PlaceTitle>
        {results.length > 0 && <PlaceCaption>{pick(copy.count(results.length))}</PlaceCaption>}
      </View>
      <ChevronUp size={20} color={COLORS.secondary} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  panel: {
    ...FLOATING,
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    overflow: 'hidden',
    elevation: 12,
  },
  header: { minHeight: 48, flexDirection: 'row', alignItems: 'center', paddingRight: 4 },
  handle: {
    flex: 1,
    alignSelf: 'stretch',
    justifyContent: 'center',
    paddingLeft: 16,
    paddingTop: 6,
  },
  grip: {
    position: 'absolute',
    top: 6,
    left: '50%',
    width: 36,
    height: 4,
    marginLeft: -16,
    borderRadius: 2,
    backgroundColor: COLORS.border,
    pointerEvents: 'none',
  },
  close: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  peek: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 16,
    paddingRight: 18,
  },
  hidden: { display: 'none' },
  fill: { flex: 1 },
});
