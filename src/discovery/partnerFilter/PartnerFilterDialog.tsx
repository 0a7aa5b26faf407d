import { useState } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { PartnerSettingsRecord } from '../../social/api/discoveryRecords';
import { DrawerHeader } from '../../ui/overlays/DrawerHeader';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { PartnerFilterPlaces } from '../places/PartnerFilterPlaces';
import { PartnerFilterPage } from './PartnerFilterPage';
import { usePartnerFilter } from './usePartnerFilter';
import { usePartnerFilterNavigation } from './usePartnerFilterNavigation';

interface PartnerFilterDialogProps {
  readonly snapshot: PartnerSettingsRecord;
  readonly close: () => void;
  /** The settings are saved; the host closes the sheet. */
  readonly onApplied: () => void;
}

export function PartnerFilterDialog({ snapshot, close, onApplied }: PartnerFilterDialogProps) {
  const { text, isLao } = useText();
  const { partnerFilter: colors, modalScrim } = useTheme().colors.semantic;
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const filter = usePartnerFilter(snapshot);
  const [placesOpen, setPlacesOpen] = useState(false);
  const navigation = usePartnerFilterNavigation(!placesOpen);
  const { locked, outcomeUnknown } = filter;

  async function confirm(): Promise<void> {
    if (await filter.save()) onApplied();
  }

  function stepBack(): void {
    if (locked) return;
    if (placesOpen) setPlacesOpen(false);
    else close();
  }

  return (
    <FeedbackModal
      transparent
      animationType="slide"
      bottomInsetExtraPadding={0}
      onRequestClose={stepBack}
    >
      <KeyboardAvoidingView
        behavior="padding"
        style={[styles.scrim, { backgroundColor: modalScrim }]}
      >
        <Pressable
          role="button"
          aria-label={text('关闭筛选', 'ປິດຕົວກອງ')}
          disabled={locked}
          onPress={() => close()}
          style={[styles.above, { minHeight: top + 8 }]}
        />
        <View
          testID="partner-filter-sheet"
          aria-modal
          onAccessibilityEscape={stepBack}
          style={[
            styles.sheet,
            { backgroundColor: colors.sheet, height: height * (height < 600 ? 0.96 : 0.88) },
          ]}
        >
          {placesOpen ? (
            <PartnerFilterPlaces
              filters={filter.draft.filters}
              selected={filter.place}
              close={() => setPlacesOpen(false)}
              onChange={filter.patch}
            />
          ) : (
            <>
              <DrawerHeader
                title={text('筛选语伴', 'ກັ່ນຕອງຄູ່ພາສາ')}
                cancelLabel={text('关闭', 'ປິດ')}
                confirmLabel={outcomeUnknown ? text('重试确认', 'ລອງຢືນຢັນໃໝ່') : undefined}
                isLao={isLao}
                inkColor={colors.ink}
                actionColor={colors.selectedInk}
                busy={filter.busy}
                disabled={!filter.valid}
                cancelDisabled={outcomeUnknown}
                onCancel={() => close()}
                onConfirm={() => void confirm()}
              />
              <PartnerFilterPage
                filter={filter}
                navigation={navigation}
                onPlaces={() => setPlacesOpen(true)}
              />
            </>
          )}
        </View>
      </KeyboardAvoidingView>
    </FeedbackModal>
  );
}

const styles = StyleSheet.create({
  scrim: { flex: 1 },
  above: { flex: 1, outlineWidth: 0 },
  // It gives way to the status bar and to the keyboard.
  sheet: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 448,
    alignSelf: 'center',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    overflow: 'hidden',
  },
});
