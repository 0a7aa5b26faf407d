import { hashKey } from '@tanstack/react-query';
import { memo, useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { PartnerLocationGate } from '../../discovery/locationGate/PartnerLocationGate';
import { useTabReady } from '../../navigation/readiness/useTabReady';
import { Button } from '../../social/kit/Button';
import { ErrorNotice } from '../../social/kit/ErrorNotice';
import { Busy, Empty } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { useAccount } from '../../startup/auth/useAccountScope';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { DateFiltersDrawer } from '../filters/DateFiltersDrawer';
import { LocationControls } from '../filters/LocationControls';
import { NoticeCard } from './cardPieces';
import { MeetingsList } from './MeetingsList';
import { MeetingsPreview } from './MeetingsPreview';
import { MeetingsSortBar } from './MeetingsSortBar';
import { MEETINGS_COPY as COPY } from './meetingsCopy';
import { type Meetings, useMeetings } from './useMeetings';

interface MeetingsPaneProps {
  readonly active: boolean;
  readonly filterOpen: boolean;
  readonly onOpenFilters: () => void;
  readonly onCloseFilters: () => void;
}

/** The section of the discover tab that lists the open dates. */
export const MeetingsPane = memo(function MeetingsPane(props: MeetingsPaneProps) {
  const { pick } = useText();
  const account = useAccount();
  if (account === null) return <Empty text={pick(COPY.signedOut)} />;
  return (
    <PartnerLocationGate
      key={account}
      target="dates"
      active={props.active}
      preview={<MeetingsPreview account={account} active={props.active} />}
    >
      <AccountMeetings {...props} account={account} />
    </PartnerLocationGate>
  );
});

function AccountMeetings({
  account,
  active,
  filterOpen,
  onOpenFilters,
  onCloseFilters,
}: MeetingsPaneProps & { readonly account: string }) {
  const meetings = useMeetings(account, active);
  const { held, applySettings } = meetings;
  const settled = Boolean(meetings.settingsError) || (held !== undefined && !meetings.isPending);
  useTabReady('dates', settled, active);

  return (
    <View testID="discovery-meetings" style={styles.pane}>
      <MeetingsSortBar
        snapshot={held}
        onApplied={applySettings}
        onReloadSettings={meetings.reloadSettings}
      />
      <Body meetings={meetings} onOpenFilters={onOpenFilters} />
      {held && (
        <DateFiltersDrawer
          visible={filterOpen}
          snapshot={held}
          close={onCloseFilters}
          onApplied={applySettings}
        />
      )}
    </View>
  );
}

interface BodyProps {
  readonly meetings: Meetings;
  readonly onOpenFilters: () => void;
}

function Body({ meetings, onOpenFilters }: BodyProps) {
  const { pick } = useText();
  const { held, settingsError } = meetings;
  // The first cards are built in slices, not in the task that brought their page.
  const wasPending = useDeferredValue(meetings.isPending);
  if (!held && settingsError) {
    return (
      <View style={styles.notice}>
        <ErrorNotice error={settingsError} />
      </View>
    );
  }
  if (!held || meetings.isPending || wasPending) {
    return (
      <View style={styles.notice}>
        <Busy />
      </View>
    );
  }
  if (!meetings.lacksLocation)
    return (
      <MeetingsList
        // Kept for the next list, it would save one of its own rows as the place there.
        key={hashKey(meetings.listKey)}
        meetings={meetings}
        settings={held.settings}
        onOpenFilters={onOpenFilters}
      />
    );
  return (
    <AppScrollView contentContainerStyle={styles.notice}>
      <NoticeCard>
        <Text role="alert" colorVariant="secondary">
          {pick(COPY.noLocation)}
        </Text>
        <LocationControls purpose="dates" />
        <Button variant="secondary" title={pick(COPY.changeFilters)} onPress={onOpenFilters} />
      </NoticeCard>
    </AppScrollView>
  );
}

const styles = StyleSheet.create({
  pane: { flex: 1 },
  notice: { paddingHorizontal: 16, paddingTop: 4 },
});
