/*
 * Maps the chat HTTP paths onto the Chat object of the sandbox world. The local get and post
 * helpers turn a request into a Call, which carries the caller's account id and the path
 * parameters, and wrap the result in the common answer. Routes that direct and date conversations
 * share are registered twice by conversationRoutes, and the rest are added for one kind or the
 * other. The switches are registered last, on the same app and backend.
 */
import type { Context } from 'hono';
import { z } from 'zod';
import type { ChatOperationBody } from '../../../src/chat/api/records';
import { bodyOf, checked, ok } from '../../answers';
import { type Backend, callerOf, type Routes } from '../../backend';
import type { Chat, ConversationRef } from '../../world/chat/Chat';
import type { Content } from '../../world/chat/conversation';
import { chatSwitches } from './chatSwitches';
import * as requests from './requests';

const CHAT = '/api/v1/chat';
const DATE_CHAT = '/api/v1/date-chat';
const DIRECT = `${CHAT}/conversations/:id`;

interface Call {
  readonly c: Context;
  readonly chat: Chat;
  /** The caller's account. */
  readonly me: string;
  /** A part of the path. */
  readonly at: (name: 'id' | 'message' | 'asset') => string;
}

const nothing = z.strictObject({});

/** The chat service, and the conversations of date applications, which share most of it. */
export function chatRoutes(app: Routes, backend: Backend): void {
  function callOf(c: Context): Call {
    const me = callerOf(backend, c).account.id;
    // A parameter that the path does not have reads as an empty string, so handlers get a string
    // in any case.
    return { c, me, chat: backend.world.chat, at: (name) => c.req.param(name) ?? '' };
  }
  const get = (path: string, answer: (call: Call) => unknown) =>
    app.get(path, (c) => ok(c, answer(callOf(c))));
  // Arguments are evaluated from left to right, so the caller is resolved before the body is read.
  // The handler sees only a body that went through the schema.
  const post = <Body>(
    path: string,
    schema: z.ZodType<Body>,
    answer: (call: Call, body: Body) => unknown,
  ) => app.post(path, async (c) => ok(c, answer(callOf(c), await bodyOf(c, schema))));

  // Registers what both kinds of conversation offer. The id in the path may be a conversation's or
  // an application's, and refOf turns it into the reference that Chat expects. The types decide
  // which send routes exist and whether voice uploads are accepted.
  function conversationRoutes(
    path: string,
    refOf: (id: string) => ConversationRef,
    types: readonly Content['type'][],
  ): void {
    const find = ({ chat, me, at }: Call) => chat.find(me, refOf(at('id')));

    get(`${path}/messages`, ({ c, chat, me, at }) => {
      // The number arrives as text and becomes a bigint, so "120" is passed on as 120n. Without
      // the parameter, before is undefined.
      const before = checked(requests.seq.optional(), c.req.query('before_seq'));
      return chat.history(me, refOf(at('id')), before);
    });
    // One send route for each type, such as /text-messages, with the draft schema of the same
    // name. A type missing from the list gets no route at all.
    for (const type of types) {
      post(`${path}/${type}-messages`, requests.drafts[type], ({ chat, me, at }, draft) =>
        chat.messages.send(me, refOf(at('id')), draft),
      );
    }
    post(`${path}/read-position`, z.strictObject({ last_read_seq: requests.seq }), (call, body) =>
      call.chat.advance(call.me, find(call), 'read', body.last_read_seq),
    );
    post(`${path}/messages/:message/recall`, nothing, (call) =>
      call.chat.messages.recall(call.me, find(call), call.at('message')),
    );
    post(`${path}/messages/:message/images/:asset/read`, nothing, ({ chat, me, at }) =>
      chat.messages.link(me, refOf(at('id')), at('message'), 'image', at('asset')),
    );
    // The schema's result doubles as the choice of kind: an empty body becomes null and asks for
    // an image slot, while a voice body stays an object and supplies its content type.
    // Conversations without voice accept only the empty body.
    const slot = types.includes('voice') ? requests.slot : requests.imageSlot;
    post(`${path}/uploads`, slot, (call, voice) => ({
      asset_id: call.chat.assets.slot(
        call.me,
        find(call),
        voice ? 'voice' : 'image',
        voice?.content_type,
      ),
    }));
  }

  // Also while chat is switched off: date conversations listen on the same socket.
  app.get(`${CHAT}/realtime`, (c) =>
    ok(c, backend.world.realtime.runtime(callerOf(backend, c).account.id)),
  );
  get(`${CHAT}/contacts`, ({ chat, me }) => chat.contacts(me));
  get(`${CHAT}/conversations`, ({ c, chat, me }) => chat.inbox(me, c.req.query('cursor')));
  post(
    `${CHAT}/conversations/direct`,
    z.strictObject({ peer_user_id: z.guid() }),
    ({ chat, me }, body) => ({
      conversation_id: chat.direct(me, body.peer_user_id),
    }),
  );

  conversationRoutes(DIRECT, (id) => id, ['text', 'image', 'voice', 'location']);
  // Date conversations are addressed by application, so the id is wrapped in an object. A bare
  // string would be taken for a conversation's id.
  conversationRoutes(`${DATE_CHAT}/applications/:id`, (applicationId) => ({ applicationId }), [
    'text',
    'image',
  ]);

  for (const base of [CHAT, DATE_CHAT]) {
    post(
      `${base}/uploads/:asset`,
      z.strictObject({ base64: z.string() }),
      ({ chat, me, at }, body) => {
        // The upload step is otherwise the same for both services, but only the chat path insists
        // that chat is switched on. The last argument of fill tells which of the two services the
        // upload came through.
        if (base === CHAT) chat.assertSwitchedOn();
        chat.assets.fill(me, at('asset'), body.base64, base === DATE_CHAT);
      },
    );
  }

  // The kind serves as path segment, schema key and argument to manage, so a new operation needs
  // an entry in requests.operations too.
  for (const kind of ['pin', 'mute', 'hide', 'clear-history'] as const) {
    post<ChatOperationBody>(
      `${DIRECT}/${kind}`,
      requests.operations[kind],
      ({ chat, me, at }, body) => chat.manage(me, at('id'), kind, body),
    );
  }
  post(
    `${DIRECT}/delivery-position`,
    z.strictObject({ last_delivered_seq: requests.seq }),
    ({ c, chat, me, at }, body) => {
      // The checked value is not used. The call is there to refuse a request without a valid
      // installation id before the delivery position moves.
      checked(z.guid(), c.req.header('x-installation-id'));
      chat.advance(me, chat.find(me, at('id')), 'delivered', body.last_delivered_seq);
    },
  );
  post(`${DIRECT}/messages/:message/voice/:asset/read`, nothing, ({ chat, me, at }) =>
    chat.messages.link(me, at('id'), at('message'), 'voice', at('asset')),
  );
  post(
    `${DIRECT}/messages/:message/transcription`,
    requests.transcription,
    ({ chat, me, at }, body) => chat.messages.transcribe(me, at('id'), at('message'), body),
  );
  post(`${DIRECT}/messages/:message/translation`, requests.translation, ({ chat, me, at }, body) =>
    chat.messages.translate(me, at('id'), at('message'), body),
  );

  post(
    `${CHAT}/presence-heartbeat`,
    z.strictObject({ foreground: z.boolean() }),
    ({ chat, me }, body) => chat.presence.heartbeat(me, body.foreground),
  );
  post(
    `${CHAT}/presence-visibility`,
    z.strictObject({ is_visible: z.boolean() }),
    ({ chat, me }, body) => chat.presence.setVisible(me, body.is_visible),
  );
  // A binding is made for the session, not the account, which is why the caller is looked up again
  // here instead of using me.
  post(`${CHAT}/push-binding`, requests.pushBinding, ({ c, chat }, body) =>
    chat.pushes.bind(callerOf(backend, c).session, body),
  );

  chatSwitches(app, backend);
}
