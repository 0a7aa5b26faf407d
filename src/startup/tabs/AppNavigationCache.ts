import { isRecord } from '../../core/http/envelope';
import type { TextStore } from '../../platform/textStores';
import {
  NAVIGATION_SCHEMA,
  type NavigationConfiguration,
  PROMOTION_NAVIGATION,
  parseNavigationConfiguration,
} from './navigationConfiguration';

interface AppNavigationSource {
  readonly server: string;
  readonly environment: string;
  readonly platform: string;
}

/** Asks the server for a configuration newer than the known version. */
type FetchNavigation = (knownVersion: number) => Promise<unknown>;

/**
 * Keeps the tab configuration from one start to the next. What the process started with stays
 * active until it ends, so the tabs never change under the user; an update waits in the store.
 */
export class AppNavigationCache {
  private readonly key: string;
  private active = PROMOTION_NAVIGATION;
  private activated = false;
  /** The newest configuration known to be active or in the store. */
  private persisted = PROMOTION_NAVIGATION;
  private checking: Promise<boolean> | null = null;

  constructor(
    private readonly storage: Pick<TextStore, 'getItem' | 'setItem'>,
    { server, environment, platform }: AppNavigationSource,
  ) {
    const owner = [server.replace(/\/+$/, ''), environment, platform, NAVIGATION_SCHEMA];
    this.key = `@quorvelin/app-navigation/${encodeURIComponent(JSON.stringify(owner))}`;
  }

  readonly snapshot = (): NavigationConfiguration => this.active;

  async read(): Promise<NavigationConfiguration | null> {
    try {
      return parseCurrent(JSON.parse((await this.storage.getItem(this.key)) ?? 'null'));
    } catch {
      return null;
    }
  }

  /** Fixes the configuration of this process. Only the first call has an effect. */
  activate(candidate: unknown): NavigationConfiguration {
    if (!this.activated) {
      this.activated = true;
      this.active = frozen(parseCurrent(candidate) ?? PROMOTION_NAVIGATION);
      this.persisted = this.active;
    }
    return this.active;
  }

  /** Stores a newer configuration for the next start; true when the store is up to date. */
  check(fetch: FetchNavigation): Promise<boolean> {
    this.checking ??= this.update(fetch).finally(() => {
      this.checking = null;
    });
    return this.checking;
  }

  private async update(fetch: FetchNavigation): Promise<boolean> {
    const known = this.persisted;
    try {
      const answer = await fetch(known.version);
      if (!isRecord(answer)) return false;
      if (answer.changed === false) {
        return answer.schema_version === NAVIGATION_SCHEMA && answer.version === known.version;
      }
      const next = answer.changed === true ? parseCurrent(answer.configuration) : null;
      if (!next || next.version < known.version) return false;
      const text = JSON.stringify(next);
      if (next.version === known.version && text !== JSON.stringify(known)) return false;
      await this.storage.setItem(this.key, text);
      this.persisted = next;
      return true;
    } catch {
      return false;
    }
  }
}

function parseCurrent(value: unknown): NavigationConfiguration | null {
  const configuration = parseNavigationConfiguration(value);
  return configuration?.schema_version === NAVIGATION_SCHEMA ? configuration : null;
}

function frozen(configuration: NavigationConfiguration): NavigationConfiguration {
  const { tabs, labels } = configuration;
  for (const titles of Object.values(labels ?? {})) Object.freeze(titles);
  Object.freeze(labels);
  Object.freeze(tabs);
  return Object.freeze(configuration);
}
