// The two faces between the phone's scripts, which run in a context of their own, and the tests.
import type { Device } from '../device';
import type { Surface } from '../surface/surface';
import type { ViewNode } from './react/views';

export type Trouble = 'refused' | 'no answer' | 'exception' | 'error on the log';

export interface SentRequest {
  readonly method: string;
  readonly url: string;
  readonly headers: Record<string, string>;
  /** Plain text, or bytes. */
  readonly body: string | Uint8Array | null;
}

export interface Answer {
  readonly status: number;
  readonly headers: Record<string, string>;
  readonly body: Uint8Array;
}

export interface SocketEvents {
  opened(protocol: string): void;
  received(text: string): void;
  closed(code: number, reason: string): void;
  failed(): void;
}

/** What the fake phone's inside needs of the world. */
export interface Outside {
  readonly device: Device;
  readonly surface: Surface;
  readonly time: {
    now(): number;
    /** Returns how it is called off. A repeated call counts as no work that is still to come. */
    schedule(act: () => void, ms: number, repeats?: boolean): () => void;
  };
  report(trouble: Trouble, text: string): void;
  /** A line of the app's log that is no error. */
  log(level: string, text: string): void;
  /** Answers null when the network fails. Returns how it is called off. */
  send(request: SentRequest, answered: (answer: Answer | null) => void): () => void;
  connect(url: string, events: SocketEvents): { send(text: string): void; close(): void };
  /** A file that the app carries, by its hash. */
  asset(hash: string): Uint8Array | null;
  toBase64(bytes: Uint8Array): string;
  toText(bytes: Uint8Array): string;
  toBytes(text: string, encoding: 'utf8' | 'base64'): Uint8Array;
  sha256(bytes: Uint8Array): Uint8Array;
  random(bytes: Uint8Array): void;
}

/** What the tests may do with a running app. */
export interface Inside {
  /** Draws the app in a new window; an older one goes. */
  open(): void;
  /** What is drawn, in the order of depth. */
  readonly views: () => readonly ViewNode[];
  touch(view: ViewNode, event: string, payload: object): void;
  /** An event of the system, such as "hardwareBackPress". */
  send(event: string, payload?: unknown): void;
  /** The system has other sizes of text, or another connection. */
  resized(): void;
  reconnected(): void;
  background(): void;
  foreground(): void;
  tapMessage(tap: Record<string, string>): void;
  isRecording(): boolean;
  /** How often the app let the system's back close it. */
  timesLeft(): number;
}

export const outside = (globalThis as unknown as { outside: Outside }).outside;
export const { device, surface, time } = outside;
