// React Native's modules and views: what its own codegen reads from the packages' specs, as far as
// the Kotlin or Java of Android has it, and older modules by their `@ReactMethod`s.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { basename, join } from 'node:path';
import { inside, listed, withoutComments } from './kotlin';
import { packageFiles, packagesFolder } from './packageFiles';
import type { Annotation, Parameter, ReactMethod, ReactModule, ReactView } from './surface';

interface SpecMethod {
  readonly name: string;
  readonly typeAnnotation: Annotation;
}

/**
 * One entry may hold a `spec`, `components` or neither, so `readReactModules` gives defaults for
 * what is absent.
 */
interface Schema {
  readonly modules: Record<
    string,
    {
      readonly type: string;
      readonly moduleName?: string;
      readonly aliasMap?: Record<string, Annotation>;
      readonly spec?: {
        readonly methods: readonly SpecMethod[];
        readonly eventEmitters?: readonly { readonly name: string }[];
      };
      readonly components?: Record<
        string,
        { readonly props: readonly Parameter[]; readonly excludedPlatforms?: readonly string[] }
      >;
    }
  >;
}

interface Parser {
  parseString(source: string, file: string): Schema;
}

function createParsers(): { flow: Parser; typescript: Parser } {
  const load = createRequire(join(packagesFolder, 'react-native/package.json'));
  const { FlowParser } = load('@react-native/codegen/lib/parsers/flow/parser');
  const { TypeScriptParser } = load('@react-native/codegen/lib/parsers/typescript/parser');
  return { flow: new FlowParser(), typescript: new TypeScriptParser() };
}

/**
 * The first alternative is anchored at the start, so it needs a bare file name; the second looks
 * at the ending. `NativeFoo.d.ts` fits too, which is why `NOT_ANDROID` is applied afterwards.
 */
const SPEC = /^Native.*\.[jt]sx?$|NativeComponent\.[jt]sx?$/;
const NOT_ANDROID = /IOS\.[jt]sx?$|\.d\.ts$/;

/**
 * React Native is taken out of the list because its specs are sought in two folders of its own,
 * while other packages are searched under `src`.
 */
function specFiles(packages: readonly string[]): string[] {
  const sources = packages.filter((name) => name !== 'react-native');
  return [
    ...['src/private', 'Libraries'].flatMap((folder) =>
      packageFiles(`react-native/${folder}`, SPEC),
    ),
    ...sources.flatMap((name) => packageFiles(`${name}/src`, SPEC)),
  ].filter((file) => !NOT_ANDROID.test(file));
}

const returned = (annotation?: Annotation): ReactMethod['returns'] => {
  if (annotation?.type === 'PromiseTypeAnnotation') return 'promise';
  return !annotation || annotation.type === 'VoidTypeAnnotation' ? 'nothing' : 'value';
};

/**
 * A wrapped function type, such as a nullable one, has its parameters one level down. Without the
 * unwrapping, such a method would seem to take and return nothing.
 */
function methodOf({ typeAnnotation }: SpecMethod): ReactMethod {
  const known = typeAnnotation.typeAnnotation ?? typeAnnotation;
  return { takes: known.params ?? [], returns: returned(known.returnTypeAnnotation) };
}

/** What Android's own code registers: names of modules, and the specs that its classes fill. */
interface AndroidSide {
  readonly names: ReadonlySet<string>;
  readonly specs: ReadonlySet<string>;
  readonly older: Record<string, ReactModule>;
}

const NAMES = [
  /\b(?:NAME|REACT_CLASS|MODULE_NAME|TAG|MODULE)\b[^=\n]{0,30}=\s*"([^"]+)"/g,
  /getName\(\)[^{=]{0,30}(?:\{\s*return|=)\s*"([^"]+)"/g,
  /@ReactModule\(\s*(?:name\s*=\s*)?"([^"]+)"/g,
];
/**
 * Kotlin fills group 1; Java fills group 2 with the return type and group 3 with the name. The
 * match must end at the opening parenthesis, since `olderMethods` reckons from there.
 */
