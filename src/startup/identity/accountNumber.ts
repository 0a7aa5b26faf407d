/** An account number that somebody chose. */
export const accountNumberPattern = /^[A-Za-z_][\w-]{5,19}$/;
