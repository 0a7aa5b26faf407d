// Keeps the server's push binding of this installation current. Only the newest binding counts: a
// newer token or permission answer replaces whatever waits.
import type { PushService } from '../../platform/pushTypes';

export interface PushBinding {
  readonly installation_id: string;
  readonly token: string;
  readonly enabled: boolean;
}

type Unsubscribe = () => void;

export interface ChatNotificationPorts extends Pick<PushService, 'token' | 'onToken'> {
  installation(): Promise<string>;
  /** Whether notifications may be shown. */
  permission(signal: AbortSignal): Promise<boolean>;
  bind(binding: PushBinding, signal: AbortSignal): Promise<unknown>;
  onForeground(listener: () => void): Unsubscribe;
}

const NO_TOKEN = 'permission-disabled';

/** Starts at once; the returned function stops it. */
export function startChatNotifications(ports: ChatNotificationPorts): () => void {
  const run = new AbortController();
  const { signal } = run;
  let installation: Promise<string> | null = null;
  let pending: PushBinding | null = null;
  let granted = false;
  let tokenGeneration = 0;
  let failures = 0;
  let draining = false;
  let checking = false;
  let recheck = false;
  /** A check has failed, and no binding has been made since. */
  let checkOwed = false;
  let retry: ReturnType<typeof setTimeout> | undefined;

  function retryLater(): void {
    if (signal.aborted || retry !== undefined) return;
    const delay = Math.min(60_000, 1000 * 2 ** failures);
    failures += 1;
    retry = setTimeout(() => {
      retry = undefined;
      if (checkOwed) void check();
      void drain();
    }, delay);
  }

  async function drain(): Promise<void> {
    if (draining || retry !== undefined) return;
    draining = true;
    while (pending && !signal.aborted) {
      const sent: PushBinding = pending;
      try {
        await ports.bind(sent, signal);
        if (pending === sent) pending = null;
        failures = 0;
      } catch {
        if (pending !== sent) continue;
        retryLater();
        break;
      }
    }
    draining = false;
  }

  async function queue(token: string, enabled: boolean, generation: number): Promise<void> {
    installation ??= ports.installation().catch((error: unknown) => {
      installation = null;
      throw error;
    });
    const id = await installation;
    if (signal.aborted || generation !== tokenGeneration) return;
    pending = { installation_id: id, token, enabled };
    checkOwed = false;
    clearTimeout(retry);
    retry = undefined;
    void drain();
  }

  async function check(): Promise<void> {
    if (signal.aborted) return;
    recheck = checking;
    if (checking) return;
    checking = true;
    try {
      granted = await ports.permission(signal);
      if (signal.aborted) return;
      if (!granted) tokenGeneration += 1;
      const generation = tokenGeneration;
      await queue(granted ? await ports.token() : NO_TOKEN, granted, generation);
    } catch {
      checkOwed = true;
      retryLater();
    } finally {
      checking = false;
      if (recheck) void check();
    }
  }

  const subscriptions = [
    ports.onToken((token) => {
      tokenGeneration += 1;
      if (granted) queue(token, true, tokenGeneration).catch(check);
      else void check();
    }),
    ports.onForeground(() => void check()),
  ];
  void check();

  return () => {
    run.abort();
    clearTimeout(retry);
    pending = null;
    for (const unsubscribe of subscriptions) unsubscribe();
  };
}
