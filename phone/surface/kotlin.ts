// Just enough Kotlin (and Java) to read what a module offers: brackets, lists and the heads of
// lambdas.

const TEXT_OR_COMMENT = /"(?:\\.|[^"\\\n])*"|'(?:\\.|[^'\\])'|\/\*[\s\S]*?\*\/|\/\/[^\n]*/g;

export const withoutComments = (source: string): string =>
  source.replace(TEXT_OR_COMMENT, (found) => (/^["']/.test(found) ? found : ''));

/** The index after the text that begins at `at`, whatever is woven into it. */
function afterText(source: string, at: number): number {
  if (source.startsWith('"""', at)) return source.indexOf('"""', at + 3) + 3;
  let index = at + 1;
  while (index < source.length && source[index] !== '"') {
    if (source[index] === '\\') index += 2;
    else if (source.startsWith('${', index)) index = afterBracket(source, index + 1);
    else index += 1;
  }
  return index + 1;
}

/** The index after the bracket that closes the one at `at`. */
export function afterBracket(source: string, at: number): number {
  let depth = 0;
  for (let index = at; index < source.length; ) {
    const character = source[index] ?? '';
    if (character === '"') {
      index = afterText(source, index);
      continue;
    }
    const letter = character === "'" && /^'(\\.|[^'])'/.exec(source.slice(index, index + 4));
    if (letter) {
      index += letter[0].length;
      continue;
    }
    if ('({['.includes(character)) depth += 1;
    if (')}]'.includes(character)) depth -= 1;
    index += 1;
    if (depth === 0) return index;
  }
  return source.length;
}

/** What stands between the bracket at `at` and the one that closes it. */
export const inside = (source: string, at: number): string =>
  source.slice(at + 1, afterBracket(source, at) - 1);

/** The parts of a list, which may hold lists itself. */
export function listed(source: string): string[] {
  const parts: string[] = [];
  let depth = 0;
  let from = 0;
  for (let index = 0; index < source.length; index += 1) {
    const character = source[index] ?? '';
    if ('(<{['.includes(character)) depth += 1;
    else if (')}]'.includes(character) || (character === '>' && source[index - 1] !== '-'))
      depth -= 1;
    else if (character === ',' && depth === 0) {
      parts.push(source.slice(from, index));
      from = index + 1;
    }
  }
  parts.push(source.slice(from));
  return parts.map((part) => part.trim()).filter(Boolean);
}

/** The type of a parameter such as `uri: Uri? = null`; "*" where none is written. */
export const typeOf = (parameter: string): string =>
  parameter.split('=')[0]?.split(':').slice(1).join(':').trim() || '*';

/** The types of what a lambda takes, given what stands between its brackets. */
export function lambdaTypes(body: string): string[] {
  const arrow = body.indexOf('->');
  const head = body.slice(0, Math.max(arrow, 0));
  return /^[\w\s:,.<>?*[\]]*$/.test(head) ? listed(head).map(typeOf) : [];
}
