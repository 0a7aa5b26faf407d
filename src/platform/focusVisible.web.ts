/** In the browser a click focuses too; only a focus that came by keyboard is worth a ring. */
export const isFocusVisible = ({ target }: { readonly target: unknown }): boolean =>
  !(target instanceof Element) || target.matches(':focus-visible');
