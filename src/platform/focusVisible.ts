/** Whether a focus should be seen. On the phone a touch gives none, so every focus should. */
export const isFocusVisible = (_event: { readonly target: unknown }): boolean => true;
