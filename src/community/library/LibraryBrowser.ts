// What the in-app photo library shows and has selected. It reads only while it is active, so that
// nothing disturbs the drawer's way in or out.
import { createLatest } from '../../core/async/latest';
import { createStore, type Store } from '../../core/state/store';
import type {
  LibraryPhoto,
  PhotoAlbum,
  PhotoLibrary,
  PhotoPage,
  PhotoPermission,
} from '../../platform/photoLibraryTypes';
import type { PostPhotoPick, PostPhotoSelectionRequest } from './photoSelection';

export const POST_PHOTO_FIRST_PAGE = 18;
const LATER_PAGE = 90;
/**
 * Covers are read in groups of this size, so a long list of albums does not start all its reads at
 * once.
 */
const COVERS_AT_ONCE = 4;

export interface LibraryState {
  readonly photos: readonly LibraryPhoto[];
  /** Of the whole library, whichever album is shown. */
  readonly total: number;
  readonly permission: PhotoPermission | null;
  readonly loading: boolean;
  readonly album: PhotoAlbum | null;
  readonly albums: readonly PhotoAlbum[];
  readonly covers: Readonly<Record<string, string>>;
  readonly selection: readonly LibraryPhoto[];
  readonly busy: boolean;
  /** `operation`: something that the person asked for has failed, not a read. */
  readonly failure: { readonly error: unknown; readonly operation: boolean } | null;
  /**
   * Set by an attempt to select beyond `remaining`, and cleared by the next change that succeeds.
   */
  readonly limitShown: boolean;
}

export interface LibraryPorts
  extends Pick<PostPhotoSelectionRequest, 'remaining' | 'preview' | 'prepare' | 'select'> {
  /**
   * `requestPermission` is called detached from this object, so an implementation must not rely on
   * `this`.
   */
  readonly library: PhotoLibrary;
  /** Null when the person takes no photo. */
  readonly takePhoto: () => Promise<readonly PostPhotoPick[] | null>;
}

export class LibraryBrowser {
  private readonly store: Store<LibraryState>;
  /**
   * Page and album reads are tracked apart: choosing an album outdates the pages but leaves a
   * running read of the album list alone.
   */
  private readonly pageReads = createLatest();
  private readonly albumReads = createLatest();
  /**
   * Holds the cursor for the next page. Undefined means there is nothing to continue from.
   */
  private lastPage: PhotoPage | undefined;
  private alive = true;
  private active = false;
  private covered = false;
  /** What the composer has read ahead still stands for the library. */
  private untouched = true;
  private loadingMore = false;
  /**
   * Outlives a moment in which reading is not possible; `loadWanted` takes it up later.
   */
  private moreWanted = false;
  /** The camera or a system dialog of ours is up, which sends the app to the background. */
  private errands = 0;
  private leftOnErrand = false;

  /**
   * Reads nothing yet. With a preview page the first snapshot already has photos and is not
   * loading.
   */
  constructor(private readonly ports: LibraryPorts) {
    const { page, permission = null } = ports.preview ?? {};
    this.lastPage = page;
    this.store = createStore<LibraryState>({
      photos: page?.assets ?? [],
      total: page?.totalCount ?? 0,
      permission,
      loading: !page,
      album: null,
      albums: [],
      covers: {},
      selection: [],
      busy: false,
      failure: null,
      limitShown: false,
    });
  }

  readonly getSnapshot = (): LibraryState => this.store.getSnapshot();
  readonly subscribe = (listener: () => void) => this.store.subscribe(listener);

  /**
   * Undoes `dispose`, so the same browser can be set up again. Reading still waits for
   * `setActive`.
   */
  activate(): void {
    this.alive = true;
  }

  /**
   * A hand-over already running goes on, but no longer reaches the composer.
   */
  dispose(): void {
    this.alive = false;
    this.setActive(false);
  }

  setActive(active: boolean): void {
    // A repeated value must not start a second load.
    if (active === this.active) return;
    this.active = active;
    this.albumReads.cancel();
    if (active) void this.load(true);
    else this.pageReads.cancel();
  }

  /** The album panel lies over the grid. */
  setCovered(covered: boolean): void {
    this.covered = covered;
    void this.loadWanted();
  }

