// The websocket client of the realtime service, the same on the phone and in the browser.
import { Centrifuge, UnauthorizedError } from 'centrifuge';

export interface RealtimeHandlers {
  /** Asked before every connection; what it gives is sent as the connect data. */
  readonly connectionData: () => Promise<object>;
  readonly onPublication: (channel: string, data: unknown) => void;
  /** The service has put the connection on a channel. */
  readonly onSubscribed: () => void;
  readonly onConnecting: () => void;
  readonly onConnected: () => void;
  /** The client has given up and will not come back by itself. */
  readonly onDisconnected: (code: number) => void;
}

export interface RealtimeClient {
  connect(): void;
  disconnect(): void;
}

/** Thrown by `connectionData` to end the connection instead of having it tried again. */
export class RealtimeRefusal extends Error {}

export function createRealtimeClient(url: string, handlers: RealtimeHandlers): RealtimeClient {
  const client = new Centrifuge(url, {
    minReconnectDelay: 500,
    maxReconnectDelay: 10_000,
    // Credentials travel in the data, but a client without this is dead after one "token expired".
    getToken: async () => '',
    getData: () =>
      handlers.connectionData().catch((error: unknown) => {
        throw error instanceof RealtimeRefusal ? new UnauthorizedError(error.message) : error;
      }),
  });
  // Every error is followed by another attempt or by a disconnection.
  client.on('error', () => {});
  client.on('publication', ({ channel, data }) => handlers.onPublication(channel, data));
  client.on('subscribed', () => handlers.onSubscribed());
  client.on('connecting', () => handlers.onConnecting());
  client.on('connected', () => handlers.onConnected());
  client.on('disconnected', ({ code }) => handlers.onDisconnected(code));
  return { connect: () => client.connect(), disconnect: () => client.disconnect() };
}
