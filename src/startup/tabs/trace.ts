interface AppNavigationEvent {
  readonly event: string;
  readonly version?: number;
  /** What an update check ended with. */
  readonly result?: boolean;
}

/** Where start-up and the tabs report their steps. Nothing is kept: a build may collect them here. */
export function recordAppNavigationEvent(_event: AppNavigationEvent): void {}

export const appNavigationEvents = (): AppNavigationEvent[] => [];
