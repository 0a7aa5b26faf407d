import { Linking } from 'react-native';

/** Whether some app on this device takes the address. */
export const canOpenUrl = (url: string): Promise<boolean> => Linking.canOpenURL(url);

/** Hands the address to the system; rejects when nothing takes it. */
export const openUrl = async (url: string): Promise<void> => {
  await Linking.openURL(url);
};

/** Hears the links that reach the running app. Returns how to stop. */
export function onIncomingLink(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}
