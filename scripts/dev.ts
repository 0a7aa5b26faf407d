// The same as start, with live reload: Metro serves the app, the sandbox the API.
import { spawn } from 'node:child_process';
import { startServer } from '../sandbox/server';
import { root, step } from './steps';
import { checkInFromAnywhere, showAllTabs, tellOtherPort, welcome } from './welcome';

async function main() {
  const port = Number(process.env.SANDBOX_PORT ?? 4174);
  const server = await startServer({
    port,
    openToOrigins: true,
  });
  // Without the option everybody in the same network could read the sources from Metro.
  const { command, args } = step('Metro', 'expo', [
    'start',
    '--web',
    '--localhost',
    ...process.argv.slice(2),
  ]);
  const metro = spawn(command, args, {
    cwd: root,
    stdio: 'inherit',
    env: {
      ...process.env,
      EXPO_PUBLIC_API_URL: server.url,
      EXPO_PUBLIC_APP_ENV: 'development',
      // Where none can be opened, Metro would end.
      BROWSER: 'none',
    },
  });
  showAllTabs(server.sandbox);
  checkInFromAnywhere(server.sandbox);
  tellOtherPort(port, server.url);
  welcome('the address that Metro prints', server.sandbox, server.url);
  metro.on('exit', (code) => process.exit(code ?? 0));
}

void main();
