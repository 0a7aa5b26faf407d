import { keyValueStore } from '../../platform/keyValueStore';
import type { TextStore } from '../../platform/textStores';

/** For records whose owner must see every failure itself. */
export const readingRecoveryStorage: TextStore = keyValueStore;
