/*
 * Replays lists of events through saveFlow and checks the state they end in. Each case starts from
 * NOTHING_SAVED_YET, and an explicit answered event takes the place of the wait.
 */
import { NOTHING_SAVED_YET, type SaveEvent, saveFlow } from './saveFlow';

const typed = (draft: string): SaveEvent => ({ type: 'typed', draft });
const save = (outcome: 'success' | 'error' | 'pending'): SaveEvent => ({ type: 'save', outcome });
const check: SaveEvent = { type: 'check' };
const answered: SaveEvent = { type: 'answered' };

// A row that does not end in answered stops before a reply. The last row types nothing, yet its
// save goes out, because the starting draft is not blank.
test.each<[string, SaveEvent[], object]>([
  [
    'a success saves the name without its blanks',
    [typed(' ນ້ອຍ '), save('success'), answered],
    { status: 'success', saved: 'ນ້ອຍ', draft: ' ນ້ອຍ ' },
  ],
  [
    'a blank name changes nothing but its own fault',
    [typed('  '), save('success')],
    { status: 'idle', nameMissing: true, saved: 'Quorvelin' },
  ],
  ['typing a name forgives', [typed(' '), save('success'), typed('a')], { nameMissing: false }],
  ['typing blanks does not', [typed(' '), save('success'), typed('  ')], { nameMissing: true }],
  [
    'a second press during a save does nothing',
    [typed('a'), save('error'), save('success'), answered],
    { status: 'error', saved: 'Quorvelin', draft: 'a' },
  ],
  [
    'a failed save can be repeated',
    [typed('a'), save('error'), answered, save('success'), answered],
    { status: 'success', saved: 'a' },
  ],
  [
    'an unconfirmed save is not sent again',
    [typed('a'), save('pending'), answered, save('success')],
    { status: 'pending', saved: 'Quorvelin' },
  ],
  [
    'a check brings in the name that was sent',
    [typed('a'), save('pending'), answered, check, answered],
    { status: 'success', saved: 'a' },
  ],
  [
    'there is nothing to check after a failure',
    [save('error'), answered, check],
    { status: 'error' },
  ],
])('%s', (_what, events, result) => {
  // Each state is handed to the next event, so their order matters. toMatchObject compares just
  // the fields a row names and ignores the others.
  expect(events.reduce(saveFlow, NOTHING_SAVED_YET)).toMatchObject(result);
});
