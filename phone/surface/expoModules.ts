// Reads the definitions that Expo's Kotlin modules give of themselves: `Function("play") { … }`.
import { readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { afterBracket, inside, lambdaTypes, listed, typeOf, withoutComments } from './kotlin';
import { kotlinTypes } from './kotlinTypes';
import { packageFiles, packagesFolder } from './packageFiles';
import type { ExpoModule, KotlinType, NativeClass, NativeFunction, NativeView } from './surface';

/** One line of a definition: its word, what it is given, and the block that follows. */
interface Entry {
  readonly word: string;
  readonly typeArgument: string;
  readonly given: readonly string[];
  readonly block: string;
  /** What is written behind it, such as `.set { … }`. */
  readonly rest: string;
}

const ENTRY = /([A-Z]\w*)\s*(<[^(){}]*>)?\s*([({])/g;

function entriesOf(body: string): Entry[] {
  const entries: Entry[] = [];
  for (let from = 0; ; ) {
    ENTRY.lastIndex = from;
    const found = ENTRY.exec(body);
    if (!found) return entries;
    const [head, word = '', typeArgument = '', bracket] = found;
    // Code between the entries has blocks of its own.
    const before = body.slice(from, found.index).search(/[({]/);
    if (before >= 0) {
      from = afterBracket(body, from + before);
      continue;
    }
    let end = found.index + head.length - 1;
    let given: string[] = [];
    if (bracket === '(') {
      given = listed(inside(body, end));
      end = afterBracket(body, end);
    }
    const block = /^\s*(?:Coroutine\s*)?\{/.exec(body.slice(end));
    const blockAt = block ? end + block[0].length - 1 : -1;
    if (block) end = afterBracket(body, blockAt);
    entries.push({
      word,
      typeArgument: typeArgument.slice(1, -1),
      given,
      block: block ? inside(body, blockAt) : '',
      rest: body.slice(end, end + 40),
    });
    from = end;
  }
}

/** The texts that have a name, such as those of events. */
const namedTexts = (source: string): [string, string][] =>
  [...source.matchAll(/\bval\s+(\w+)(?:\s*:\s*String)?\s*=\s*"([^"]*)"/g)].map(
    ([, name = '', text = '']) => [name, text],
  );

/** A module's functions may stand outside its definition, and its texts in a file beside it. */
class ModuleFile {
  private readonly texts: Map<string, string>;

  constructor(
    private readonly source: string,
    others: readonly string[],
  ) {
    this.texts = new Map([...others, source].flatMap(namedTexts));
  }

  /** "play", or the text that a name such as `EVENT_NAME` stands for. */
  text(written = ''): string {
    if (written.startsWith('"')) return written.slice(1, -1);
    return this.texts.get(written.split('.').pop() ?? '') ?? written;
  }

  /** One text, or all that a name such as `cameraEvents` stands for. */
  textsOf(written: string): string[] {
    const list = new RegExp(`\\bval\\s+${written.replace(/\W/g, '')}\\s*=\\s*arrayOf\\(`).exec(
      this.source,
    );
    if (written.startsWith('"') || !list) return [this.text(written)];
    const inner = inside(this.source, list.index + list[0].length - 1);
    return listed(inner).map((one) => this.text(one));
  }

  /** What `Function("play", this::play)` refers to. */
  parametersOf(name: string): string[] {
    const found = new RegExp(`fun\\s+${name}\\s*\\(`).exec(this.source);
    if (!found) return [];
    return listed(inside(this.source, found.index + found[0].length - 1)).map(typeOf);
  }
}

const className = (written = '') => written.replace(/::class.*/, '').trim();

/** What one definition holds, whether of a module, of a class or of a view. */
interface Definition extends NativeClass, NativeView {
  name: string;
  constants: string[];
  namesConstantsLate: boolean;
  events: string[];
  classes: Record<string, NativeClass>;
  views: Record<string, NativeView>;
}

function takesOf(entry: Entry, file: ModuleFile, owner = ''): string[] {
  const reference = /::(\w+)/.exec(entry.given[1] ?? '')?.[1];
  const takes = (reference ? file.parametersOf(reference) : lambdaTypes(entry.block)).filter(
    (type) => type !== 'Promise',
  );
  // The object itself comes first.
  const isOwn = owner !== '' && !/^Static|Constructor/.test(entry.word);
  return isOwn && (takes[0] === owner || takes[0] === '*') ? takes.slice(1) : takes;
}

function readDefinition(body: string, file: ModuleFile, owner?: string): Definition {
  const found: Definition = {
    name: '',
    functions: {},
    statics: {},
    properties: {},
    constants: [],
    namesConstantsLate: false,
    events: [],
    classes: {},
    views: {},
    props: {},
    constructorTakes: null,
  };
  const readers: Record<string, (entry: Entry) => void> = {
    Name: ({ given }) => {
      found.name = file.text(given[0]);
    },
    Property: ({ given, rest }) => {
      found.properties[file.text(given[0])] =
        /^\s*\.set\s*\{/.test(rest) || /\.set\s*\{/.test(rest);
    },
    Constant: ({ given }) => {
      found.constants.push(file.text(given[0]));
    },
    Constants: ({ given, block }) => {
      const named = [...`${given}${block}`.matchAll(/"(\w+)"\s+to\b/g)].map(
        ([, name = '']) => name,
      );
      found.constants.push(...named);
      if (named.length === 0) found.namesConstantsLate = true;
    },
    Events: ({ given }) => {
      found.events.push(...given.flatMap((name) => file.textsOf(name)));
    },
    Constructor: (entry) => {
      found.constructorTakes = takesOf(entry, file);
    },
    Prop: (entry) => {
      found.props[file.text(entry.given[0])] = takesOf(entry, file, owner)[0] ?? '*';
    },
    Class: ({ typeArgument, given, block }) => {
      const kotlin = typeArgument || className(given.find((part) => part.includes('::class')));
      const inner = readDefinition(block, file, kotlin);
      const written = given[0]?.startsWith('"') ? file.text(given[0]) : kotlin;
      found.classes[inner.name || written] = inner;
    },
    View: ({ given, block }) => {
      const kotlin = className(given[0]);
      const inner = readDefinition(block, file, kotlin);
      const isFirst = Object.keys(found.views).length === 0;
      found.views[inner.name || (isFirst ? 'default' : kotlin)] = inner;
    },
  };
  const addFunction = (entry: Entry) => {
    const name = file.text(entry.given[0]);
    const read: NativeFunction = {
      isAsync: entry.word.includes('Async'),
      takes: takesOf(entry, file, owner),
    };
    (entry.word.startsWith('Static') ? found.statics : found.functions)[name] = read;
  };
  for (const entry of entriesOf(body)) {
    if (/^(Static)?(Async)?Function$/.test(entry.word)) addFunction(entry);
    else readers[entry.word]?.(entry);
  }
  return found;
}

const DEFINITION = /=\s*ModuleDefinition\s*\{/;

/** The module that a file defines, if any. `others` may hold the texts that it mentions. */
export function definitionIn(source: string, others: readonly string[] = []): Definition | null {
  const found = DEFINITION.exec(source);
  if (!found) return null;
  const body = inside(source, found.index + found[0].length - 1);
  return readDefinition(body, new ModuleFile(source, others));
}

export function readExpoModules(packages: readonly string[]) {
  const modules: Record<string, ExpoModule> = {};
  const types: Record<string, Record<string, KotlinType>> = {};
  for (const name of packages) {
    const own: Record<string, KotlinType> = {};
    types[name] = own;
    const files = packageFiles(`${name}/android`, /\.kt$/).map((path) => ({
      path,
      source: withoutComments(readFileSync(join(packagesFolder, path), 'utf8')),
    }));
    const sources = files.map(({ source }) => source);
    const sending = sources.filter((source) => /\bemit\(/.test(source)).join('\n');
    const sentTexts = [...sending.matchAll(/"(\w+)"/g)].map(([, text = '']) => text);
    for (const { path, source } of files) {
      Object.assign(own, kotlinTypes(source));
      const module = definitionIn(source, sources);
      if (!module) continue;
      modules[module.name || basename(path, '.kt')] = { ...module, package: name, sentTexts };
      for (const shared of Object.keys(module.classes)) own[shared] ??= { kind: 'object' };
    }
  }
  return { modules, types };
}
