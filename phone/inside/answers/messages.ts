// Push messages. The provider's own service shows them; the app hears of a tap.
import type { Tap } from '../../device';
import { device, time } from '../outside';
import { live } from './live';
import { askPermission, permission } from './permissions';

const IMPORTANCE = { android: { importance: 3 } };
const TOKEN = 'phone-push-token';

const responseTo = (data: Tap) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: {
    date: time.now(),
    request: {
      identifier: '0:1',
      trigger: { type: 'push', channelId: null },
      content: { title: null, data: { ...data } },
    },
  },
});

let last = device.openedBy && 'tap' in device.openedBy ? responseTo(device.openedBy.tap) : null;

export function tapMessage(data: Tap): void {
  last = responseTo(data);
  live('ExpoNotificationsEmitter').emit('onDidReceiveNotificationResponse', last);
}

export const messageAnswers = {
  ExpoNotificationPermissionsModule: {
    getPermissionsAsync: () => permission('notifications', IMPORTANCE),
    requestPermissionsAsync: () => askPermission('notifications', IMPORTANCE),
  },
  ExpoNotificationChannelManager: {
    setNotificationChannelAsync(id: string, channel: object) {
      device.channels.set(id, channel);
      return { id, ...channel };
    },
  },
  ExpoPushTokenManager: {
    getDevicePushTokenAsync() {
      const tell = { devicePushToken: TOKEN };
      time.schedule(() => live('ExpoPushTokenManager').emit('onDevicePushToken', tell), 1);
      return TOKEN;
    },
  },
  ExpoNotificationsEmitter: {
    getLastNotificationResponse: () => last,
    clearLastNotificationResponse() {
      last = null;
    },
  },
  NotificationsServerRegistrationModule: {
    getInstallationIdAsync: () => 'phone',
    getRegistrationInfoAsync: () => null,
    setRegistrationInfoAsync() {},
  },
};
