// Every view has a player of its own; this one slot keeps a single clip sounding.
let holder: (() => void) | null = null;

export function claimGameAudio(stop: () => void): void {
  if (holder === stop) return;
  holder?.();
  holder = stop;
}

export function forgetGameAudio(stop: () => void): void {
  if (holder === stop) holder = null;
}