const REACT_METHOD =
  /@ReactMethod(?:\([^)]*\))?\s*(?:@\w+(?:\([^)]*\))?\s*)*(?:public\s+|override\s+|open\s+)*(?:fun\s+(\w+)|([\w<>.]+)\s+(\w+))\s*\(/g;

/**
 * The first fit decides. The word boundaries keep `int` from being found inside `point`.
 */
const OLDER_TYPES: readonly [RegExp, string][] = [
  [/String/, 'StringTypeAnnotation'],
  [/\b(double|int|float|Double|Int|Integer|Float)\b/, 'NumberTypeAnnotation'],
  [/\b[Bb]oolean\b/, 'BooleanTypeAnnotation'],
  [/\bCallback\b/, 'FunctionTypeAnnotation'],
  [/\bReadableArray\b/, 'ArrayTypeAnnotation'],
  [/\bReadableMap\b/, 'GenericObjectTypeAnnotation'],
];

/** A parameter as Kotlin or Java writes it. Java lets everything but numbers be null. */
function olderParameter(written: string): Parameter {
  const type = OLDER_TYPES.find(([pattern]) => pattern.test(written))?.[1] ?? 'AnyTypeAnnotation';
  const isKotlin = written.includes(':');
  // A colon marks Kotlin, where `count: Int?` is nullable by its last character. In Java `int
  // count` and `boolean on` are not nullable, but `String title` and the boxed `Double size` are.
  const nullable = isKotlin
    ? written.endsWith('?')
    : !/\b(double|int|boolean|float)\b/.test(written);
  const typeAnnotation = { type };
  // The name is the whole text, such as `String title`, not the identifier alone.
  return {
    name: written,
    typeAnnotation: nullable ? { type: 'NullableTypeAnnotation', typeAnnotation } : typeAnnotation,
  };
}

/**
 * Overloads share one key, so the last one in the source stays.
 */
function olderMethods(source: string): Record<string, ReactMethod> {
  const methods = [...source.matchAll(REACT_METHOD)].map((found) => {
    const [head, kotlinName, javaReturn, javaName] = found;
    // The index points at the opening parenthesis: a match at 40 that is 25 characters long gives
    // 64.
    const all = listed(inside(source, found.index + head.length - 1));
    const takes = all.filter((parameter) => !/\bPromise\b/.test(parameter)).map(olderParameter);
    const answers = javaReturn && javaReturn !== 'void' ? 'value' : 'nothing';
    // A `Promise` parameter is how an older method answers later, and scripts do not pass it.
    // `(String id, Promise promise)` has two parameters and keeps one, hence 'promise'. Kotlin
    // methods without it count as 'nothing', as no return type is captured for them.
    const returns = takes.length < all.length ? 'promise' : answers;
    return [kotlinName ?? javaName ?? '', { takes, returns }];
  });
  return Object.fromEntries(methods);
}

function readAndroidSide(packages: readonly string[]): AndroidSide {
  const names = new Set<string>();
  const specs = new Set<string>();
  const older: Record<string, ReactModule> = {};
  const folders = packages.map((name) => `${name}/android`);
  for (const path of ['react-native/ReactAndroid/src/main', ...folders].flatMap((folder) =>
    packageFiles(folder, /\.(kt|java)$/),
  )) {
    const source = withoutComments(readFileSync(join(packagesFolder, path), 'utf8'));
    const own = NAMES.flatMap((pattern) =>
      [...source.matchAll(pattern)].map(([, name = '']) => name),
    );
    for (const name of own) names.add(name);
    // `NativeFooSpec(` yields `NativeFoo`, the base name of the spec's file, with which it is
    // compared later.
    for (const [, name = ''] of source.matchAll(/\b(Native\w+)Spec\s*\(/g)) specs.add(name);
    const methods = olderMethods(source);
    // A file without such methods has still added its names and specs above.
    if (Object.keys(methods).length === 0) continue;
    // `getName` decides; a class without one is registered under its own name.
    const name = own[own.length - 1] ?? basename(path).replace(/\..*/, '');
    older[name] = { methods, events: [], aliases: {} };
  }
  return { names, specs, older };
}

export function readReactModules(packages: readonly string[]) {
  const { flow, typescript } = createParsers();
  const android = readAndroidSide(packages);
  // Older entries go in first, so that a spec of the same name replaces what was read from
  // annotations.
  const modules: Record<string, ReactModule> = { ...android.older };
  const views: Record<string, ReactView> = {};
  for (const path of specFiles(packages)) {
    const source = readFileSync(join(packagesFolder, path), 'utf8');
    if (!/TurboModuleRegistry|codegenNativeComponent/.test(source)) continue;
    const schema = (path.endsWith('.js') ? flow : typescript).parseString(source, path);
    for (const { moduleName = '', spec, aliasMap = {}, components = {} } of Object.values(
      schema.modules,
    )) {
      // A spec alone does not prove that Android has the module. Its name or spec class must occur
      // in the Android code, except for names ending in `Cxx`, which are taken as present without
      // that.
      const isThere =
        moduleName.endsWith('Cxx') ||
        android.names.has(moduleName) ||
        android.specs.has(basename(path).replace(/\..*/, ''));
      if (spec && isThere) {
        modules[moduleName] = {
          methods: Object.fromEntries(spec.methods.map((one) => [one.name, methodOf(one)])),
          events: (spec.eventEmitters ?? []).map(({ name }) => name),
          aliases: aliasMap,
        };
      }
      // Views excluded from Android are kept and marked, not dropped.
      for (const [name, { props, excludedPlatforms = [] }] of Object.entries(components)) {
        views[name] = { props, onAndroid: !excludedPlatforms.includes('android') };
      }
    }
  }
  return { modules, views, names: [...android.names].sort() };
}

/** The values that React Native's switches have when the native side sets none. */
export function readFeatureFlags(): Record<string, boolean | number | string> {
  // The getter's second argument is the default: `createNativeFlagGetter('someFlag', false)` gives
  // `someFlag: false`. It goes through `JSON.parse`, so a default that is not valid JSON throws
  // and ends the reading.
  const file = 'react-native/src/private/featureflags/ReactNativeFeatureFlags.js';
  const source = readFileSync(join(packagesFolder, file), 'utf8');
  const flags = source.matchAll(/createNativeFlagGetter\('(\w+)', ([^)]+)\)/g);
  return Object.fromEntries(
    [...flags].map(([, name = '', value = '']) => [name, JSON.parse(value)]),
  );
}
