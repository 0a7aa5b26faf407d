// The enums, records and shared objects that Expo's modules take from scripts.
import { afterBracket, inside, listed } from './kotlin';
import type { KotlinType } from './surface';

const ENUM = /\benum class (\w+)\s*(\([^)]*\))?\s*(:[^{]*)?\{/g;
const ENUM_ENTRY = /^(?:@\w+(?:\([^)]*\))?\s*)*(\w+)\s*(?:\(([^)]*)\))?/;
const CLASS =
  /\bclass (\w+)(?:<[^>]*>)?\s*(?:@?\w*\s*(?:internal |private )?constructor\s*)?(\(|:|\{)/g;
const ANNOTATIONS = '((?:@\\w+(?::\\w+)?(?:\\([^)]*\\))?\\s*)*)';
const FIELD = new RegExp(
  `${ANNOTATIONS}@Field(?:\\(\\s*(?:key\\s*=\\s*)?"([^"]+)"[^)]*\\))?\\s*${ANNOTATIONS}` +
    '(?:override\\s+|private\\s+|internal\\s+)*va[lr]\\s+(\\w+)\\s*:\\s*([\\w.<>?, ]+?)\\s*(?:=|,|\\n|$|\\))',
  'g',
);

/** `WIFI("wifi")` is known by "wifi", `HIGH(4)` by 4. */
function enumValue(given: string): string | number {
  const first =
    given
      .split(',')[0]
      ?.replace(/^\s*\w+\s*=\s*/, '')
      .trim() ?? '';
  return /^-?[\d.]+$/.test(first) ? Number(first) : first.replace(/^"|"$/g, '');
}

function enumValues(body: string, hasValues: boolean): (string | number)[] {
  const entries = body.split(';')[0]?.replace(/\{[^}]*\}/g, '') ?? '';
  return listed(entries).flatMap((entry) => {
    const [, name = '', given = ''] = ENUM_ENTRY.exec(entry) ?? [];
    if (!name) return [];
    return hasValues ? enumValue(given) : name;
  });
}

export function kotlinTypes(source: string): Record<string, KotlinType> {
  const types: Record<string, KotlinType> = {};
  for (const { 0: head, 1: name = '', 2: constructorTakes = '', index } of source.matchAll(ENUM)) {
    const body = inside(source, index + head.length - 1);
    types[name] = { kind: 'enum', values: enumValues(body, /\bval\b/.test(constructorTakes)) };
  }
  for (const { 0: head, 1: name = '', index } of source.matchAll(CLASS)) {
    let at = index + head.length - 1;
    let body = '';
    if (source[at] === '(') {
      body = inside(source, at);
      at = afterBracket(source, at);
    }
    const [follows = '', parents = '', brace] =
      /^\s*(:[^{\n]*(?:\n\s+[^{}\n]*)?)?\s*(\{)?/.exec(source.slice(at)) ?? [];
    if (/Shared(Object|Ref)|FileSystemPath/.test(parents)) types[name] = { kind: 'object' };
    const marked = /@OptimizedRecord/.test(source.slice(Math.max(0, index - 60), index));
    if (!marked && !/\bRecord\b/.test(parents) && !/@Field/.test(body)) continue;
    if (brace) body += `\n${inside(source, at + follows.length - 1)}`;
    const fields = [...body.matchAll(FIELD)].map(([, before, key, after, own = '', type = '']) => [
      key ?? own,
      { type: type.trim(), needed: /@Required/.test(`${before}${after}`) },
    ]);
    types[name] = { kind: 'record', fields: Object.fromEntries(fields) };
  }
  return types;
}
