import type { Annotation, Parameter } from '../../surface/surface';

const KINDS: Record<string, string> = {
  StringTypeAnnotation: 'string',
  StringLiteralUnionTypeAnnotation: 'string',
  NumberTypeAnnotation: 'number',
  DoubleTypeAnnotation: 'number',
  FloatTypeAnnotation: 'number',
  Int32TypeAnnotation: 'number',
  BooleanTypeAnnotation: 'boolean',
  FunctionTypeAnnotation: 'function',
  GenericObjectTypeAnnotation: 'object',
  ObjectTypeAnnotation: 'object',
};

type Aliases = Record<string, Annotation>;

/** Why a value does not fit a type of React Native's codegen, or null. */
export function codegenMisfit(
  wanted: Annotation,
  value: unknown,
  aliases: Aliases = {},
): string | null {
  const { type, name = '', typeAnnotation, options, properties = [] } = wanted;
  if (type === 'NullableTypeAnnotation' && typeAnnotation)
    return value === null || value === undefined
      ? null
      : codegenMisfit(typeAnnotation, value, aliases);
  if (type === 'TypeAliasTypeAnnotation') {
    const alias = aliases[name];
    return alias ? codegenMisfit(alias, value, aliases) : null;
  }
  if (type === 'ArrayTypeAnnotation')
    return Array.isArray(value) ? null : `${typeof value} for an array`;
  if (options && /EnumTypeAnnotation$/.test(type))
    return options.includes(value as string)
      ? null
      : `${JSON.stringify(value)} is none of ${options.join(', ')}`;
  const kind = KINDS[type];
  if (!kind) return null;
  const isKind = value !== null && typeof value === kind;
  if (!isKind) return `${value === null ? 'null' : typeof value} for ${kind}`;
  return kind === 'object'
    ? fieldMisfit(properties, value as Record<string, unknown>, aliases)
    : null;
}

export function fieldMisfit(
  fields: readonly Parameter[],
  value: Record<string, unknown>,
  aliases?: Aliases,
): string | null {
  for (const { name, optional, typeAnnotation } of fields) {
    if (optional && (value[name] === undefined || value[name] === null)) continue;
    const fault = codegenMisfit(typeAnnotation, value[name], aliases);
    if (fault) return `${name}: ${fault}`;
  }
  return null;
}
