import { createLatest } from '../../core/async/latest';
import { createStore } from '../../core/state/store';
import {
  distinctCharacters,
  type RadicalCatalogItem,
  type RadicalCharacterPage,
} from '../data/hanziRecords';

interface RadicalApi {
  catalog(signal: AbortSignal): Promise<RadicalCatalogItem[]>;
  page(
    radical: string,
    strokeCount: number | undefined,
    offset: number,
    signal: AbortSignal,
  ): Promise<RadicalCharacterPage>;
}

export interface RadicalState {
  readonly radicals: readonly RadicalCatalogItem[];
  readonly catalogLoading: boolean;
  readonly catalogError: boolean;
  /** Why the catalogue is missing or old, until a read succeeds. */
  readonly readError: unknown;
  readonly radical: string | null;
  /** None for all. */
  readonly strokeCount: number | undefined;
  readonly items: RadicalCharacterPage['items'];
  readonly loading: boolean;
  readonly error: boolean;
  readonly hasMore: boolean;
  readonly nextOffset: number;
}

const NO_PAGE = { items: [], loading: false, error: false, hasMore: false, nextOffset: 0 };

/** The server takes no filter above it. */
const MOST_STROKES = 100;

export const strokeFilters = ({ radicals, radical }: RadicalState): number[] =>
  radicals
    .find((one) => one.radical === radical)
    ?.strokeCounts.filter((count) => count <= MOST_STROKES) ?? [];

export class RadicalFlow {
  private readonly store = createStore<RadicalState>({
    ...NO_PAGE,
    radicals: [],
    catalogLoading: false,
    catalogError: false,
    readError: null,
    radical: null,
    strokeCount: undefined,
  });
  readonly subscribe = this.store.subscribe;
  readonly getSnapshot = this.store.getSnapshot;

  private readonly catalogs = createLatest();
  private readonly pages = createLatest();

  constructor(private readonly api: RadicalApi) {}

  readonly refresh = async (): Promise<void> => {
    const { signal, isCurrent } = this.catalogs.begin();
    this.store.update({ catalogLoading: true, catalogError: false });
    const [read] = await Promise.allSettled([this.api.catalog(signal)]);
    if (!isCurrent()) return;
    const { radical, items, loading } = this.getSnapshot();
    if (read.status === 'rejected') {
      this.store.update({ catalogError: true, readError: read.reason, catalogLoading: false });
      // A first page that was cut off by leaving would otherwise read as "nothing found".
      if (items.length === 0 && !loading) await this.load(0);
      return;
    }
    const radicals = read.value;
    this.store.update({ radicals, readError: null, catalogLoading: false });
    await (radicals.some((one) => one.radical === radical) ? this.load(0) : this.select(null));
  };

  readonly select = (radical: string | null): Promise<void> => {
    this.pages.cancel();
    this.store.update({ ...NO_PAGE, radical, strokeCount: undefined });
    return this.load(0);
  };

  readonly filter = (strokeCount?: number): Promise<void> => {
    this.store.update({ strokeCount });
    return this.load(0);
  };

  readonly more = async (): Promise<void> => {
    if (this.getSnapshot().hasMore) await this.retry();
  };

  /** A page that fails leaves `nextOffset` where it was asked for. */
  readonly retry = async (): Promise<void> => {
    const { loading, nextOffset } = this.getSnapshot();
    if (!loading) await this.load(nextOffset);
  };

  readonly suspend = (): void => {
    this.dispose();
    this.store.update({ catalogLoading: false, loading: false });
  };

  readonly dispose = (): void => {
    this.catalogs.cancel();
    this.pages.cancel();
  };

  private async load(offset: number): Promise<void> {
    const { radical, strokeCount } = this.getSnapshot();
    if (radical === null) return;
    const { signal, isCurrent } = this.pages.begin();
    this.store.update({ ...(offset === 0 && NO_PAGE), loading: true, error: false });
    try {
      const page = await this.api.page(radical, strokeCount, offset, signal);
      if (!isCurrent()) return;
      this.store.update({
        items: distinctCharacters([...this.getSnapshot().items, ...page.items]),
        hasMore: page.hasMore,
        nextOffset: page.nextOffset,
        loading: false,
      });
    } catch {
      if (isCurrent()) this.store.update({ error: true, loading: false });
    }
  }
}
