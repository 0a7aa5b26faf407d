/*
 * Builds up a phone with a history: it signs in on a fake phone with its own server, lets days
 * pass between visits while chats pile up, and then counts what a lively chat writes. What the
 * phone keeps goes to a file, which together with the server's address and the clock's time lets a
 * later program start from the same state.
 */
import { writeFileSync } from 'node:fs';
import { serialize } from 'node:v8';
import { readNativeSide } from '../../../phone/nativeSide';
import { Phone } from '../../../phone/Phone';
import { PhoneTime } from '../../../phone/PhoneTime';
import { servePhone } from '../../../phone/servePhone';
import type { StoredPhone } from './storedStarts';
import type { Given } from './withoutJit';

const DAY = 86_400_000;
const TABS = ['友集', '翻译', '发现', '消息', '学中文'];
const CHATS_A_VISIT = 10;
const MESSAGES = 60;

export interface UsedPhone {
  readonly stored: StoredPhone;
  /** What the key-value database took for each message of ten lively minutes in one chat. */
  readonly kilobytesPerMessage: number;
  /**
   * The stored phone names this server's address, so close it only after the starts that use it.
   */
  readonly close: () => Promise<void>;
}

/** Somebody comes every third day, goes through the tabs and opens ten more chats. */
export async function usedPhone({ app, native, out }: Given, chats: number): Promise<UsedPhone> {
  const time = new PhoneTime();
  const server = await servePhone(time.now);
  const { act, otherPeople } = server.sandbox.world.chat;
  otherPeople.active = false;
  const phone = new Phone({
    build: app,
    native: readNativeSide(native),
    server: server.url,
    time,
  });
  const { permissions, values, secrets, files } = phone.device;
  permissions.notifications.status = 'granted';
  await phone.start();
  await phone.signIn();

  const conversations = act.plantConversations('manivanh', chats);
  for (const [at, conversation] of conversations.entries()) {
    // With 25 chats the visits fall on chats 0, 10 and 20, so nine days pass.
    if (at % CHATS_A_VISIT === 0) {
      await phone.leave();
      time.forget();
      await time.pass(3 * DAY);
      await phone.start();
      for (const tab of TABS) await phone.tap(tab);
    }
    act.plantMessages('manivanh', conversation, 60);
    phone.navigation.open('Chat', { conversationId: conversation.id });
    await phone.rest();
  }
  await phone.pass(60_000);

  const open = conversations.at(-1);
  let written = 0;
  // An own `set` hides the map's method and counts the characters of each value, rewrites
  // included, but not the keys.
  values.set = (key, text) => {
    written += text.length;
    return Map.prototype.set.call(values, key, text);
  };
  for (let message = 0; message < MESSAGES; message += 1) {
    if (open) act.say(open.memberIds[1], open, '我到万象了');
    // Sixty messages at ten seconds each make the ten minutes.
    await phone.pass(10_000);
  }
  // Uncovers the map's own method again.
  Reflect.deleteProperty(values, 'set');
  await phone.leave();
  if (phone.troubles.length > 0) throw new Error(phone.troubles.join('\n'));

  const kept = `${out}.${chats}`;
  writeFileSync(kept, serialize({ values, secrets, files }));
  return {
    stored: { kept, server: server.url, now: time.now() },
    kilobytesPerMessage: written / MESSAGES / 1000,
    close: server.close,
  };
}
