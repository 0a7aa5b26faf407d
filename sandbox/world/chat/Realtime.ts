import type { ChatRealtimeRuntime } from '../../../src/chat/api/records';
import { createListeners } from '../../../src/core/state/store';
import type { Ground } from '../world';

export const SOCKET_PATH = '/__realtime';

export type Reason = 'message' | 'position' | 'change' | 'recall' | 'clear_history' | 'hide';

export interface Publication {
  readonly sync_version: string;
  readonly reason: Reason;
}

export const channelOf = (accountId: string) => `chat:user#${accountId}`;

/** The version of each account's chat data, and the line over which a new one is announced. */
export class Realtime {
  /** A server takes sockets. */
  served = false;
  /** Switches: phones are told to poll; publications are swallowed; new sockets are turned away. */
  simulated = false;
  withheld = false;
  refusing = false;

  readonly publications = createListeners<[accountId: string, publication: Publication]>();
  /** One listener for each socket that is connected. */
  readonly closings = createListeners<[code: number]>();

  private readonly versions = new Map<string, bigint>();
  private readonly first: bigint;

  constructor(private readonly ground: Ground) {
    // Too large for a number, and above all that a phone may remember of an earlier run.
    this.first = 2n ** 53n + BigInt(ground.clock.startedAt);
  }

  get socketCount(): number {
    return this.closings.count();
  }

  versionOf(accountId: string): string {
    return String(this.versions.get(accountId) ?? this.first);
  }

  /** To be called once the change is applied: a phone reads as soon as it hears. */
  announce(accountIds: readonly string[], reason: Reason): void {
    for (const id of accountIds) {
      this.versions.set(id, (this.versions.get(id) ?? this.first) + 1n);
      if (!this.withheld)
        this.publications.notify(id, { sync_version: this.versionOf(id), reason });
    }
  }

  closeSockets(code: number): void {
    this.closings.notify(code);
  }

  runtime(accountId: string): ChatRealtimeRuntime {
    return {
      mode: this.served && !this.simulated ? 'websocket' : 'simulated',
      url: this.ground.media.absolute(SOCKET_PATH).replace(/^http/, 'ws'),
      channel: channelOf(accountId),
    };
  }
}
