import { preloadRuntime } from '../../core/http/preloadRuntime';
import { networkState } from '../../core/network/networkState';
import { isPrepared, tabReadiness } from '../../navigation/readiness/tabReadiness';
import { targetForTab } from '../../navigation/readiness/targetForTab';
import type { PresentationEntry } from '../../ui/gradient/surfaceCalls';
import type { PreparedTabPresentation as Presentation } from '../../ui/tabBar/preparedContexts';

/** How long a presented tab may wait for the navigator to follow. */
const REVERT_MS = 250;

type Host = Parameters<Presentation['registerHost']>[1];
type Artwork = Parameters<Presentation['registerArtwork']>[1];

/**
 * Has the native side show a prepared tab at once, and the former one again when the navigator
 * does not follow. It belongs to one account: nothing is shown once `isCurrent` says no.
 */
export class PreparedTabPresentation implements Presentation {
  private readonly hosts = new Map<string, Host>();
  private readonly artwork = new Map<string, Artwork>();
  /** The tab that the navigator shows. */
  private current = '';
  private pending = '';
  private disposed = false;
  private revert: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly show: (entries: readonly PresentationEntry[]) => unknown,
    private readonly isCurrent: () => boolean = () => true,
  ) {}

  activate(): void {
    this.disposed = false;
  }

  registerHost(tab: string, host: Host): () => void {
    this.hosts.set(tab, host);
    // A scene that comes late takes the look that it should have by now.
    this.apply(this.pending || this.current);
    return () => {
      if (this.hosts.get(tab) !== host) return;
      this.hosts.delete(tab);
      if (this.pending === tab) this.cancel();
    };
  }

  registerArtwork(tab: string, artwork: Artwork): () => void {
    this.artwork.set(tab, artwork);
    return () => {
      if (this.artwork.get(tab) === artwork) this.artwork.delete(tab);
    };
  }

  isPending(): boolean {
    return this.pending !== '';
  }

  present(tab: string): boolean {
    const manifest = tabReadiness.snapshot().targets.get(targetForTab(tab));
    const { foreground } = networkState.getSnapshot();
    if (!this.mayShow() || !foreground || !this.hosts.has(tab)) return false;
    if (!manifest || !isPrepared(manifest)) return false;
    this.pending = tab;
    this.apply(tab);
    clearTimeout(this.revert);
    this.revert = setTimeout(() => this.cancel(), REVERT_MS);
    preloadRuntime.record({ event: `present-prepared:${tab}` });
    return true;
  }

  confirm(tab: string): void {
    this.current = tab;
    this.settle();
    this.apply(tab);
  }

  cancel(): void {
    this.confirm(this.current);
  }

  dispose(): void {
    this.disposed = true;
    this.settle();
    this.hosts.clear();
    this.artwork.clear();
  }

  private settle(): void {
    this.pending = '';
    clearTimeout(this.revert);
  }

  private mayShow(): boolean {
    return !this.disposed && this.isCurrent();
  }

  private apply(tab: string): void {
    if (tab === '' || !this.mayShow()) return;
    const settled = this.isPending() ? 0 : 1;
    const entries: PresentationEntry[] = [];
    for (const [name, host] of this.hosts) {
      const tag = host();
      if (tag !== null) entries.push(name === tab ? [tag, 1, settled] : [tag, 0, 0]);
    }
    for (const [name, artwork] of this.artwork) entries.push(...artwork(name === tab));
    if (entries.length > 0) this.show(entries);
  }
}
