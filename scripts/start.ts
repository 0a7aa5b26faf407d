// Builds the app for the browser when something changed, and serves it with the sandbox.
import { startServer } from '../sandbox/server';
import { runTogether } from './steps';
import { API_PLACEHOLDER, planWebBuild, WEB_FOLDER } from './webBuild';
import { checkInFromAnywhere, showAllTabs, tellOtherPort, welcome } from './welcome';

async function main() {
  const build = planWebBuild();
  // The step's result is returned, not thrown, so its code has to be looked at here before
  // anything is served.
  if (build) {
    console.log('Building the app for the browser …');
    const [result] = await runTogether([build.step]);
    if (result?.code !== 0) {
      console.error(result?.output);
      process.exit(1);
    }
    // Reached only after a build that succeeded; a failed one has left the process above.
    build.finish();
  }
  // The default stands in only for an unset PORT.
  const port = Number(process.env.PORT ?? 4173);
  const server = await startServer({
    port,
    web: { folder: WEB_FOLDER, placeholder: API_PLACEHOLDER },
  });
  showAllTabs(server.sandbox);
  checkInFromAnywhere(server.sandbox);
  tellOtherPort(port, server.url);
  welcome(server.url, server.sandbox);
}

void main();