  chooseAlbum(album: PhotoAlbum | null): void {
    if (album?.id === this.getSnapshot().album?.id) return;
    // The preview belongs to the whole library, so it may not fill in for an album. While
    // inactive, the album is only stored and the next activation loads it.
    this.untouched = false;
    this.store.update({ album });
    void this.load(false);
  }

  readonly wantMore = (): void => {
    this.moreWanted = true;
    void this.loadWanted();
  };

  readonly toggle = (photo: LibraryPhoto): void => {
    const { selection, busy } = this.getSnapshot();
    if (busy) return;
    const others = selection.filter(({ id }) => id !== photo.id);
    // Equal lengths mean the photo was not selected, so this tap adds it. With `remaining` at 2
    // and two selected, a third changes only `limitShown`, while a tap on a selected one removes
    // it.
    const adds = others.length === selection.length;
    if (adds && selection.length >= this.ports.remaining) this.store.update({ limitShown: true });
    else this.store.update({ limitShown: false, selection: adds ? [...others, photo] : others });
  };

  readonly finish = async (): Promise<void> => {
    // Shares the path of `capture`, with an empty list in place of shots.
    if (this.getSnapshot().selection.length > 0) await this.handOver(async () => []);
  };

  readonly capture = async (): Promise<void> => {
    // With a full selection there is no room for a shot, so the camera does not open.
    if (this.getSnapshot().selection.length >= this.ports.remaining) return;
    await this.handOver(() => this.onErrand(this.ports.takePhoto));
  };

  readonly extendAccess = (): Promise<void> =>
    this.operate(async () => {
      await this.onErrand(() => this.ports.library.extendAccess());
      // Needed here because `appReturned` skips its reload for an errand, and the set of permitted
      // photos may have changed.
      this.reload();
    });

  /** Runs something that the person asked for, and shows its failure. */
  async operate(work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (error) {
      this.store.update({ failure: { error, operation: true } });
    }
  }

  appLeft(): void {
    this.leftOnErrand = this.errands > 0;
  }

  /** An errand may be over before the return is reported; reloading then would ask again for ever. */
  appReturned(): void {
    // The count covers an errand that is still running, the flag one that ended before the return.
    if (!this.leftOnErrand && this.errands === 0) this.reload();
    this.leftOnErrand = false;
  }

  private reload(): void {
    this.untouched = false;
    // `load` begins a new album read only when access is granted. Without this, an older read
    // could still fill in albums after access was withdrawn.
    this.albumReads.cancel();
    void this.load(true);
  }

  private async onErrand<Result>(work: () => Promise<Result>): Promise<Result> {
    this.errands += 1;
    try {
      return await work();
    } finally {
      // In `finally`, since a count left above zero by a failed errand would stop later returns
      // from reloading.
      this.errands -= 1;
    }
  }

  /** Gives the selection and then the shots to the composer; nothing when `shoot` gives null. */
  private async handOver(shoot: LibraryPorts['takePhoto']): Promise<void> {
    const { selection, busy } = this.getSnapshot();
    // Keeps a second tap from handing over the same photos twice.
    if (busy) return;
    this.store.update({ busy: true, failure: null });
    await this.operate(async () => {
      const shots = await shoot();
      if (!shots) return;
      // One after another, and before `select`: if a photo cannot be opened, the composer gets
      // nothing and the selection stays for another try.
      for (const photo of selection) await this.ports.library.open(photo);
      const picks = selection.map(({ id, uri, width, height }) => ({ id, uri, width, height }));
      if (this.alive) this.ports.select([...picks, ...shots]);
    });
    // Reached after a failure too, because `operate` catches it.
    this.store.update({ busy: false });
    // Takes up a wish for more that came while `busy` held it back.
    void this.loadWanted();
  }

