/*
 * Turns the chat's actions into HTTP requests under one base path. Each method of `chatApi` builds
 * its path from escaped or checked ids and hands it to a small helper: `getList` and `make` check
 * the answer's shape, while `post` and `chatRequest` return it unchecked. Sending a picture takes
 * three calls in order: `uploadRequest` for an asset id, `upload` for the bytes, then `send` with
 * that id. `chatConnectionData` uses the same requests to get a current token for the realtime
 * connection.
 */
import { names, pathSegment } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { UPLOAD_TIMEOUT_MS } from '../../core/http/transport';
import { tokenStore } from '../../core/storage/tokenStore';
import { getInstallationId } from '../../startup/device/deviceIdentity';
import {
  type ChatConnectionData,
  type ChatContact,
  type ChatConversationSnapshot,
  type ChatImageBody,
  type ChatListSnapshot,
  type ChatLocationBody,
  type ChatOperation,
  type ChatOperationBody,
  type ChatRealtimeRuntime,
  type ChatTextBody,
  type ChatTranscribeBody,
  type ChatTranslateBody,
  type ChatVoiceBody,
  isContactList,
  isHistoryPage,
  isInboxPage,
} from './records';
import { type ChatTransport, historyPath, messagesPath } from './transport';

const BASE = '/api/v1/chat';

/** Traffic that nobody waits for, and that must not hold back preloading. */
const PASSIVE = /^\/presence-heartbeat$|^\/push-binding$|\/delivery-position$/;

/**
 * `T` is the caller's word for what comes back; nothing here tests it. Reads whose shape matters
 * go through `getList` instead.
 */
export async function chatRequest<T = unknown>(
  method: 'GET' | 'POST',
  path: string,
  body?: unknown,
  signal?: AbortSignal,
  headers?: Readonly<Record<string, string>>,
): Promise<T> {
  // The test runs on the path without `BASE`, because the first two patterns are anchored at its
  // start. '/conversations/7/delivery-position' matches by its ending.
  const background = PASSIVE.test(path);
  const options = { method, path: BASE + path, background, body, signal, headers };
  return (await httpClient.request<T>(options)).data;
}

const post = <T = unknown>(path: string, body: object) => chatRequest<T>('POST', path, body);

/**
 * The compiler does not tie `validate` to `T`, so each caller has to pair the two correctly.
 */
async function getList<T>(
  path: string,
  validate: (data: unknown) => boolean,
  signal?: AbortSignal,
): Promise<T> {
  return (await httpClient.get<T>(BASE + path, { validate, signal })).data;
}

/** A write that makes something, whose id is in the answer's member of this name. */
async function make<Name extends string>(name: Name, path: string, body: object) {
  // The check uses the same `name` as the return type, so the member promised to the caller is the
  // one that was looked for.
  const options = { validate: names(name) };
  return (await httpClient.post<Readonly<Record<Name, string>>>(BASE + path, body, options)).data;
}

/**
 * `pathSegment` throws on an id that cannot stand as one segment. The methods below call this
 * inside `async` functions, which turns the throw into a rejected promise.
 */
const conversationPath = (conversation: string) => `/conversations/${pathSegment(conversation)}`;
const messagePath = (conversation: string, message: string) =>
  `${conversationPath(conversation)}/messages/${pathSegment(message)}`;

/**
 * Makes one method per kind of media. For images the path ends in '/images/', the asset id and
 * '/read'. It is a POST with an empty body although it only asks for an address, and it runs in
 * the background.
 */
const mediaRead =
  (kind: 'images' | 'voice') => async (conversation: string, message: string, asset: string) => {
    const path = `${BASE}${messagePath(conversation, message)}/${kind}/${pathSegment(asset)}/read`;
    const options = { background: true, validate: names('url') };
    return (await httpClient.post<{ readonly url: string }>(path, {}, options)).data;
  };

