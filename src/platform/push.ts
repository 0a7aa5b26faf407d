import Constants from 'expo-constants';
import type { NotificationResponse } from 'expo-notifications';
import type { PushNotification, PushService } from './pushTypes';

/** Without the provider's file the phone has no token to give. */
export const isPushConfigured = (): boolean => Constants.expoConfig?.extra?.pushConfigured === true;

/** Null where the service cannot be loaded. */
export function loadPushService(): PushService | null {
  let native: typeof import('expo-notifications');
  try {
    native = require('expo-notifications');
  } catch {
    return null;
  }

  let lastRead: string | undefined;

  function taken(response: NotificationResponse): PushNotification {
    // Else every later `initial` would open it again.
    native.clearLastNotificationResponse();
    return { data: response.notification.request.content.data ?? {} };
  }

  return {
    async nameMessages(name) {
      // Only a message of high importance pops up. A channel that is there just changes its name.
      await native.setNotificationChannelAsync(Constants.expoConfig?.extra?.messageChannel, {
        name,
        importance: native.AndroidImportance.HIGH,
      });
    },
    async permission(ask) {
      const { granted, canAskAgain } = await native.getPermissionsAsync();
      if (granted || !ask || !canAskAgain) return granted;
      return (await native.requestPermissionsAsync()).granted;
    },
    async token() {
      lastRead = String((await native.getDevicePushTokenAsync()).data);
      return lastRead;
    },
    onToken(listener) {
      const subscription = native.addPushTokenListener(({ data }) => {
        // Android announces every token that was read as a new one.
        if (data !== lastRead) listener(String(data));
      });
      return () => subscription.remove();
    },
    onOpen(listener) {
      const subscription = native.addNotificationResponseReceivedListener((response) =>
        listener(taken(response)),
      );
      return () => subscription.remove();
    },
    async initial() {
      const response = native.getLastNotificationResponse();
      return response && taken(response);
    },
  };
}
