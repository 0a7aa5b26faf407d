import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverNow } from '../../core/http/serverClock';
import { useText } from '../../core/i18n/useText';
import { useQuery, useQueryClient } from '../../core/query';
import { type DateSettings, defaultDateSettings } from '../../social/dates/dateSettings';
import { datesApi } from '../../social/dates/datesApi';
import { Busy, Empty } from '../../social/kit/listStates';
import { Text } from '../../social/kit/Text';
import { useCanSend } from '../../startup/auth/useAccountScope';
import { useStartupReadOnly } from '../../startup/presentation/readOnly';
import { dateSettingsKey } from './dateDiscoveryKey';
import { lastMeetings } from './lastMeetings';
import { MeetingCard } from './MeetingCard';
import { MEETINGS_COPY as COPY } from './meetingsCopy';

const READ = { retry: false, staleTime: 30_000 } as const;
const CARD_COUNT = 3;

const inert = () => {};

interface MeetingsPreviewProps {
  readonly account: string;
  readonly active: boolean;
}

/** After a start nobody has access until the server is heard; meanwhile the stored list stands in. */
function useRestoredPage(account: string, settings: DateSettings | undefined) {
  const [isRestored] = useState(useStartupReadOnly());
  const cache = useQueryClient();
  return isRestored && settings ? lastMeetings(cache, account, settings)?.pages[0] : undefined;
}

/** What lies behind the location gate. */
export function MeetingsPreview({ account, active }: MeetingsPreviewProps) {
  const { pick } = useText();
  const enabled = useCanSend() && active;
  const stored = useQuery({
    ...READ,
    queryKey: dateSettingsKey(account),
    queryFn: ({ signal }) => datesApi.settings(signal),
    enabled,
  });
  const settings = stored.data?.settings;
  const page = useQuery({
    ...READ,
    queryKey: ['dates-location-preview', account, settings],
    queryFn: ({ signal }) => datesApi.discoverPage(settings ?? defaultDateSettings(), null, signal),
    enabled: enabled && settings !== undefined,
  });
  const restored = useRestoredPage(account, settings);

  function content() {
    if (stored.isError || page.isError)
      return <Text colorVariant="secondary">{pick(COPY.previewFailed)}</Text>;
    const items = (page.data ?? restored)?.items;
    if (!items) return <Busy />;
    if (items.length === 0) return <Empty text={pick(COPY.previewEmpty)} />;
    return items
      .slice(0, CARD_COUNT)
      .map((item) => (
        <MeetingCard key={item.id} item={item} now={serverNow()} onOpen={inert} onMap={inert} />
      ));
  }

  return <View style={styles.preview}>{content()}</View>;
}

const styles = StyleSheet.create({ preview: { flex: 1, overflow: 'hidden', padding: 16 } });
