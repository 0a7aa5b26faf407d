import { createSandbox } from '../sandbox/createSandbox';
import { type RunningSandbox, startServer } from '../sandbox/server';
import { showAllTabs } from '../scripts/welcome';
import { API } from './network';

/** A backend for one phone, by whose clock it goes where one is given. */
export async function servePhone(now?: () => number): Promise<RunningSandbox> {
  const server = await startServer({ sandbox: createSandbox(now ? { now } : {}) });
  // What it links to has the address that the app was built with, not the one that it was asked at.
  Object.defineProperty(server.sandbox.media, 'origin', { get: () => API, set() {} });
  showAllTabs(server.sandbox);
  return server;
}
