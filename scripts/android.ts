// Builds the app and runs it on a connected phone or an emulator.
import { spawn } from 'node:child_process';
import app from '../app.config';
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

// Without its name the app would be opened by a link to a screen that it does not have.
const name = app.android?.package ?? '';
const options = ['run:android', '--no-bundler', '--app-id', name, ...process.argv.slice(2)];
const command = step('Android', 'expo', options);
const build = spawn(command.command, command.args, { cwd: root, stdio: 'inherit' });

process.on('exit', () => {
  server.kill();
  build.kill();
});
build.on('exit', (code) => {
  // The app goes on asking Metro for its code.
  if (code !== 0) process.exit(code ?? 1);
});
server.on('exit', (code) => {
  console.error('Metro has ended. It needs port 8081: stop what uses that, such as `npm run dev`.');
  process.exit(code || 1);
});
