import { StyleSheet } from 'react-native';

type Sheet = Record<string, object>;

/**
 * A browser's style becomes rules of the page when its sheet is made, though a screen uses few of
 * those that its files hold. From now on that waits until somebody asks for the style.
 */
export function compileStylesOnUse(): void {
  const compile = StyleSheet.create;
  const create = (styles: Sheet): Sheet => {
    const sheet: Sheet = {};
    for (const [name, style] of Object.entries(styles)) {
      let compiled: object | undefined;
      Object.defineProperty(sheet, name, {
        enumerable: true,
        get: () => (compiled ??= compile({ [name]: style })[name]),
      });
    }
    return sheet;
  };
  Object.assign(StyleSheet, { create });
}
