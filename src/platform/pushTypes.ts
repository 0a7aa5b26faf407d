export interface PushNotification {
  readonly data: Readonly<Record<string, unknown>>;
}

export interface PushService {
  /** What the phone's settings call the app's messages, which don't pop up before they have a name. */
  readonly nameMessages: (name: string) => Promise<void>;
  /** Whether notifications may be shown. With `ask`, the phone's question is put if it has one. */
  readonly permission: (ask: boolean) => Promise<boolean>;
  readonly token: () => Promise<string>;
  readonly onToken: (listener: (token: string) => void) => () => void;
  /** A notification was tapped while the app ran. */
  readonly onOpen: (listener: (notification: PushNotification) => void) => () => void;
  /** The notification whose tap launched the app; it is handed out once. */
  readonly initial: () => Promise<PushNotification | null>;
}
