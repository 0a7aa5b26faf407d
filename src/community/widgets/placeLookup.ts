import { createLatest } from '../../core/async/latest';
import { createStore } from '../../core/state/store';
import type { GeocodedAddress } from '../../platform/locationTypes';
import type { locationFacade } from '../../social/location/locationFacade';
import { characterCount } from '../../ui/fields/textField';
import { MAX_PLACE_NAME } from './postLimits';

const LOOKUP_TIMEOUT_MS = 15_000;

type Locator = Pick<
  typeof locationFacade,
  'locationPermission' | 'requestLocationPermission' | 'currentPosition' | 'reverseGeocodePosition'
>;

interface PlaceLookupState {
  readonly text: string;
  readonly loading: boolean;
  /** Why the last look-up gave no name. */
  readonly issue: 'permission' | 'location' | null;
}

export const isPlaceName = (name: string): boolean =>
  name !== '' && characterCount(name) <= MAX_PLACE_NAME && !/\p{Cc}/u.test(name);

export function placeNameOf(address: GeocodedAddress = {}): string {
  const parts = [
    address.city ?? address.district ?? address.region,
    address.name ?? address.street,
  ];
  const name = [...new Set(parts)].filter(Boolean).join(' · ');
  return [...name].slice(0, MAX_PLACE_NAME).join('');
}

/** The place field of a post: typed, or filled once from where the phone is. */
export function createPlaceLookup(text: string, locator: Locator) {
  const store = createStore<PlaceLookupState>({ text, loading: false, issue: null });
  const lookups = createLatest();
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Ends whatever runs, so that nothing of it arrives later. */
  function end(outcome: Partial<PlaceLookupState> = {}): void {
    clearTimeout(timer);
    lookups.cancel();
    store.update({ ...outcome, loading: false });
  }

  async function find(signal: AbortSignal): Promise<string> {
    let permission = await locator.locationPermission();
    if (!permission.granted && !signal.aborted) {
      permission = await locator.requestLocationPermission();
    }
    if (signal.aborted) return '';
    if (!permission.granted) throw new Error('permission');
    const { coords } = await locator.currentPosition(undefined, signal);
    if (signal.aborted) return '';
    const [address] = await locator.reverseGeocodePosition(coords);
    return placeNameOf(address);
  }

  return {
    getSnapshot: store.getSnapshot,
    subscribe: store.subscribe,
    stop: () => end(),
    dispose: () => end(),
    type: (typed: string) => end({ text: typed, issue: null }),

    async locate(): Promise<void> {
      if (store.getSnapshot().loading) return;
      const { signal, isCurrent } = lookups.begin();
      store.update({ loading: true, issue: null });
      timer = setTimeout(() => end({ issue: 'location' }), LOOKUP_TIMEOUT_MS);
      try {
        const name = await find(signal);
        if (isCurrent()) end(name ? { text: name } : { issue: 'location' });
      } catch (failure) {
        const refused = failure instanceof Error && failure.message === 'permission';
        if (isCurrent()) end({ issue: refused ? 'permission' : 'location' });
      }
    },
  };
}
