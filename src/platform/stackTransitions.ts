/** Whether the stack slides its screens, and so sends "transitionStart" and "transitionEnd". */
export const STACK_REPORTS_TRANSITIONS: boolean = true;
