/** An account number that somebody chose. */
export const accountNumberPattern = /^[A-Za-z_][\w-]{5,19}$/;

/** Any account number that may be shown: a chosen one, or the nine digits given at registration. */
export const readableAccountNumberPattern = /^(?:[A-Za-z_][\w-]{5,19}|[1-9]\d{8})$/;
