import type { TextStore } from './textStores';

// The phone's encrypted store. Keys consist of letters, digits, ".", "-" and "_"; others are refused.
// The native module is loaded with the first call, so that what merely imports this file stays light.
const storage = () => require('expo-secure-store') as typeof import('expo-secure-store');

export const secureStore: TextStore = {
  getItem: async (key) => storage().getItemAsync(key),
  setItem: async (key, value) => storage().setItemAsync(key, value),
  removeItem: async (key) => storage().deleteItemAsync(key),
};
