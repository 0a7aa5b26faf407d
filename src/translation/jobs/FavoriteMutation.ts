import type { FavoriteState } from './translationTypes';

// A failed write may have been applied all the same, so its own error decides nothing: the state is
// read back, and until that has succeeded once no further write goes out for the item.

type FavoriteCall = () => Promise<FavoriteState>;

const failure = (code: string, message: string) => Object.assign(new Error(message), { code });

/** Turns favourites of one account on and off, one toggle per item at a time. */
export class FavoriteMutation {
  /** What was asked for by writes whose outcome is still open. */
  readonly unknown = new Map<string, boolean>();
  readonly flights = new Map<string, Promise<FavoriteState>>();

  constructor(readonly account: string | null) {}

  run(
    key: string,
    desired: boolean,
    write: FavoriteCall,
    readBack: FavoriteCall,
  ): Promise<FavoriteState> {
    const running = this.flights.get(key);
    if (running) return running;
    const flight = this.perform(key, desired, write, readBack);
    const land = () => this.flights.delete(key);
    this.flights.set(key, flight);
    flight.then(land, land);
    return flight;
  }

  private async perform(
    key: string,
    desired: boolean,
    write: FavoriteCall,
    readBack: FavoriteCall,
  ) {
    const earlier = this.unknown.get(key);
    if (earlier !== undefined) return this.reconcile(key, earlier, readBack);
    try {
      return await write();
    } catch {
      this.unknown.set(key, desired);
      return this.reconcile(key, desired, readBack);
    }
  }

  private async reconcile(key: string, desired: boolean, readBack: FavoriteCall) {
    let result: FavoriteState;
    try {
      result = await readBack();
    } catch {
      throw failure('FAVORITE_RESULT_UNKNOWN', 'Favorite result not confirmed');
    }
    this.unknown.delete(key);
    if (result.bookmarked !== desired) {
      throw failure('FAVORITE_WRITE_FAILED', 'Favorite operation did not complete');
    }
    return result;
  }
}
