import type { KotlinType, NativeFunction } from '../../surface/surface';
import { surface } from '../outside';

const TEXT = /^(String|URI|Uri|URL|File|Path)$/;
const NUMBER = /^(Int|Long|Double|Float|Short|Number)$/;
const LIST = /^(List|Array|Set|Collection)$/;
const MAP = /^(Map|ReadableArguments|ReadableMap)$/;
const BYTES = /^(TypedArray|ByteArray|Uint8Array)$/;

/** The parts of `String, Map<String, Int>`. */
function partsOf(types: string): string[] {
  let depth = 0;
  const parts = [''];
  for (const character of types) {
    if (character === '<') depth += 1;
    if (character === '>') depth -= 1;
    if (character === ',' && depth === 0) parts.push('');
    else parts[parts.length - 1] += character;
  }
  return parts.map((part) => part.trim());
}

const isKind = (value: unknown, kind: string, type: string) =>
  typeof value === kind ? null : `${typeof value} for ${type}`;

function namedType(name: string, owner: string): KotlinType | undefined {
  const own = surface.kotlinTypes[owner]?.[name];
  return own ?? Object.values(surface.kotlinTypes).find((types) => name in types)?.[name];
}

function namedMisfit(name: string, value: unknown, owner: string): string | null {
  const type = namedType(name, owner);
  if (!type) return null;
  if (type.kind === 'enum') {
    const fits = type.values.length === 0 || type.values.includes(value as string);
    return fits ? null : `${JSON.stringify(value)} is none of ${name}`;
  }
  if (type.kind === 'object')
    return typeof value === 'function' ? null : isKind(value, 'object', name);
  if (typeof value !== 'object' || value === null) return `${typeof value} for ${name}`;
  for (const [key, field] of Object.entries(type.fields)) {
    const given = (value as Record<string, unknown>)[key];
    if (given === undefined && !field.needed) continue;
    const fault = given === undefined ? 'missing' : kotlinMisfit(field.type, given, owner);
    if (fault) return `${key}: ${fault}`;
  }
  return null;
}

/** Why Kotlin would not take a value for a type, or null. `owner` is the package that names it. */
export function kotlinMisfit(written: string, value: unknown, owner: string): string | null {
  const type = written.replace(/\?$/, '');
  if (type === '*' || type === '') return null;
  if (value === null || value === undefined)
    return written.endsWith('?') ? null : `${value} for ${type}`;
  const [, base = type, inner] = /^([\w.]+)<(.*)>$/.exec(type) ?? [];
  const parts = inner === undefined ? [] : partsOf(inner);
  const [first = '*', second = '*'] = parts;
  if (TEXT.test(base)) return isKind(value, 'string', type);
  if (NUMBER.test(base)) return isKind(value, 'number', type);
  if (base === 'Boolean') return isKind(value, 'boolean', type);
  if (LIST.test(base)) {
    if (!Array.isArray(value)) return `${typeof value} for ${type}`;
    return value.map((one) => kotlinMisfit(first, one, owner)).find(Boolean) ?? null;
  }
  if (base === 'Pair') return Array.isArray(value) && value.length === 2 ? null : 'no pair';
  if (MAP.test(base)) {
    if (typeof value !== 'object') return `${typeof value} for ${type}`;
    const values = Object.values(value).filter((one) => one !== undefined);
    return values.map((one) => kotlinMisfit(second, one, owner)).find(Boolean) ?? null;
  }
  if (base.startsWith('Either'))
    return parts.some((one) => !kotlinMisfit(one, value, owner))
      ? null
      : `${typeof value} for ${type}`;
  if (BYTES.test(base)) return ArrayBuffer.isView(value) ? null : `${typeof value} for ${type}`;
  return namedMisfit(base, value, owner);
}

/** Why a function would refuse these arguments, or null. */
export function argumentMisfit(
  { takes }: Pick<NativeFunction, 'takes'>,
  given: readonly unknown[],
  owner: string,
): string | null {
  const needed = takes.reduce((count, type, index) => (type.endsWith('?') ? count : index + 1), 0);
  if (given.length < needed || given.length > takes.length)
    return `${given.length} arguments, not ${needed === takes.length ? needed : `${needed} to ${takes.length}`}`;
  for (const [index, value] of given.entries()) {
    const fault = kotlinMisfit(takes[index] ?? '*', value, owner);
    if (fault) return `argument ${index + 1}: ${fault}`;
  }
  return null;
}
