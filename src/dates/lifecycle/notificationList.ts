/*
 * Keeps the state of the notification list in a store and changes it through refresh, paging, read
 * marks and opening a date. Each of these passes through `run`, which admits one operation at a
 * time, sets `busy` and turns a failure into state instead of a rejection. Results reach the store
 * through `show`, which discards them once the page was left or the account changed.
 */
import { createScopedAction } from '../../core/async/scopedAction';
import { createRequestId } from '../../core/http/requestId';
import { isNetworkReadError } from '../../core/network/readErrors';
import { createStore } from '../../core/state/store';
import type { DateNotification } from '../../social/dates/dateRecords';
import type { datesApi } from '../../social/dates/datesApi';

/** The operation that failed; "count" is the read that follows a read mark. */
export type NotificationsError = 'list' | 'more' | 'read' | 'count' | 'open';

export interface NotificationListState {
  readonly items: readonly DateNotification[];
  readonly nextCursor: string | null;
  readonly loaded: boolean;
  readonly busy: boolean;
  /** Marked as read on this page. */
  readonly acknowledged: ReadonlySet<string>;
  /**
   * Undefined while the number is not known, such as between a successful read mark and the list
   * read that follows it.
   */
  readonly unreadCount?: number | undefined;
  readonly error?: NotificationsError | undefined;
  /**
   * Kept until a read succeeds. The cursor tells `recover` which page to ask for again; undefined
   * stands for the first.
   */
  readonly failedRead: { readonly failure: unknown; readonly cursor: string | undefined } | null;
}

interface NotificationListPorts {
  readonly api: Pick<typeof datesApi, 'notifications' | 'readNotification'>;
  readonly isCurrentAccount: () => boolean;
  readonly isReadable: () => boolean;
  readonly openDate: (notification: DateNotification) => Promise<void>;
}

/**
 * `readAt` comes with the loaded record and may be out of date, so a mark made on this page counts
 * as well.
 */
export const isRead = ({ id, readAt }: DateNotification, acknowledged: ReadonlySet<string>) =>
  readAt !== null || acknowledged.has(id);

export function createNotificationList(ports: NotificationListPorts) {
  const { api, isCurrentAccount } = ports;
  const { getSnapshot, subscribe, update } = createStore<NotificationListState>({
    items: [],
    nextCursor: null,
    loaded: false,
    busy: false,
    acknowledged: new Set(),
    failedRead: null,
  });
  const action = createScopedAction();
  /** Of the read marks that have not succeeded yet. */
  const keys = new Map<string, string>();

  /** One operation at a time; what it would `show` after the page was left is dropped. */
  async function run(
    work: (show: (change: Partial<NotificationListState>) => boolean) => Promise<void>,
    failed: (failure: unknown) => Partial<NotificationListState>,
  ): Promise<void> {
    if (!isCurrentAccount()) return;
    await action.run(async ({ isCurrent }) => {
      function show(change: Partial<NotificationListState>): boolean {
        // Checked at the time of each change, because the page or the account may have changed
        // during the wait.
        const counts = isCurrent() && isCurrentAccount();
        if (counts) update(change);
        return counts;
      }
      update({ busy: true, error: undefined });
      try {
        await work(show);
      } catch (failure) {
        show(failed(failure));
      }
      // After a leave this run is no longer current and must not touch `busy`, which may belong to
      // a newer run.
      if (isCurrent()) update({ busy: false });
    });
  }

  async function read(cursor?: string): Promise<void> {
    if (!ports.isReadable()) return;
    await run(
      async (show) => {
        const { items, nextCursor, unreadCount } = await api.notifications(cursor);
        // Without a cursor the list starts over; with one the new page goes below what is loaded.
        const earlier = cursor ? getSnapshot().items : [];
        // Entries can shift between pages while new ones arrive. If 20 are loaded and the next
        // page repeats one of them, the copy already listed stays and the repeat is skipped, so
        // ids stay unique across pages.
        const listed = new Set(earlier.map(({ id }) => id));
        const all = [...earlier, ...items.filter(({ id }) => !listed.has(id))];
        show({ items: all, nextCursor, unreadCount, loaded: true, failedRead: null });
      },
      (failure) => ({
        failedRead: { failure, cursor },
        error: isNetworkReadError(failure) ? undefined : cursor ? 'more' : 'list',
      }),
    );
  }

  return {
    getSnapshot,
    subscribe,
    refresh: () => read(),
    recover: () => read(getSnapshot().failedRead?.cursor),

    async more(): Promise<void> {
      const { nextCursor } = getSnapshot();
      if (nextCursor) await read(nextCursor);
    },

    /** The screen lost its focus. */
    leave(): void {
      action.cancel();
      update({ busy: false });
    },

    async markRead(notification: DateNotification): Promise<void> {
      const { id } = notification;
      if (isRead(notification, getSnapshot().acknowledged)) return;
      await run(
        async (show) => {
          // A retry reuses the key of the failed attempt, so both sends carry the same identity.
          const key = keys.get(id) ?? createRequestId();
          keys.set(id, key);
          await api.readNotification(id, key);
          // A new set is built because the one in the snapshot is read-only and may still be in
          // use.
          const acknowledged = new Set(getSnapshot().acknowledged).add(id);
          // The count is cleared together with the mark, since the old number is now wrong. If the
          // change was dropped, the key stays for a later attempt.
          if (!show({ acknowledged, unreadCount: undefined })) return;
          keys.delete(id);
          const { items, unreadCount } = await api.notifications();
          const fresh = new Map(items.map((item) => [item.id, item]));
          // Only entries already listed are replaced by their fresh records; later pages stay
          // loaded and new arrivals wait for a refresh.
          show({ unreadCount, items: getSnapshot().items.map((old) => fresh.get(old.id) ?? old) });
        },
        () => ({ error: getSnapshot().acknowledged.has(id) ? 'count' : 'read' }),
      );
    },

    open: (notification: DateNotification) =>
      run(
        () => ports.openDate(notification),
        () => ({ error: 'open' }),
      ),
  };
}
