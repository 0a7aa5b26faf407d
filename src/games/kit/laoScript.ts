const LAO_SCRIPT =
  /[\u0ec8-\u0ece\u0e81\u0e82\u0e84\u0e86-\u0e8a\u0e8c-\u0ea3\u0ea5\u0ea7-\u0ebd\u0ec0-\u0ec4\u0ec6\u0ed0-\u0ed9\u0edc-\u0edf]/;

/** Stricter than `hasLao`: only the assigned code points of the block count. */
export const hasLaoScript = (text: string): boolean => LAO_SCRIPT.test(text);
