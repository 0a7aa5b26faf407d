import type { LogLevel } from '../logging/logger';

/** The build variable that holds the address of the API. */
export const API_URL_VARIABLE = 'EXPO_PUBLIC_API_URL';

export const CONFIG_ERROR_MESSAGE = `应用配置缺失：请设置 ${API_URL_VARIABLE} 后重新启动。Application configuration is missing: set ${API_URL_VARIABLE} and restart.`;

const ENVIRONMENTS = ['development', 'staging', 'production'] as const;
const LOG_LEVELS: readonly LogLevel[] = ['debug', 'info', 'warn', 'error'];

export type AppEnvironment = (typeof ENVIRONMENTS)[number];

export interface AppConfig {
  /** Without a slash at the end; empty when none or no http(s) URL is set. */
  readonly apiBaseUrl: string;
  readonly appEnv: AppEnvironment;
  readonly logLevel: LogLevel;
  readonly isProduction: boolean;
}

export interface ConfigIssue {
  readonly code: 'MISSING_API_BASE_URL' | 'INVALID_API_BASE_URL';
  readonly message: string;
}

export function readAppConfig(): AppConfig {
  // Each variable is written out in full, since only literal accesses are compiled into the app.
  const apiBaseUrl = apiAddress(process.env.EXPO_PUBLIC_API_URL);
  const appEnv = oneOf(ENVIRONMENTS, process.env.EXPO_PUBLIC_APP_ENV, 'development');
  return {
    apiBaseUrl,
    appEnv,
    logLevel: oneOf(LOG_LEVELS, process.env.EXPO_PUBLIC_LOG_LEVEL, 'info'),
    isProduction: appEnv === 'production',
  };
}

/** The last address looked at. The whole app asks for it all the time, and parsing one is slow. */
let known: { readonly value: unknown; readonly address: string } | undefined;

function apiAddress(value: unknown): string {
  if (!known || known.value !== value) {
    const url = text(value).replace(/\/+$/, '');
    known = { value, address: isHttpUrl(url) ? url : '' };
  }
  return known.address;
}

export function validateAppConfig(config: AppConfig): ConfigIssue[] {
  const { apiBaseUrl } = config;
  if (apiBaseUrl === '') {
    return [{ code: 'MISSING_API_BASE_URL', message: `${API_URL_VARIABLE} is not set.` }];
  }
  if (!isHttpUrl(apiBaseUrl)) {
    const message = `API base URL is not a valid http(s) URL: ${apiBaseUrl}`;
    return [{ code: 'INVALID_API_BASE_URL', message }];
  }
  return [];
}

export class AppConfigError extends Error {
  override readonly name = 'AppConfigError';

  constructor(readonly issues: readonly ConfigIssue[]) {
    super(`Invalid application configuration: ${issues.map((i) => i.message).join('; ')}`);
  }
}

function text(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

function oneOf<T extends string>(names: readonly T[], value: unknown, fallback: T): T {
  const wanted = text(value).toLowerCase();
  return names.find((name) => name === wanted) ?? fallback;
}

function isHttpUrl(value: string): boolean {
  try {
    return /^https?:$/.test(new URL(value).protocol);
  } catch {
    return false;
  }
}
