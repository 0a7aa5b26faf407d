import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';

const root = resolve(__dirname, '..');

type Attributes = Readonly<Record<string, string>>;

interface Activity {
  readonly $: Attributes;
  readonly 'intent-filter': readonly { readonly data?: readonly { readonly $: Attributes }[] }[];
}

interface Introspection {
  readonly _internal: {
    readonly modResults: {
      readonly android: {
        readonly manifest: {
          readonly manifest: {
            readonly application: readonly { readonly activity: readonly Activity[] }[];
          };
        };
      };
    };
  };
}

/** The app's window, as the APK declares it that is built with these values. */
export function mainActivity(buildValues: Readonly<Record<string, string>> = {}): Activity {
  const expo = resolve(root, 'node_modules/.bin/expo');
  const said = execFileSync(expo, ['config', '--type', 'introspect', '--json'], {
    cwd: root,
    encoding: 'utf8',
    env: { ...process.env, ...buildValues, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const { manifest } = (JSON.parse(said) as Introspection)._internal.modResults.android.manifest;
  const main = manifest.application[0]?.activity.find(
    ({ $ }) => $['android:name'] === '.MainActivity',
  );
  if (!main) throw new Error('The manifest has no main activity.');
  return main;
}

/** The changes of the system's settings that leave the app's window standing. */
export const followedChanges = (): string[] =>
  mainActivity().$['android:configChanges']?.split('|') ?? [];
