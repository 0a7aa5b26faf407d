// All that a run knows of the world around it, and the one answer that follows: may it work now?
import type { QueryClient } from '@tanstack/react-query';
import { preloadRuntime } from '../../core/http/preloadRuntime';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import type { PublicImageCache } from '../../core/images/publicImageCache';
import type { NetworkState } from '../../core/network/networkState';
import type { TabEntry } from '../../navigation/entries/tabEntries';
import { type TabTarget, tabReadiness } from '../../navigation/readiness/tabReadiness';
import { targetForTab } from '../../navigation/readiness/targetForTab';
import type { LocationSnapshot } from '../../social/location/locationSnapshot';
import type { PreloadViewport } from './recipes/geometry';
import type { PreloadContext } from './recipes/PreloadContext';

/** How long a person must have left the app alone, and the pause between two pieces of work. */
export const QUIET_MS = 300;

/** What the tabs were last drawn with. */
export interface CurrentValues {
  readonly activeTab: string;
  /** No other screen lies over the tabs. */
  readonly focused: boolean;
  /** Nothing may be sent: the start is not confirmed, or the session is being restored. */
  readonly readOnly: boolean;
  readonly language: LanguageCode;
  readonly location: { readonly snapshot: LocationSnapshot; readonly allowed: boolean };
  readonly partnerLocationAllowed: () => boolean;
  readonly viewport: PreloadViewport;
  readonly prepareScene: ((target: TabTarget) => void) | undefined;
}

interface PreloadScope {
  readonly baseUrl: string;
  readonly account: string;
  readonly generation: number;
  /** Also while the same session is being restored. */
  readonly holds: () => boolean;
}

export interface PreloadServices {
  readonly now: () => number;
  readonly random: () => number;
  readonly whenIdle: (step: () => void) => () => void;
  readonly isInputQuiet: () => boolean;
  readonly onMemoryWarning: (listener: () => void) => () => void;
  readonly network: Pick<NetworkState, 'getSnapshot' | 'subscribe'>;
  readonly images: Pick<
    PublicImageCache,
    'has' | 'prefetch' | 'subscribe' | 'setRequired' | 'clear'
  >;
  readonly anchor: PreloadContext['anchor'];
}

export interface RunSetup {
  readonly client: QueryClient;
  readonly scope: PreloadScope;
  readonly tabs: readonly TabEntry[];
  readonly inbox: PreloadContext['chat'];
  readonly values: () => CurrentValues;
  readonly services: PreloadServices;
}

export const isDiscovery = (target: string) => target === 'partner' || target === 'dates';

/** The section that the discover tab shows, then the other. */
export const discoverySections = (): readonly [TabTarget, TabTarget] =>
  tabReadiness.discoverySection() === 'dates' ? ['dates', 'partner'] : ['partner', 'dates'];

function targetsOf(entry: TabEntry): TabTarget[] {
  if (entry === 'discover') return ['partner', 'dates'];
  return entry === 'translate' ? [] : [entry];
}

export class Situation {
  readonly client: QueryClient;
  readonly services: PreloadServices;
  readonly targets: readonly TabTarget[];
  alive = true;
  /** The person has rested on the selected tab for long enough. */
  quiet = false;
  /** Memory was given back, and the app has not recovered since. */
  pressure = false;

  constructor(private readonly setup: RunSetup) {
    this.client = setup.client;
    this.services = setup.services;
    this.targets = setup.tabs.flatMap(targetsOf);
  }

  get values(): CurrentValues {
    return this.setup.values();
  }

  get selection(): string {
    return tabReadiness.selected() || targetForTab(this.values.activeTab);
  }

  readonly isCurrent = (): boolean => this.alive && this.setup.scope.holds();

  readonly isPermitted = (): boolean => this.obstacles().length === 0;

  obstacles(): string[] {
    const { focused, readOnly } = this.values;
    const { foreground, connectivity, restricted } = this.services.network.getSnapshot();
    return [
      !focused && 'navigation-focus',
      !foreground && 'background',
      readOnly && 'read-only',
      !tabReadiness.ready(tabReadiness.selected()) && 'page-not-ready',
      preloadRuntime.foregroundActions() > 0 && 'user-action',
      connectivity === 'offline' && 'offline',
      restricted && 'restricted',
      this.pressure && 'memory-pressure',
      !this.isCurrent() && 'scope',
    ].filter((obstacle) => obstacle !== false);
  }

  includes(target: TabTarget): boolean {
    if (!this.targets.includes(target)) return false;
    return !isDiscovery(target) || this.values.partnerLocationAllowed();
  }

  context(): PreloadContext {
    const { scope, inbox } = this.setup;
    const { language, location, viewport } = this.values;
    return {
      account: scope.account,
      generation: scope.generation,
      language,
      locationRevision: location.snapshot.revision,
      partnerLocationAllowed: () => this.values.partnerLocationAllowed(),
      chat: inbox,
      viewport,
      anchor: this.services.anchor,
    };
  }
}
