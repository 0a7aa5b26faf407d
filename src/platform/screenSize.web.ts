/** The screen is the monitor here, which says nothing about the page. */
export const screenHeight = (): number | null => null;
