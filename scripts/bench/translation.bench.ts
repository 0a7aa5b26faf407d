/*
 * Opens a conversation with 2,000 translated pairs, scrolls through its history to see how many
 * rows are drawn and how much memory is added, then times keystrokes in the input with that
 * history on the page.
 */
import { accountOf } from '../../sandbox/backend';
import { PHRASES } from '../../sandbox/world/translation/phraseBook';
import type { Measure } from './kit/bench';
import { medianOf } from './kit/inNode';
import { scrollThrough, timeUntil } from './kit/inPage';

const PAIRS = 2000;

export const measure: Measure = async ({ sandbox, start }) => {
  const { translations } = sandbox.world;
  const accountId = accountOf(sandbox, 'manivanh').id;
  // Repeats the phrase book until it suffices and cuts the rest: 300 phrases would be taken 7
  // times, and 2,000 of the 2,100 kept.
  const items = Array.from({ length: Math.ceil(PAIRS / PHRASES.length) }, () => PHRASES)
    .flat()
    .slice(0, PAIRS)
    .map(({ zh: source, lo: translation }) =>
      translations.historyItem(
        translations.add({ accountId, surface: null, source, translation, target: 'lo', at: 0 }),
      ),
    );
  // As one page, in place of a hundred presses on "older".
  sandbox.switches.add({
    path: '/api/v1/learning/translations/history',
    answer: { data: { items, nextCursor: null } },
  });

  const page = await start({ path: '/translate/conversation' });
  const rows = page.getByTestId('conversation-pair');
  await rows.first().waitFor();
  const { mostRows, memoryGrowth } = await scrollThrough(
    page.getByTestId('conversation-history'),
    rows,
  );

  const testId = 'conversation-input';
  let text = '';
  // Key presses go to whatever has the focus.
  await page.getByTestId(testId).focus();
  // The text grows with each press, so a round ends only when its own letter has arrived: the
  // third waits for `aaa`.
  const keystroke = await medianOf(15, () => {
    text += 'a';
    return timeUntil(page, () => page.keyboard.press('a'), { testId, text });
  });
  return [
    {
      name: 'conversation of 2,000 pairs, most drawn at once',
      value: mostRows,
      unit: 'rows',
      goal: 40,
    },
    {
      name: 'conversation of 2,000 pairs, memory added by scrolling on',
      value: memoryGrowth,
      unit: 'MB',
      goal: 2,
    },
    { name: 'conversation of 2,000 pairs, a keystroke', value: keystroke, unit: 'ms', goal: 50 },
  ];
};
