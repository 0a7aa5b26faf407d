import { useTabReady } from '../../navigation/readiness/useTabReady';
import { UnavailableNotice } from '../../navigation/routes/UnavailableTab';

export interface MeetingsPaneProps {
  readonly active: boolean;
  readonly filterOpen: boolean;
  readonly onOpenFilters: () => void;
  readonly onCloseFilters: () => void;
}

/** The place of the meetings list in the discover tab. Meet-ups are not open yet, and it says so. */
export function MeetingsPane({ active }: MeetingsPaneProps) {
  // Whoever prepares the tabs waits until the shown section can be used.
  useTabReady('dates', true, active);
  return <UnavailableNotice />;
}
