/*
 * Registers the control switches that play the other side of a chat: people who write, read and
 * recall, a socket that misbehaves, bulk conversations and dates that move on. Each checks its
 * body against a strict schema and then acts on world.chat or world.realtime, the objects that the
 * phone's chat routes use.
 */
import { z } from 'zod';
import type { Backend, Routes } from '../../backend';
import { addReading, addSwitch } from '../../control';
import { SCENES } from '../../pictures/scenes';
import { place } from './requests';

const two = z.strictObject({ who: z.string(), to: z.string() });

/**
 * The shape of the value picks the kind of message: a bare string is text, and an object with one
 * of the keys pictures, voice or place is that kind. Since the objects are strict, a body mixing
 * two of them matches none.
 */
const said = z.union([
  z.string().min(1),
  z.strictObject({
    pictures: z
      .array(z.enum(Object.keys(SCENES)))
      .min(1)
      .max(9),
  }),
  z.strictObject({ voice: z.string().min(1) }),
  z.strictObject({ place }),
]);

/**
 * The codes from 3000 to 4999 are the ones WebSocket leaves to libraries and applications, so a
 * simulated close cannot pass for a protocol one.
 */
const socket = z.strictObject({
  simulated: z.boolean().optional(),
  withheld: z.boolean().optional(),
  refusing: z.boolean().optional(),
  close: z.int().min(3000).max(4999).optional(),
});

const dateMove = z.strictObject({
  applicationId: z.string(),
  application_status: z.enum([
    'applied',
    'accepted',
    'confirmed',
    'declined',
    'withdrawn',
    'confirm_expired',
  ]),
  date_status: z.enum([
    'open',
    'awaiting_confirm',
    'confirmed',
    'completed',
    'cancelled',
    'expired',
  ]),
});

/** People are named by their key, such as "xiaoyu", or by their account's id. */
export function chatSwitches(app: Routes, { world }: Backend): void {
  addSwitch(app, 'chat/other-people', z.strictObject({ active: z.boolean() }), ({ active }) => {
    world.chat.otherPeople.active = active;
  });
  addSwitch(app, 'chat/say', two.extend({ said }), (body) => ({
    message_id: world.chat.act.say(body.who, body.to, body.said).id,
  }));
  addSwitch(app, 'chat/read', two, ({ who, to }) => world.chat.act.read(who, to));
  addSwitch(app, 'chat/recall', two, ({ who, to }) => world.chat.act.recallLast(who, to));

  // The flags are set before the sockets close, so a client that reconnects at once already meets
  // them, for example refusing. The close code is kept out of the copied keys because it is an
  // event, not a state.
  addSwitch(app, 'chat/socket', socket, ({ close, ...switches }) => {
    Object.assign(world.realtime, switches);
    if (close) world.realtime.closeSockets(close);
  });

  const count = z.int().min(1).max(5000);
  addSwitch(app, 'chat/plant-conversations', z.strictObject({ who: z.string(), count }), (body) =>
    world.chat.act.plantConversations(body.who, body.count).map(({ id }) => id),
  );
  addSwitch(app, 'chat/plant-messages', two.extend({ count }), (body) =>
    world.chat.act.plantMessages(body.who, body.to, body.count),
  );

  addSwitch(
    app,
    'chat/open-date',
    z.strictObject({ host: z.string(), applicant: z.string() }),
    (body) => {
      const { applicationId, conversation } = world.chat.act.openDate(body.host, body.applicant);
      return { applicationId, conversationId: conversation.id };
    },
  );
  // Both statuses are required, so a move states the application's and the date's together.
  addSwitch(app, 'chat/move-date', dateMove, ({ applicationId, ...statuses }) =>
    world.chat.act.moveDate(applicationId, statuses),
  );

  addReading(app, 'chat/pushes', () => {
    const { bindings, due } = world.chat.pushes;
    return { bindings, due };
  });
}