// All are `async`, so that an id which is no path segment rejects like any other failure.
export const chatApi = {
  contacts: async () => getList<readonly ChatContact[]>('/contacts', isContactList),

  // A missing, null or empty cursor asks for the first page. Any other is encoded, since it may
  // contain characters with a meaning in a query.
  list: async (cursor?: string | null, signal?: AbortSignal) =>
    getList<ChatListSnapshot>(
      cursor ? `/conversations?cursor=${encodeURIComponent(cursor)}` : '/conversations',
      isInboxPage,
      signal,
    ),

  history: async (conversation: string, beforeSeq?: string, signal?: AbortSignal) =>
    getList<ChatConversationSnapshot>(
      conversationPath(conversation) + historyPath(beforeSeq),
      isHistoryPage,
      signal,
    ),

  direct: async (peer: string) =>
    make('conversation_id', '/conversations/direct', { peer_user_id: peer }),

  // The body also decides the path, by way of `messagesPath`, so text and pictures share this
  // method.
  send: async (conversation: string, body: ChatTextBody | ChatImageBody) =>
    post(conversationPath(conversation) + messagesPath(body), body),

  sendVoice: async (conversation: string, body: ChatVoiceBody) =>
    post(`${conversationPath(conversation)}/voice-messages`, body),

  sendLocation: async (conversation: string, body: ChatLocationBody) =>
    post(`${conversationPath(conversation)}/location-messages`, body),

  recall: async (conversation: string, message: string) =>
    post(`${messagePath(conversation, message)}/recall`, {}),

  read: async (conversation: string, seq: string) =>
    post(`${conversationPath(conversation)}/read-position`, { last_read_seq: seq }),

  // `kind` goes into the path as it is, without `pathSegment`; it comes from the fixed set of
  // `ChatOperation`, not from data.
  operation: async (conversation: string, kind: ChatOperation, body: ChatOperationBody) =>
    post(`${conversationPath(conversation)}/${kind}`, body),

  // An image is announced with an empty body, and `fields` is ignored for it. A voice recording
  // sends `media_kind` together with its content type and size; without `fields` it sends
  // `media_kind` alone.
  uploadRequest: async (
    conversation: string,
    kind: 'image' | 'voice' = 'image',
    fields?: { readonly content_type: string; readonly byte_size: number },
  ) =>
    make(
      'asset_id',
      `${conversationPath(conversation)}/uploads`,
      kind === 'image' ? {} : { media_kind: kind, ...fields },
    ),

  // The bytes travel as base64 text inside JSON, about a third larger than the file, and under a
  // time limit of their own.
  async upload(asset: string, base64: string) {
    const path = `${BASE}/uploads/${pathSegment(asset)}`;
    return (await httpClient.post(path, { base64 }, { timeoutMs: UPLOAD_TIMEOUT_MS })).data;
  },

  image: mediaRead('images'),
  voice: mediaRead('voice'),

  transcribe: async (conversation: string, message: string, body: ChatTranscribeBody) =>
    post(`${messagePath(conversation, message)}/transcription`, body),

  translate: async (conversation: string, message: string, body: ChatTranslateBody) =>
    post(`${messagePath(conversation, message)}/translation`, body),

  // Calls `chatRequest` directly because `post` takes no headers; the undefined stands for the
  // signal. The installation id is awaited first, so if it cannot be had, nothing is sent.
  delivered: async (conversation: string, seq: string) =>
    chatRequest(
      'POST',
      `${conversationPath(conversation)}/delivery-position`,
      { last_delivered_seq: seq },
      undefined,
      { 'X-Installation-Id': await getInstallationId() },
    ),

  // Counts as passive traffic by its path, unlike the change of visibility below, which the user
  // is waiting for.
  presence: async (foreground: boolean) => post('/presence-heartbeat', { foreground }),

  setPresenceVisibility: async (visible: boolean) =>
    post('/presence-visibility', { is_visible: visible }),

  runtime: async () => chatRequest<ChatRealtimeRuntime>('GET', '/realtime'),
} satisfies ChatTransport & Record<string, unknown>;

const chatCredential = () => tokenStore.getAccessToken();

/** What the realtime service is told when a connection opens. */
export async function chatConnectionData(): Promise<ChatConnectionData> {
  // Any request renews an expired token, which the socket cannot do by itself.
  await chatApi.runtime();
  // Read only after the request above has finished; a token taken earlier could be the expired
  // one. When none is stored, the connection attempt fails here instead of opening without
  // credentials.
  const token = chatCredential();
  if (!token) throw new Error('Chat authentication is unavailable');
  return { access_token: token, server_managed_expiry: true };
}
