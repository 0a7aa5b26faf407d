import { execFileSync } from 'node:child_process';
import { resolve } from 'node:path';

const root = resolve(__dirname, '..');

interface Introspection {
  readonly _internal: {
    readonly modResults: {
      readonly android: {
        readonly manifest: {
          readonly manifest: {
            readonly application: readonly {
              readonly activity: readonly { readonly $: Record<string, string> }[];
            }[];
          };
        };
      };
    };
  };
}

/** The changes of the system's settings that leave the app's window standing, as the APK declares them. */
export function followedChanges(): string[] {
  const expo = resolve(root, 'node_modules/.bin/expo');
  const said = execFileSync(expo, ['config', '--type', 'introspect', '--json'], {
    cwd: root,
    encoding: 'utf8',
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const { manifest } = (JSON.parse(said) as Introspection)._internal.modResults.android.manifest;
  const main = manifest.application[0]?.activity.find(
    ({ $ }) => $['android:name'] === '.MainActivity',
  );
  return main?.$['android:configChanges']?.split('|') ?? [];
}
