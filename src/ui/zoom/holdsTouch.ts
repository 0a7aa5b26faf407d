/**
 * For a view inside one whose gesture begins with a move or a second finger. On the phone a modal
 * window takes every touch that nobody wants at its start, and never offers it again.
 */
export const HOLDS_TOUCH = { onStartShouldSetResponder: () => true } as const;
