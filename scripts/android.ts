// Builds the app and runs it on a connected phone or an emulator.
import { spawn } from 'node:child_process';
import { root, step } from './steps';

if (!process.env.ANDROID_HOME && !process.env.ANDROID_SDK_ROOT) {
  console.error(
    'This needs the Android SDK: install Android Studio and set ANDROID_HOME to its SDK folder.',
  );
  process.exit(1);
}
// Left to itself the build would start Metro for the whole network. The phone reaches this one by cable.
const metro = step('Metro', 'expo', ['start', '--localhost']);
// The keyboard belongs to the build, which may ask which phone to take.
const server = spawn(metro.command, metro.args, {
  cwd: root,
  stdio: ['ignore', 'inherit', 'inherit'],
});
process.on('exit', () => server.kill());

const options = ['run:android', '--no-bundler', ...process.argv.slice(2)];
const build = step('Android', 'expo', options);
spawn(build.command, build.args, { cwd: root, stdio: 'inherit' }).on('exit', (code) => {
  // The app goes on asking Metro for its code.
  if (code !== 0) process.exit(code ?? 1);
});
server.on('exit', (code) => process.exit(code ?? 0));
