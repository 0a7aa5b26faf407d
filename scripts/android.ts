// Builds the app and runs it on a connected phone or an emulator.
import { spawnSync } from 'node:child_process';
import { root, step } from './steps';

if (!process.env.ANDROID_HOME && !process.env.ANDROID_SDK_ROOT) {
  console.error(
    'This needs the Android SDK: install Android Studio and set ANDROID_HOME to its SDK folder.',
  );
  process.exit(1);
}
const { command, args } = step('Android', 'expo', ['run:android', ...process.argv.slice(2)]);
process.exit(spawnSync(command, args, { cwd: root, stdio: 'inherit' }).status ?? 1);
