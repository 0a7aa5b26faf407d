import type { TextStore } from './textStores';

// The phone's encrypted store. Keys consist of letters, digits, ".", "-" and "_"; others are refused.
// The native module is loaded with the first call, so that what merely imports this file stays light.
const storage = () => require('expo-secure-store') as typeof import('expo-secure-store');

/** The start waits for what is read here, so all of them together stay below a second. */
const PAUSES_MS = [150, 600];

/** Android's key store fails now and then while the phone is busy, and works a moment later. */
async function patiently<Result>(operation: () => Promise<Result>): Promise<Result> {
  for (const pause of PAUSES_MS) {
    try {
      return await operation();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  }
  return operation();
}

export const secureStore: TextStore = {
  getItem: (key) => patiently(async () => storage().getItemAsync(key)),
  setItem: (key, value) => patiently(async () => storage().setItemAsync(key, value)),
  removeItem: (key) => patiently(async () => storage().deleteItemAsync(key)),
};
