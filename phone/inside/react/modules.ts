// React Native's own modules and those of packages built on them, as Android has them.
import type { ReactMethod, ReactModule } from '../../surface/surface';
import { reactAnswers } from '../answers/reactAnswers';
import { codegenMisfit } from '../border/codegenFit';
import { missAnswer, refuse } from '../border/refuse';
import { surface } from '../outside';

type Callable = (...given: unknown[]) => unknown;

function argumentMisfit(
  { takes }: ReactMethod,
  given: readonly unknown[],
  { aliases }: ReactModule,
): string | null {
  if (given.length > takes.length) return `${given.length} arguments, not ${takes.length}`;
  for (const [index, { optional, typeAnnotation }] of takes.entries()) {
    const value = given[index];
    if (optional && value === undefined) continue;
    const fault = codegenMisfit(typeAnnotation, value, aliases);
    if (fault) return `argument ${index + 1}: ${fault}`;
  }
  return null;
}

function createModule(name: string, wanted: ReactModule): object {
  const answers = (reactAnswers[name] ?? {}) as Record<string, Callable>;
  const module: Record<string, Callable> = {};
  for (const [method, definition] of Object.entries(wanted.methods)) {
    const label = `${name}.${method}()`;
    module[method] = (...given) => {
      const fault = argumentMisfit(definition, given, wanted);
      if (fault) {
        refuse(`${label}: ${fault}`);
        throw new Error(`${label}: ${fault}`);
      }
      const answer = answers[method];
      // Listeners are counted by old modules only.
      const isSilent = definition.returns === 'nothing' || /^(add|remove)Listeners?$/.test(method);
      if (!answer && !isSilent) missAnswer(label);
      const answered = answer?.(...given);
      return definition.returns === 'promise' ? Promise.resolve(answered) : answered;
    };
  }
  for (const event of wanted.events) module[event] = () => ({ remove: () => {} });
  for (const method of Object.keys(answers)) {
    if (method in wanted.methods) continue;
    // Older modules carry their constants as properties.
    if (method === 'getConstants') Object.assign(module, answers.getConstants?.());
    else refuse(`${name} has no ${method}() any more`);
  }
  return module;
}

const modules = new Map<string, object>();

/** Null for what Android does not have, as scripts may ask in passing. */
export function reactModule(name: string): object | null {
  const wanted = surface.reactModules[name];
  if (!wanted) return null;
  const module = modules.get(name) ?? createModule(name, wanted);
  modules.set(name, module);
  return module;
}
