/*
 * Gives each person who has a password a past of translations, built from phrase book entries and
 * put into one new `TranslationRecords`. The local `tell` adds one surface's phrases in order and
 * returns what `add` gave back, so that a few can then be picked by index and set as favorites.
 * All times count back from the clock's start.
 */
import type { TranslationSurface } from '../../../src/translation/jobs/translationTypes';
import { otherLanguage } from '../content/materials';
import type { Learnable } from '../people';
import type { Ground, World } from '../world';
import { PHRASE_BOOK, type Phrase } from './phraseBook';
import { type NewRecord, TranslationRecords } from './records';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

const { greetings, market, food, work, train } = PHRASE_BOOK;

const joined = (phrases: readonly Phrase[]): Phrase => ({
  zh: phrases.map(({ zh }) => zh).join(''),
  lo: phrases.map(({ lo }) => lo).join(' '),
});

/** Oldest first. The first is too long to be spoken. */
const TEXTS = [joined(work), joined(greetings.slice(12, 15)), ...work.slice(3, 9)];

/** The ways in which a row's speech can fall short, by its place counted from the newest. */
const SPEECH_GAPS: Record<number, Partial<NewRecord>> = {
  1: { withoutAddresses: true },
  3: { speech: { target: 'failed' } },
  5: { speech: { target: 'failed', source: 'skipped' } },
};

/** The records, with a past for both accounts that anybody may sign in with. */
export function sampleTranslations(world: World, ground: Ground): TranslationRecords {
  const records = new TranslationRecords(ground);
  for (const { id: accountId, password, learns } of world.people) {
    if (!password) continue;
    // Phrases lie two minutes apart, from `daysAgo` days before the start. The gap is spread in
    // last so that it wins over the plain fields: of eight phrases, index 6 is 1 from the newest
    // and goes without addresses, while index 4 is 3 from it and has failed target speech.
    const tell = (
      surface: TranslationSurface,
      phrases: readonly Phrase[],
      daysAgo: number,
      targetOf: (index: number) => Learnable,
    ) =>
      phrases.map((phrase, index) =>
        records.add({
          accountId,
          surface,
          source: phrase[otherLanguage(targetOf(index))],
          translation: phrase[targetOf(index)],
          target: targetOf(index),
          at: ground.clock.startedAt - daysAgo * DAY + index * 2 * MINUTE,
          ...SPEECH_GAPS[phrases.length - 1 - index],
        }),
      );
    // Even places go into Lao and odd ones into Chinese, like two speakers taking turns.
    const inTurns = (index: number) => (index % 2 === 0 ? 'lo' : 'zh');
    const story = tell('conversation', train, 3, inTurns);
    const errands = tell('face_to_face', [...market, ...food].slice(0, 25), 2, inTurns);
    const texts = tell('professional', TEXTS, 1, () => learns);

    for (const [record, side] of [
      [story[11], 'source'],
      [story[41], 'source'],
      [story[44], 'target'],
      [errands[3], null],
      [errands[20], null],
      [texts[1], null],
    ] as const) {
      // An index past the end of its phrases gives undefined and is skipped.
      if (record) records.setFavorite(record, side, true);
    }
  }
  return records;
}
