/** The phone has its own fonts for all three scripts. */
export function loadBrowserFonts(): void {}
