import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { isNetworkReadError } from '../../core/network/readErrors';
import { useAutomaticReadRecovery } from '../../core/query';
import { useController } from '../../core/state/useController';
import { useLatest } from '../../core/state/useLatest';
import type { DateNotification } from '../../social/dates/dateRecords';
import { datesApi } from '../../social/dates/datesApi';
import { DatesNotificationsScreen } from './DatesNotificationsScreen';
import { createNotificationList } from './notificationList';
import { usePageReadable } from './usePageReadable';

interface DatesNotificationsPageProps {
  readonly isCurrentAccount: () => boolean;
  readonly backLabel?: string | undefined;
  readonly onBack: () => void;
  /** Opens the notification's date; rejects when that fails. */
  readonly onOpen: (notification: DateNotification) => Promise<void>;
}

export function DatesNotificationsPage(props: DatesNotificationsPageProps) {
  const readable = usePageReadable();
  const latest = useLatest({ ...props, readable });
  const [{ failedRead, ...state }, list] = useController(
    () =>
      createNotificationList({
        api: datesApi,
        isCurrentAccount: () => latest.current.isCurrentAccount(),
        isReadable: () => latest.current.readable,
        openDate: (notification) => latest.current.onOpen(notification),
      }),
    [],
  );
  useFocusEffect(
    useCallback(() => {
      if (readable) void list.refresh();
      return list.leave;
    }, [list, readable]),
  );
  useAutomaticReadRecovery(failedRead?.failure, list.recover, readable && !state.busy);

  const networkPending = isNetworkReadError(failedRead?.failure) || (!state.loaded && !readable);
  return (
    <DatesNotificationsScreen
      model={{ ...state, networkPending }}
      backLabel={props.backLabel}
      onBack={props.onBack}
      onRefresh={list.refresh}
      onMore={list.more}
      onRead={list.markRead}
      onOpen={list.open}
    />
  );
}
