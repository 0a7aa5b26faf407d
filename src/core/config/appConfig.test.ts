import { type AppConfig, readAppConfig, validateAppConfig } from './appConfig';

const former = { ...process.env };
afterEach(() => {
  process.env = { ...former };
});

test.each<[string | undefined, string | undefined, string | undefined, Partial<AppConfig>]>([
  [
    ' https://api.example/v//// ',
    ' Production ',
    'WARN',
    {
      apiBaseUrl: 'https://api.example/v',
      appEnv: 'production',
      logLevel: 'warn',
      isProduction: true,
    },
  ],
  [
    'http://localhost:8080',
    'prod',
    'verbose',
    {
      apiBaseUrl: 'http://localhost:8080',
      appEnv: 'development',
      logLevel: 'info',
      isProduction: false,
    },
  ],
  ['wss://api.example', 'staging', undefined, { apiBaseUrl: '', appEnv: 'staging' }],
  ['no address', undefined, undefined, { apiBaseUrl: '', appEnv: 'development' }],
  [undefined, '', '', { apiBaseUrl: '', appEnv: 'development', logLevel: 'info' }],
])('build values %p, %p, %p', (url, environment, level, expected) => {
  process.env = { ...former };
  if (url !== undefined) process.env.EXPO_PUBLIC_API_URL = url;
  if (environment !== undefined) process.env.EXPO_PUBLIC_APP_ENV = environment;
  if (level !== undefined) process.env.EXPO_PUBLIC_LOG_LEVEL = level;

  const config = readAppConfig();

  expect(config).toMatchObject(expected);
  expect(validateAppConfig(config).map((issue) => issue.code)).toEqual(
    expected.apiBaseUrl === '' ? ['MISSING_API_BASE_URL'] : [],
  );
});