  private async load(withAlbums: boolean): Promise<void> {
    if (!this.active) return;
    // From here on, earlier page reads count as outdated and their results are dropped.
    const { isCurrent } = this.pageReads.begin();
    // Only the first load may use what was read ahead; the flag is spent even if that load fails.
    const mayUsePreview = this.untouched;
    this.untouched = false;
    // An outdated page read leaves this flag alone when it ends, so it has to be cleared here or
    // paging would stay blocked.
    this.loadingMore = false;
    if (!(mayUsePreview && this.ports.preview)) {
      this.lastPage = undefined;
      this.store.update({ photos: [], loading: true, failure: null });
      try {
        await this.readFirstPage(mayUsePreview, isCurrent);
      } catch (error) {
        if (isCurrent()) this.store.update({ failure: { error, operation: false } });
      }
      // A newer load owns `loading` by now, and clearing it would end that load's loading state
      // early.
      if (!isCurrent()) return;
      this.store.update({ loading: false });
    }
    if (withAlbums && this.getSnapshot().permission?.granted) void this.readAlbums();
    void this.loadWanted();
  }

  /**
   * Checks `isCurrent` after each wait, so a change of album or a deactivation stops it before it
   * writes. A refused permission is stored too, and leaves the photos empty.
   */
  private async readFirstPage(mayUsePreview: boolean, isCurrent: () => boolean): Promise<void> {
    const { library, prepare } = this.ports;
    const { album } = this.getSnapshot();
    const prepared = mayUsePreview ? await prepare?.() : undefined;
    if (!isCurrent()) return;
    // A prepared permission saves the request. Otherwise the request counts as an errand, because
    // its dialog can send the app to the background.
    const permission = prepared?.permission ?? (await this.onErrand(library.requestPermission));
    if (!isCurrent()) return;
    this.store.update({ permission });
    if (!permission.granted) return;
    const page =
      prepared?.page ?? (await library.page({ first: POST_PHOTO_FIRST_PAGE, albumId: album?.id }));
    if (!isCurrent()) return;
    this.lastPage = page;
    // An album's page counts only that album, so `total` changes only when the whole library is
    // shown.
    this.store.update({ photos: page.assets, ...(!album && { total: page.totalCount }) });
  }

  private async loadWanted(): Promise<void> {
    const { loading, busy, album } = this.getSnapshot();
    // While any of these holds, the wish is kept. It is spent on the next line even if no page
    // follows, as when one is already being read or the last has been reached.
    if (!this.moreWanted || !this.active || loading || busy || this.covered) return;
    this.moreWanted = false;
    if (this.loadingMore || !this.lastPage?.hasNextPage) return;
    // Joins the current read instead of beginning one: a later page continues the same list, and a
    // new first page outdates both.
    const { isCurrent } = this.pageReads.current();
    this.loadingMore = true;
    try {
      const after = this.lastPage.endCursor;
      const page = await this.ports.library.page({ first: LATER_PAGE, after, albumId: album?.id });
      if (!isCurrent()) return;
      const { photos } = this.getSnapshot();
      // Pages may overlap if the library shifts between reads. With a and b shown, a page of b and
      // c adds only c.
      const shown = new Set(photos.map(({ id }) => id));
      this.lastPage = page;
      this.store.update({ photos: [...photos, ...page.assets.filter(({ id }) => !shown.has(id))] });
    } catch (error) {
      if (isCurrent()) this.store.update({ failure: { error, operation: false } });
    } finally {
      // If outdated, the flag belongs to the newer load and may already stand for its own page
      // read.
      if (isCurrent()) this.loadingMore = false;
    }
  }

  private async readAlbums(): Promise<void> {
    const { library } = this.ports;
    const { isCurrent } = this.albumReads.begin();
    try {
      const albums = await library.albums();
      if (isCurrent()) this.store.update({ albums });
      const covers: Record<string, string> = {};
      // Ten albums are read as 4, 4 and 2, with the covers published after each group. A cancelled
      // or newer read ends the loop before the next group.
      for (let from = 0; from < albums.length && isCurrent(); from += COVERS_AT_ONCE) {
        // An album whose cover cannot be read is listed without one.
        await Promise.allSettled(
          albums.slice(from, from + COVERS_AT_ONCE).map(async ({ id }) => {
            const [photo] = (await library.page({ first: 1, albumId: id })).assets;
            if (photo) covers[id] = photo.thumbnail;
          }),
        );
        // Published as a copy, since later groups go on writing to `covers` and would otherwise
        // change a snapshot already handed out.
        if (isCurrent()) this.store.update({ covers: { ...covers } });
      }
    } catch (error) {
      if (isCurrent()) this.store.update({ failure: { error, operation: false } });
    }
  }
}
