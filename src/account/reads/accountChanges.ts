import { createListeners } from '../../core/state/store';

/** Tells every screen that shows the account number that it has changed. */
export const { notify: notifyAccountChanged, subscribe: subscribeAccountChanged } =
  createListeners();
