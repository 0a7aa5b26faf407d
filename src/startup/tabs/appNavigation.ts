import { readAppConfig } from '../../core/config/appConfig';
import { httpClient } from '../../core/http/httpClient';
import { keyValueStore } from '../../platform/keyValueStore';
import { AppNavigationCache } from './AppNavigationCache';
import { NAVIGATION_SCHEMA } from './navigationConfiguration';
import { recordAppNavigationEvent } from './trace';

export const appNavigationCache = new AppNavigationCache(keyValueStore, {
  server: httpClient.baseUrl,
  environment: readAppConfig().appEnv,
  platform: 'android',
});

/** The tab configuration of this process; the same record from activation on. */
export const activeNavigation = appNavigationCache.snapshot;

export const appNavigationApi = {
  async check(knownVersion: number): Promise<unknown> {
    const { data } = await httpClient.get('/api/v1/platform/app-navigation', {
      query: { schema_version: NAVIGATION_SCHEMA, known_version: knownVersion },
      skipAuth: true,
      timeoutMs: 5000,
      strictEnvelope: true,
    });
    return data;
  },
};

export async function checkAppNavigationUpdate(): Promise<boolean> {
  const result = await appNavigationCache.check((version) => {
    recordAppNavigationEvent({ event: 'request-start', version });
    return appNavigationApi.check(version);
  });
  recordAppNavigationEvent({ event: 'request-complete', result });
  return result;
}
