import { createHash } from 'node:crypto';

/** Chance that a seed repeats. Several parts make several dice of one seed, which don't disturb each other. */
export class Dice {
  private readonly seed: string;
  private throws = 0;

  constructor(...seed: (string | number)[]) {
    this.seed = seed.join(' ');
  }

  /** From 0 up to, but without, 1. */
  next(): number {
    this.throws += 1;
    const hash = createHash('sha256').update(`${this.seed} ${this.throws}`).digest();
    return hash.readUInt32BE() / 2 ** 32;
  }

  chance(share: number): boolean {
    return this.next() < share;
  }

  between(low: number, high: number): number {
    return Math.round(low + this.next() * (high - low));
  }

  pick<T>(choices: readonly T[], weightOf: (choice: T) => number = () => 1): T {
    const weights = choices.map(weightOf);
    let left = this.next() * weights.reduce((sum, weight) => sum + weight, 0);
    for (const [index, choice] of choices.entries()) {
      left -= weights[index] ?? 0;
      if (left < 0) return choice;
    }
    throw new RangeError('There is nothing to pick from.');
  }

  /** One of the names, each as likely as its number says. */
  weighted<Name extends string>(weights: Readonly<Record<Name, number>>): Name {
    return this.pick(Object.keys(weights) as Name[], (name) => weights[name]);
  }
}
