import { Share } from 'react-native';

/** Offers a text to the system's share sheet. Closing the sheet is no failure. */
export async function shareText(message: string): Promise<void> {
  await Share.share({ message });
}
