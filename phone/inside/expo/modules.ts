// `expo.modules`: exactly what the packages' Kotlin defines, answered by hand.
import type { ExpoModule, Functions, NativeClass, NativeFunction } from '../../surface/surface';
import { expoAnswers } from '../answers/expoAnswers';
import { argumentMisfit } from '../border/kotlinFit';
import { CodedError, missAnswer, refuse } from '../border/refuse';
import { surface } from '../outside';
import { EventEmitter, NativeModule, SharedObject } from './emitter';

type Callable = (this: unknown, ...given: unknown[]) => unknown;

/** The package itself listens to it, though nothing ever sends it. */
const LISTENED_TO_IN_VAIN = ['ExpoLocation Expo.locationError'];

function guarded(
  label: string,
  wanted: NativeFunction,
  owner: string,
  answer: Callable | undefined,
): Callable {
  const call = function (this: unknown, given: unknown[]): unknown {
    const fault = argumentMisfit(wanted, given, owner);
    if (fault) {
      refuse(`${label}: ${fault}`);
      throw new CodedError('ERR_ARGUMENT_CAST', `${label}: ${fault}`);
    }
    if (!answer) missAnswer(label);
    return answer?.apply(this, given);
  };
  if (!wanted.isAsync)
    return function (...given) {
      return call.call(this, given);
    };
  return async function (...given) {
    return call.call(this, given);
  };
}

function addFunctions(
  target: object,
  label: string,
  functions: Functions,
  owner: string,
  answers: object,
): void {
  for (const [name, wanted] of Object.entries(functions)) {
    const answer = (answers as Record<string, Callable>)[name];
    const value = guarded(`${label}.${name}()`, wanted, owner, answer);
    Object.defineProperty(target, name, { value, writable: true, configurable: true });
  }
}

type SharedClass = new (...given: unknown[]) => SharedObject;
type Answers = Record<string, unknown> & { classes?: Record<string, SharedClass> };

function guardedClass(
  label: string,
  wanted: NativeClass,
  { package: owner, sentTexts }: ExpoModule,
  answer?: SharedClass,
) {
  const Answer = answer ?? SharedObject;
  const { constructorTakes: takes } = wanted;
  const Guarded = class extends (Answer as SharedClass) {
    constructor(...given: unknown[]) {
      const fault = takes && argumentMisfit({ takes }, given, owner);
      if (fault) refuse(`new ${label}: ${fault}`);
      super(...given);
    }

    override addListener(event: string, listener: () => void) {
      if (!sentTexts.includes(event)) refuse(`${label} sends no "${event}"`);
      return super.addListener(event, listener);
    }
  };
  addFunctions(Guarded.prototype, label, wanted.functions, owner, Answer.prototype);
  addFunctions(Guarded, label, wanted.statics, owner, Answer);
  for (const [name, isWritable] of Object.entries(wanted.properties)) {
    const { get, set } = Object.getOwnPropertyDescriptor(Answer.prototype, name) ?? {};
    Object.defineProperty(Guarded.prototype, name, {
      enumerable: true,
      configurable: true,
      get() {
        if (!get) missAnswer(`${label}.${name}`);
        return get?.call(this);
      },
      set(value) {
        if (!isWritable) refuse(`${label}.${name} can only be read`);
        set?.call(this, value);
      },
    });
  }
  const known = new Set([...Object.keys(wanted.functions), ...Object.keys(wanted.properties)]);
  reportLeftOver(label, answer ? Object.getOwnPropertyNames(answer.prototype) : [], known);
  return Guarded;
}

/** An answer to what the package no longer has would keep its absence from being noticed. */
function reportLeftOver(
  label: string,
  answers: readonly string[],
  known: ReadonlySet<string>,
): void {
  for (const name of answers) {
    if (name !== 'constructor' && !known.has(name)) refuse(`${label} has no "${name}" any more`);
  }
}

function viewPrototypes(name: string, { views, package: owner }: ExpoModule) {
  return Object.fromEntries(
    Object.entries(views).map(([view, { functions }]) => {
      const prototype = {};
      addFunctions(prototype, `<${name}>`, functions, owner, {});
      return [view === 'default' ? name : `${name}_${view}`, prototype];
    }),
  );
}

function createModule(name: string, wanted: ExpoModule): NativeModule {
  const answers = (expoAnswers[name] ?? {}) as Answers;
  const { package: owner, events } = wanted;
  const module = new NativeModule();
  const constants = [...wanted.constants, ...Object.keys(wanted.properties)];
  addFunctions(module, name, wanted.functions, owner, answers);
  for (const constant of constants) {
    const answer = Object.getOwnPropertyDescriptor(answers, constant);
    Object.defineProperty(module, constant, {
      enumerable: true,
      ...(answer ?? { value: undefined }),
    });
  }
  for (const [inner, definition] of Object.entries(wanted.classes)) {
    const value = guardedClass(`${name}.${inner}`, definition, wanted, answers.classes?.[inner]);
    Object.defineProperty(module, inner, { enumerable: true, value });
  }
  const known = new Set([...Object.keys(wanted.functions), ...constants, 'classes']);
  if (!wanted.namesConstantsLate) reportLeftOver(name, Object.keys(answers), known);
  else
    Object.assign(
      module,
      Object.fromEntries(Object.entries(answers).filter(([key]) => !known.has(key))),
    );
  return Object.assign(module, {
    // By this packages see that it sends its events itself.
    __expo_module_name__: name,
    ViewPrototypes: viewPrototypes(name, wanted),
    addListener(event: string, listener: () => void) {
      if (!events.includes(event) && !LISTENED_TO_IN_VAIN.includes(`${name} ${event}`))
        refuse(`${name} sends no "${event}"`);
      return EventEmitter.prototype.addListener.call(module, event, listener);
    },
  });
}

const modules = new Map<string, NativeModule>();

/** A module comes to life when it is first asked for. */
export function expoModule(name: string): NativeModule | undefined {
  const wanted = surface.expoModules[name];
  if (!wanted) return undefined;
  const module = modules.get(name) ?? createModule(name, wanted);
  modules.set(name, module);
  return module;
}
