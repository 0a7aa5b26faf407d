import { Linking } from 'react-native';

/** Whether some app on this device takes the address. */
export const canOpenUrl = (url: string): Promise<boolean> => Linking.canOpenURL(url);

/** Hands the address to the system; rejects when nothing takes it. */
export const openUrl = async (url: string): Promise<void> => {
  await Linking.openURL(url);
};
