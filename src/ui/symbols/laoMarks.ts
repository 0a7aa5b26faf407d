/** Lao vowels and tone marks that stand above or below a letter. */
const STARTS_WITH_MARK = /^[\u0eb1\u0eb4-\u0eb9\u0ebb\u0ebc\u0ec8-\u0ecd]/;

/** Puts a mark that is shown alone on a dotted circle. */
export function normalizeLaoText<Value>(text: Value): Value | string {
  return typeof text === 'string' && STARTS_WITH_MARK.test(text) ? `\u25cc${text}` : text;
}

const isEmpty = (child: unknown) =>
  child === undefined || child === null || child === false || child === '';

/** Only the first child that shows something can begin with a mark. */
export function normalizeLaoChildren<Child>(children: Child): Child | string | unknown[] {
  if (!Array.isArray(children)) return normalizeLaoText(children);
  const first = children.findIndex((child) => !isEmpty(child));
  return children.map((child, index) => (index === first ? normalizeLaoText(child) : child));
}
