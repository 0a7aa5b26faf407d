/** A browser changes screens at once, and tells of no transition. */
export const STACK_REPORTS_TRANSITIONS: boolean = false;
