// A browser cannot map the generic family to fonts of our own, so both names lead to "Roboto",
// under which `loadBrowserFonts` registers all three scripts.
export const SYSTEM_FONT_FAMILY = 'Roboto, sans-serif';
export const LATIN_FONT_FAMILY = 'Roboto, sans-serif';
