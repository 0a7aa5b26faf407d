import { z } from 'zod';

export const versionSwitch = z.object({
  decision: z.enum(['supported', 'recommended', 'required', 'unavailable']),
  notes: z.string().optional(),
});

const tab = z.enum(['learning', 'translate', 'community', 'discover', 'chats', 'profile']);

export const tabsSwitch = z.object({
  tabs: z.array(tab).min(3).max(6),
  default_tab: tab,
  labels: z
    .partialRecord(tab, z.object({ zh: z.string().optional(), lo: z.string().optional() }))
    .optional(),
});

export const featureSwitch = z.partialRecord(
  z.enum([
    'chat',
    'social_feed',
    'social_discovery',
    'social_discovery_single',
    'social_discovery_list',
  ]),
  z.boolean(),
);

export type VersionSwitch = z.infer<typeof versionSwitch>;
export type TabsSwitch = z.infer<typeof tabsSwitch>;
export type FeatureSwitch = z.infer<typeof featureSwitch>;

/** What the operators of the real backend set for all phones: versions, tabs, features. */
export class Platform {
  version: VersionSwitch = { decision: 'supported' };
  features: Record<string, boolean> = {
    chat: true,
    social_feed: true,
    social_discovery: true,
    social_discovery_single: true,
    social_discovery_list: true,
  };
  /** The tabs that the app has built in, under the version that it gives them. */
  tabs: TabsSwitch = {
    tabs: ['learning', 'translate', 'discover', 'chats', 'profile'],
    default_tab: 'learning',
  };
  tabsVersion = 0;

  constructor(private readonly now: () => number) {}

  setTabs(tabs: TabsSwitch): void {
    this.tabs = tabs;
    // Counted in seconds, so that a phone which remembers an earlier run finds this newer.
    this.tabsVersion = Math.max(this.tabsVersion + 1, Math.floor(this.now() / 1000));
  }

  setFeatures(features: FeatureSwitch): void {
    Object.assign(this.features, features);
  }

  /** A phone takes only newer tabs, so what it remembers of an earlier run is outbid. */
  tabsVersionFor(known: number): number {
    if (known > this.tabsVersion) this.tabsVersion = known + 1;
    return this.tabsVersion;
  }
}
