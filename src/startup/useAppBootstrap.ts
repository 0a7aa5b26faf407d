import { useEffect, useState } from 'react';
import { type ConfigIssue, readAppConfig, validateAppConfig } from '../core/config/appConfig';
import { setLogLevel } from '../core/logging/logger';
import { hideSplash } from '../platform/splash';
import { restoreStartupCache } from './restoreStartupCache';

/** Time for the first screen to be drawn under the splash screen. */
const SPLASH_LINGER_MS = 120;

interface AppBootstrap {
  /** Stored content is back, or has taken too long. */
  readonly isReady: boolean;
  readonly configIssues: ConfigIssue[];
}

export function useAppBootstrap(): AppBootstrap {
  const [isReady, setReady] = useState(false);
  const config = readAppConfig();
  const { logLevel } = config;

  useEffect(() => {
    let current = true;
    const finish = () => {
      if (current) setReady(true);
    };
    restoreStartupCache().then(finish, finish);
    return () => {
      current = false;
    };
  }, []);

  useEffect(() => setLogLevel(logLevel), [logLevel]);

  useEffect(() => {
    if (!isReady) return undefined;
    const timer = setTimeout(hideSplash, SPLASH_LINGER_MS);
    return () => clearTimeout(timer);
  }, [isReady]);

  return { isReady, configIssues: validateAppConfig(config) };
}
