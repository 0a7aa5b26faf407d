/*
 * Drives the paces with a hand-set clock and a hand-resolved promise, so the outcome does not hang
 * on machine speed.
 */
import { createPace, createPatientPace, runFirst } from './pace';

test('a stretch of work lasts as long as it may, then others have their turn', async () => {
  let time = 0;
  let turns = 0;
  const pace = createPace(
    8,
    async () => {
      turns += 1;
    },
    () => time,
  );
  // The clock passes the 8 ms limit at 9, 18 and 27; the tenth piece leaves only 3 ms.
  for (let piece = 0; piece < 10; piece += 1) {
    time += 3;
    await pace();
  }
  expect(turns).toBe(3);
});

test('patient work rests until the first screen has what it needs', async () => {
  let finish = () => {};
  const needed = runFirst(
    () =>
      new Promise<void>((resolve) => {
        finish = resolve;
      }),
  );
  let went = false;
  const patient = createPatientPace()().then(() => {
    went = true;
  });
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(went).toBe(false);
  finish();
  await Promise.all([needed, patient]);
});
