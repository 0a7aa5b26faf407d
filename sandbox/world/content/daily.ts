import type { DailySentence } from '../../../src/learning/data/dailyRecords';
import { shanghaiDate } from '../../../src/learning/data/learningDay';
import { Failure } from '../../answers';
import type { Learnable } from '../people';
import type { Ground } from '../world';
import { revisionOf } from './ids';
import { identityOf } from './knowledge';
import type { Material, Materials } from './materials';
import { materialOnWire } from './wire';

export const DAY = 86_400_000;

/** A prime, so that neighbouring days differ in topic and every sentence still has its turn. */
const STRIDE = 53;

/** Shorter ones, such as a price, say too little on their own. */
const FEWEST_WORDS = 4;

export class DailySentences {
  /** A switch: the days that have no sentence. */
  private readonly emptyDays = new Set<string>();

  constructor(
    private readonly materials: Materials,
    private readonly ground: Ground,
  ) {}

  get today(): string {
    return shanghaiDate(this.ground.clock.now());
  }

  sentenceOf(language: Learnable, date = this.today): Material | undefined {
    if (this.emptyDays.has(date)) return undefined;
    const rota = this.materials
      .ofType(`${language}_sentence`)
      .filter(({ topic }) => topic !== null)
      .filter(({ audio, parts }) => audio === 'available' && parts.length >= FEWEST_WORDS);
    return rota[((Date.parse(date) / DAY) * STRIDE) % rota.length];
  }

  onWire(language: Learnable): DailySentence {
    const { media } = this.ground;
    const date = this.today;
    const sentence = this.sentenceOf(language, date);
    if (!sentence) return { date, sentence: null };
    return {
      date,
      sentence: {
        id: sentence.id,
        revisionId: revisionOf(sentence),
        material: materialOnWire(media, sentence),
        words: sentence.parts.map((part, index) => ({
          ...identityOf(part),
          position: index + 1,
          surfaceForm: part.surfaceForm,
          material: part.material && materialOnWire(media, part.material),
        })),
      },
    };
  }

  /** The Lao sentence of a day that has begun, if the phone still knows it as it is now. */
  shownOn(date: string, id: string, revisionId: string): Material {
    const sentence = date <= this.today ? this.sentenceOf('lo', date) : undefined;
    if (sentence?.id !== id || revisionOf(sentence) !== revisionId) {
      throw new Failure('NOT_FOUND', 'That day has no such sentence.');
    }
    return sentence;
  }

  leaveTodayEmpty(empty: boolean): void {
    if (empty) this.emptyDays.add(this.today);
    else this.emptyDays.delete(this.today);
  }

  revise(language: Learnable): void {
    const sentence = this.sentenceOf(language);
    if (!sentence) throw new Failure('NOT_FOUND', 'Today has no sentence.');
    sentence.revision += 1;
  }
}
