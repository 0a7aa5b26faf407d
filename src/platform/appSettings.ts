import { Linking } from 'react-native';

/** Opens the app's page in the system's settings; rejects when that fails. */
export const openAppSettings = async (): Promise<void> => Linking.openSettings();
