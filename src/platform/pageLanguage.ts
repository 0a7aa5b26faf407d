/** A phone's screen reader tells languages apart by itself. */
export const setPageLanguage = (_language: 'zh' | 'lo'): void => {};
