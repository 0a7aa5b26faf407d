import { names, pathSegment } from '../../core/http/checked';
import { type HttpCallOptions, httpClient } from '../../core/http/httpClient';
import { UPLOAD_TIMEOUT_MS } from '../../core/http/transport';
import { chatApi } from './chatApi';
import { type DateChatSnapshot, isHistoryPage } from './records';
import { type ChatTransport, historyPath, messagesPath } from './transport';

const BASE = '/api/v1/date-chat';

async function post<T = unknown>(
  path: string,
  body: object,
  options?: HttpCallOptions,
): Promise<T> {
  return (await httpClient.post<T>(path, body, options)).data;
}

/** The conversation of a date application, which the server knows by the application alone. */
export function dateChatApi(applicationId: string): ChatTransport<DateChatSnapshot> {
  const at = (path: string) => `${BASE}/applications/${pathSegment(applicationId)}${path}`;
  return {
    async history(_conversation, beforeSeq, signal) {
      const options = { validate: isHistoryPage, signal };
      return (await httpClient.get<DateChatSnapshot>(at(historyPath(beforeSeq)), options)).data;
    },
    send: async (_conversation, body) => post(at(messagesPath(body)), body),
    read: async (_conversation, seq) => post(at('/read-position'), { last_read_seq: seq }),
    recall: async (_conversation, message) =>
      post(at(`/messages/${pathSegment(message)}/recall`), {}),
    uploadRequest: async () => post(at('/uploads'), {}, { validate: names('asset_id') }),
    upload: async (asset, base64) =>
      post(`${BASE}/uploads/${pathSegment(asset)}`, { base64 }, { timeoutMs: UPLOAD_TIMEOUT_MS }),
    image: async (_conversation, message, asset) =>
      post(
        at(`/messages/${pathSegment(message)}/images/${pathSegment(asset)}/read`),
        {},
        { validate: names('url') },
      ),
    runtime: () => chatApi.runtime(),
  };
}
