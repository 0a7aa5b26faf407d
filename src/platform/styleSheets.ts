/** The phone's style sheets are plain objects, with nothing to prepare. */
export function compileStylesOnUse(): void {}
