// Keeps the account's connection while the app is in front, and turns all that happens on it into
// one kind of event. A publication only says that there is a newer version; values come over HTTP.

import { isAppError, isForeignAnswer } from '../../core/errors/appError';
import { isRecord } from '../../core/http/envelope';
import { logFailure } from '../../core/logging/logger';
import { createListeners } from '../../core/state/store';
import {
  type RealtimeClient,
  type RealtimeHandlers,
  RealtimeRefusal,
} from '../../platform/realtimeClient';
import { isTokenTooOld } from '../../startup/session/sessionErrors';
import { isDecimal } from '../api/decimal';
import type { ChatConnectionData, ChatRealtimeRuntime } from '../api/records';
import type { ConnectionState } from '../sync/VersionedResource';

export interface ChatRealtimeEvent {
  readonly state: ConnectionState;
  /** There may be a newer value. */
  readonly refresh?: boolean;
  /** Content was taken away: what is held must go at once. */
  readonly hard?: boolean;
  readonly version?: string;
}

interface RealtimeDependencies {
  readonly runtime: () => Promise<ChatRealtimeRuntime>;
  readonly data: () => Promise<ChatConnectionData>;
  readonly create: (url: string, handlers: RealtimeHandlers) => RealtimeClient;
  readonly isActive: () => boolean;
  readonly onActiveChange: (listener: () => void) => () => void;
}

/** From one `start` to the next `stop`. Nothing of a run acts once it is no longer the current. */
interface Run {
  opening: boolean;
  connection: RealtimeClient | null;
  credentials: Promise<ChatConnectionData> | null;
  poll?: ReturnType<typeof setInterval>;
  retry?: ReturnType<typeof setTimeout>;
  removeState?: () => void;
}

const POLL_MS = 30_000;
const SIMULATED_POLL_MS = 1000;
const RETRY_MS = 5000;
const HARD_REASONS: readonly unknown[] = ['recall', 'clear_history', 'hide'];
const TERMINAL_CODES = ['PASSWORD_CHANGE_REQUIRED', 'ACCOUNT_DISABLED', 'ACCOUNT_CLOSED'];

/** The page of a firewall that lets no chat through ends no session, whatever its number. */
const isTerminal = (error: unknown) =>
  isAppError(error) &&
  !isForeignAnswer(error) &&
  ((error.isAuthFailure && !isTokenTooOld(error)) || TERMINAL_CODES.includes(error.code ?? ''));

/** After these the client stays away; asking for credentials again tells whether it should. */
const wantsReconnect = (code: number) => code === 1 || code >= 3500;

export class ChatRealtimeManager {
  private readonly listeners = createListeners<[ChatRealtimeEvent]>();
  private state: ConnectionState = 'disconnected';
  private run: Run | null = null;

  constructor(
    private readonly onTerminal: () => Promise<unknown>,
    private readonly dependencies: RealtimeDependencies,
  ) {}

  /** The listener hears the current state at once. */
  subscribe(listener: (event: ChatRealtimeEvent) => void): () => void {
    const unsubscribe = this.listeners.subscribe(listener);
    listener({ state: this.state });
    return unsubscribe;
  }

  start(): void {
    this.stop();
    const run: Run = { opening: false, connection: null, credentials: null };
    this.run = run;
    this.pollEvery(run, POLL_MS);
    run.removeState = this.dependencies.onActiveChange(() => this.followApp(run));
    void this.open(run);
  }

  stop(): void {
    const { run } = this;
    this.run = null;
    this.state = 'disconnected';
    if (!run) return;
    run.removeState?.();
    clearInterval(run.poll);
    clearTimeout(run.retry);
    run.connection?.disconnect();
  }

  private emit(event: ChatRealtimeEvent): void {
    this.state = event.state;
    this.listeners.notify(event);
  }

  private isLive(run: Run): boolean {
    return run === this.run && this.dependencies.isActive();
  }

  private refresh(run: Run): void {
    if (this.isLive(run)) this.emit({ state: this.state, refresh: true });
  }

  private pollEvery(run: Run, intervalMs: number): void {
    clearInterval(run.poll);
    run.poll = setInterval(() => this.refresh(run), intervalMs);
  }

  private retryAfter(run: Run, delayMs: number): void {
    clearTimeout(run.retry);
    run.retry = setTimeout(() => this.connect(run), delayMs);
  }

  private followApp(run: Run): void {
    if (this.isLive(run)) {
      this.connect(run);
      this.refresh(run);
    } else if (run === this.run) {
      clearTimeout(run.retry);
      run.connection?.disconnect();
      this.emit({ state: 'disconnected' });
    }
  }

  private connect(run: Run): void {
    if (!this.isLive(run)) return;
    if (run.connection) run.connection.connect();
    else void this.open(run);
  }

  private async open(run: Run): Promise<void> {
    if (!this.isLive(run) || run.opening) return;
    run.opening = true;
    this.emit({ state: 'connecting' });
    try {
      const { mode, url, channel } = await this.dependencies.runtime();
      if (run !== this.run) return;
      if (mode === 'simulated') {
        this.pollEvery(run, SIMULATED_POLL_MS);
        this.emit({ state: 'connected', refresh: true });
        return;
      }
      run.connection = this.dependencies.create(url, this.handlers(run, channel));
      this.connect(run);
    } catch (error) {
      this.handleError(run, error);
      if (run === this.run) this.retryAfter(run, RETRY_MS);
    } finally {
      run.opening = false;
    }
  }

  private handlers(run: Run, ownChannel: string): RealtimeHandlers {
    const tell = (event: ChatRealtimeEvent) => {
      if (run === this.run) this.emit(event);
    };
    return {
      connectionData: () => this.connectionData(run),
      onPublication: (channel, data) => {
        if (channel !== ownChannel || !isRecord(data) || !isDecimal(data.sync_version)) return;
        const hard = HARD_REASONS.includes(data.reason);
        tell({ state: this.state, refresh: true, hard, version: data.sync_version });
      },
      onSubscribed: () => this.refresh(run),
      onConnecting: () => tell({ state: 'connecting' }),
      onConnected: () => tell({ state: 'connected', refresh: true }),
      onDisconnected: (code) => {
        if (!this.isLive(run)) return;
        if (wantsReconnect(code)) this.retryAfter(run, 250 + Math.random() * 750);
        tell({ state: 'disconnected', refresh: true });
      },
    };
  }

  private async connectionData(run: Run): Promise<ChatConnectionData> {
    if (run === this.run) {
      run.credentials ??= this.dependencies.data().finally(() => {
        run.credentials = null;
      });
      const data = await run.credentials.catch((error: unknown) => {
        this.handleError(run, error);
        throw error;
      });
      if (run === this.run) return data;
    }
    throw new RealtimeRefusal('Chat account changed');
  }

  /** Refused credentials end the run; any other failure is left to whoever tries again. */
  private handleError(run: Run, error: unknown): void {
    if (run !== this.run || !isTerminal(error)) return;
    this.stop();
    this.emit({ state: 'disconnected', refresh: true });
    // The session has ended either way; what is left of it on the phone is the session's concern.
    this.onTerminal().catch(logFailure);
  }
}
