/** Which opacity a native view takes; a tab scene adds whether the switch to it is settled. */
export type PresentationEntry =
  | readonly [viewTag: number, opacity: 0 | 1]
  | readonly [viewTag: number, opacity: 0 | 1, settled: 0 | 1];

/** Any build may carry an older module, so each call may be missing. */
export type PreparedTabsModule = Partial<{
  prepareSurface(viewTag: number): Promise<boolean>;
  presentViews(entries: readonly PresentationEntry[]): Promise<boolean>;
  releaseSurface(viewTag: number): Promise<unknown>;
  releaseAll(): Promise<unknown>;
  isInputQuiet(): boolean;
}>;

async function answer(call: () => Promise<unknown> | undefined): Promise<boolean> {
  try {
    return (await call()) === true;
  } catch {
    return false;
  }
}

/** The calls of the module as the app makes them: none throws, each has an answer without it. */
export function createSurfaceCalls(native: PreparedTabsModule | null) {
  return {
    prepare: (viewTag: number) => answer(() => native?.prepareSurface?.(viewTag)),
    present: (entries: readonly PresentationEntry[]) =>
      answer(() => native?.presentViews?.(entries)),
    release(viewTag: number): void {
      void answer(() => native?.releaseSurface?.(viewTag));
    },
    releaseAll(): void {
      void answer(() => native?.releaseAll?.());
    },
    /** A failing call counts as a finger on the screen: deferred work waits. */
    isInputQuiet(): boolean {
      try {
        return native?.isInputQuiet?.() ?? true;
      } catch {
        return false;
      }
    },
  };
}
