import { type Step, step } from '../steps';

/** The rules of the house that neither the linter nor the two plain type checks know. */
export const ruleSteps = (): Step[] => [
  step('who imports whom', 'tsx', ['scripts/rules/check.ts']),
  step('types, Hermes', 'tsc', ['-p', 'tsconfig.hermes.json', '--pretty', 'false']),
];
