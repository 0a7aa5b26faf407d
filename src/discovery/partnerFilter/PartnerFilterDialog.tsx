import { useState } from 'react';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { PartnerSettingsRecord } from '../../social/api/discoveryRecords';
import { DrawerHeader } from '../../ui/overlays/DrawerHeader';
import { PartnerFilterPlaces } from '../places/PartnerFilterPlaces';
import { FilterDrawer } from './FilterDrawer';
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
  const { text } = useText();
  const { partnerFilter: colors } = useTheme().colors.semantic;
  const filter = usePartnerFilter(snapshot);
  const [placesOpen, setPlacesOpen] = useState(false);
  const navigation = usePartnerFilterNavigation(!placesOpen);
  const { locked, outcomeUnknown } = filter;

  async function confirm(): Promise<void> {
    if (await filter.save()) onApplied();
  }

  function stepBack(): void {
    if (placesOpen) setPlacesOpen(false);
    else close();
  }

  return (
    <FilterDrawer
      name="partner"
      color={colors.sheet}
      backdropLabel={text('关闭筛选', 'ປິດຕົວກອງ')}
      locked={locked}
      close={close}
      back={stepBack}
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
    </FilterDrawer>
  );
}
