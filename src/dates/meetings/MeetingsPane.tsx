import { PartnerEmptyState } from '../../discovery/session/PartnerEmptyState';
import { openConfiguredTab } from '../../navigation/entries/openTabs';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';

export interface MeetingsPaneProps {
  readonly active: boolean;
  readonly filterOpen: boolean;
  readonly onOpenFilters: () => void;
  readonly onCloseFilters: () => void;
}

/** The place of the meetings list in the discover tab; the list comes with the meet-ups. */
export function MeetingsPane({ onOpenFilters }: MeetingsPaneProps) {
  const navigation = useSocialNavigation();
  return (
    <PartnerEmptyState
      kind="meetings"
      onFilters={onOpenFilters}
      onLater={() => openConfiguredTab(navigation, 'community')}
    />
  );
}
