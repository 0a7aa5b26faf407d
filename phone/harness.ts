import { test as base, expect } from '@playwright/test';
import type { Sandbox } from '../sandbox/createSandbox';
import type { RunningSandbox } from '../sandbox/server';
import { type NativeSide, readNativeSide } from './nativeSide';
import { Phone } from './Phone';
import { PhoneTime } from './PhoneTime';
import { servePhone } from './servePhone';

export { expect };

const given = (name: 'PHONE_BUILD' | 'PHONE_NATIVE'): string => {
  const value = process.env[name];
  if (!value) throw new Error('Flows are run by `npm test -- phone`.');
  return value;
};

let native: NativeSide | undefined;

interface Fixtures {
  time: PhoneTime;
  server: RunningSandbox;
  /** This flow's own backend, whose clock is the phone's. */
  sandbox: Sandbox;
  /** A new phone. Whatever no phone would let pass fails the flow, and so does an error in the app. */
  phone: Phone;
}

export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the names from the pattern.
  time: async ({}, use) => use(new PhoneTime()),
  server: async ({ time }, use) => {
    const server = await servePhone(time.now);
    await use(server);
    await server.close();
  },
  sandbox: async ({ server }, use) => use(server.sandbox),
  phone: async ({ server, time }, use) => {
    native ??= readNativeSide(given('PHONE_NATIVE'));
    const phone = new Phone({ build: given('PHONE_BUILD'), native, server: server.url, time });
    await use(phone);
    expect(phone.troubles).toEqual([]);
  },
});
