import { outside } from '../outside';

/** As the native side throws them: told apart by their code. */
export class CodedError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

/** The lines of the app that led here. */
function caller(): string {
  const lines = (new Error().stack ?? '').split('\n').filter((line) => line.includes('app.js'));
  return lines
    .slice(0, 4)
    .map((line) => line.trim().replace(/^at /, ''))
    .join(' < ');
}

export const refuse = (what: string) => outside.report('refused', `${what}\n    ${caller()}`);

export const missAnswer = (what: string) => outside.report('no answer', `${what}\n    ${caller()}`);
