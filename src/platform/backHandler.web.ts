// Escape is "back" in the browser. It is heard on `window` at `keyup`: an open modal listens on
// `document` and stops the event there, so it takes the press alone.
const handlers: { handle: () => boolean }[] = [];

// The Escape that drops a half-typed Chinese word belongs to the input method. Only its keydown
// says so.
let composing = false;

function keyDown(event: KeyboardEvent): void {
  if (event.key === 'Escape' || event.isComposing) composing = event.isComposing;
}

function keyUp(event: KeyboardEvent): void {
  if (event.key !== 'Escape') return;
  const ours = !composing && !event.isComposing && !event.defaultPrevented;
  composing = false;
  if (!ours) return;
  for (const entry of [...handlers].reverse()) {
    if (entry.handle()) return;
  }
}

export function onBackPress(handler: () => boolean): () => void {
  const entry = { handle: handler };
  if (handlers.length === 0) {
    window.addEventListener('keydown', keyDown, true);
    window.addEventListener('keyup', keyUp);
  }
  handlers.push(entry);
  return () => {
    const index = handlers.indexOf(entry);
    if (index < 0) return;
    handlers.splice(index, 1);
    if (handlers.length > 0) return;
    window.removeEventListener('keydown', keyDown, true);
    window.removeEventListener('keyup', keyUp);
  };
}
