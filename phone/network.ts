// Carries the phone's requests to the sandbox, as long as the phone is online.
import { Agent, type IncomingHttpHeaders, request as sendRequest } from 'node:http';
import { WebSocket } from 'ws';
import type { Device } from './device';
import type { Answer, Outside } from './inside/outside';
import type { PhoneTime } from './PhoneTime';

/** The address that the Android bundle is compiled with. */
export const API = 'https://api.quorvelin.example';

const plainHeaders = (headers: IncomingHttpHeaders) =>
  Object.fromEntries(Object.entries(headers).map(([name, value]) => [name, String(value)]));

export function connectTo(
  server: string,
  device: Device,
  time: PhoneTime,
): Pick<Outside, 'send' | 'connect'> {
  // A kept connection may close just as it is used again.
  const agent = new Agent({ keepAlive: false });
  /** The server's own address, or null where the phone can't reach the one that is asked for. */
  const reached = (url: string) => {
    const [, start = '', rest = ''] = /^((?:https|wss):\/\/[^/]+)(.*)$/.exec(url) ?? [];
    return device.online && start.replace('wss', 'https') === API ? `${server}${rest}` : null;
  };

  return {
    send({ method, url, headers, body }, answered) {
      const arrive = time.leave();
      const address = reached(url);
      let isWanted = true;
      const answer = (value: Answer | null) =>
        arrive(() => isWanted && answered(device.online ? value : null), device.latencyMs);
      if (!address) {
        answer(null);
        return () => {
          isWanted = false;
        };
      }
      const stop = new AbortController();
      // Sending is the phone's work, not the app's.
      setImmediate(() => {
        const how = { method, headers, agent, signal: stop.signal };
        const sent = sendRequest(address, how, (response) => {
          const chunks: Buffer[] = [];
          response.on('data', (chunk) => chunks.push(chunk));
          response.on('error', () => answer(null));
          response.on('end', () =>
            answer({
              status: response.statusCode ?? 0,
              headers: plainHeaders(response.headers),
              body: Buffer.concat(chunks),
            }),
          );
        });
        sent.on('error', () => answer(null));
        sent.end(body ?? undefined);
      });
      return () => {
        isWanted = false;
        answer(null);
        stop.abort();
      };
    },

    connect(url, events) {
      const address = reached(url)?.replace('http', 'ws');
      const arrive = time.leave();
      if (!address) {
        arrive(events.failed);
        return { send() {}, close() {} };
      }
      const socket = new WebSocket(address);
      const later = (bring: () => void) => time.leave()(bring);
      socket.on('open', () => arrive(() => events.opened(socket.protocol)));
      socket.on('message', (data) => later(() => events.received(String(data))));
      socket.on('close', (code, reason) => later(() => events.closed(code, String(reason))));
      socket.on('error', () => arrive(events.failed));
      return { send: (text) => socket.send(text), close: () => socket.close() };
    },
  };
}
