/*
 * Checks the filter's logic without rendering anything. The slider tests queue each request for a
 * measurement and answer it by hand, so a late answer can be placed after any later touch. The tab
 * tests feed in measures and scroll offsets themselves and run on fake timers, which lets them
 * step over the waiting time.
 */
import type { PartnerSettings } from '../../social/api/discoveryRecords';
import { moveThumb, snap } from '../../ui/fields/rangeSlider';
import { AGES, agesFromSlider, validPartnerAges } from './ages';
import { patchFilters, resetPartnerDraft, settingsToSave } from './partnerDraft';
import { createSectionTabs } from './sectionTabs';
import { ageGrip, createTrackGesture, DISTANCES, distanceGrip, type Track } from './trackGestures';

// '018' passes because it is all digits and counts as 18, while '2e1' fails on its letter although
// Number would read it as 20.
test.each([
  ['', '', true],
  ['018', '100', true],
  ['30', '30', true],
  ['17', '', false],
  ['', '101', false],
  ['30', '25', false],
  ['2e1', '', false],
])('ages "%s" to "%s" are valid: %s', (lower, upper, valid) => {
  expect(validPartnerAges(lower, upper)).toBe(valid);
});

test('a save keeps unknown members and drops lifted limits; a reset keeps only the privacy', () => {
  const stored = { filters: { age_max: 40, place_id: 'vte', verified: true }, hide_age: true };
  const draft = patchFilters<PartnerSettings>(stored, { place_id: undefined, gender: 'female' });
  // The slider's upper end, 100, becomes an empty text, which lifts the stored limit of 40. The
  // strict comparison also fails on a member left behind as undefined, which `toEqual` would
  // overlook.
  expect(settingsToSave(draft, agesFromSlider(25, 100))).toStrictEqual({
    filters: { verified: true, gender: 'female', age_min: 25 },
    hide_age: true,
  });
  expect(resetPartnerDraft(draft)).toEqual({ filters: {}, sort: 'default', hide_age: true });
});

describe('the sliders', () => {
  /** One point is one year, and a point's x is its age. */
  function ageSlider(lower: number, upper: number) {
    const slider = {
      ages: [lower, upper] as [number, number],
      answers: [] as ((track: Track) => void)[],
    };
    const grip = ageGrip(
      () => slider.ages,
      (thumb, age) => {
        slider.ages = moveThumb(slider.ages, thumb, age, AGES) as [number, number];
      },
    );
    const gesture = createTrackGesture(grip, (answer) => slider.answers.push(answer));
    // A width of 82 equals the span from 18 to 100, so 18 + 82 * (x - 18) / 82 is x itself.
    // Answers go to the oldest request first, and an empty queue does nothing.
    return { slider, gesture, measure: () => slider.answers.shift()?.({ left: 18, width: 82 }) };
  }

  test('a thumb follows the finger up to the other; the click after a drag is no tap', () => {
    // The hold starts at the touch, 25, nearest to the thumb at 20. By the time of the measurement
    // the finger has gone 10, hence 35; the pull to 90 stops at the other thumb, 60.
    const { slider, gesture, measure } = ageSlider(20, 60);
    gesture.touch(25);
    gesture.grab(31);
    gesture.pull(35);
    measure();
    expect(slider.ages).toEqual([35, 60]);
    gesture.pull(90);
    gesture.stop();
    gesture.tap();
    measure();
    expect(slider.ages).toEqual([60, 60]);
  });

  test('the measurement of an earlier drag moves nothing', () => {
    // The second touch drops the first drag, so the first answer finds another gesture and is
    // ignored. The second belongs to the tap at 50.
    const { slider, gesture, measure } = ageSlider(30, 30);
    gesture.touch(20);
    gesture.grab(26);
    gesture.touch(50);
    gesture.tap();
    measure();
    measure();
    expect(slider.ages).toEqual([30, 50]);
  });

  test.each([
    ['a tap near the thumb', 70, true, 0, 50],
    ['a tap further away', 80, true, 0, 80],
    ['a drag from near the thumb', 70, false, 10, 60],
    ['a drag past the end', 10, false, 500, 101],
  ])('%s at 50 km', (_, x, isTap, travel, expected) => {
    let value = 50;
    // A width of 124 less two gutters of 12 leaves 100 points for 100 steps, and the left of -11
    // makes x equal the kilometres. A tap at 70 is 20 from the thumb, within the 24 that do not
    // jump; one at 80 is 30 away and jumps.
    const grip = distanceGrip(
      () => value,
      (kilometres) => {
        value = snap(kilometres, DISTANCES);
      },
    );
    grip(x, { left: -11, width: 124 }, isTap)?.(travel);
    expect(value).toBe(expected);
  });
});

describe('the tabs of the sections', () => {
  const LAYOUT = { origin: 40, advanced: 600, viewport: 500, content: 1000 };
  const scrollTo = jest.fn();
  const create = () => createSectionTabs({ isPresent: () => true, scrollTo });
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  test('a tab pressed before the layout is scrolled to afterwards, as far as the content goes', () => {
    const tabs = create();
    // The section starts at 40 + 600 = 640, but the content ends at an offset of 1000 - 500 = 500,
    // so the scroll goes there.
    tabs.navigate('advanced');
    tabs.measured(LAYOUT);
    expect(scrollTo).toHaveBeenLastCalledWith(500, true);
    tabs.scrolled(200);
    // 498 is too far from 500 to settle at once, but within the 2 points that count as reached
    // when the rest timer fires.
    tabs.scrolled(498);
    jest.advanceTimersByTime(120);
    expect(tabs.getSnapshot()).toBe('advanced');
  });

  test('after a touch the tab follows the scroll position', () => {
    const tabs = create();
    tabs.measured(LAYOUT);
    tabs.navigate('advanced');
    // Without this, the scroll to 200 would count as on its way to 500 and the tab would stay
    // 'advanced'.
    tabs.interrupt();
    tabs.scrolled(200);
    expect(tabs.getSnapshot()).toBe('basic');
  });

  test('the offset is restored once the returning view has its measures', () => {
    const tabs = create();
    tabs.measured(LAYOUT);
    tabs.scrolled(450);
    tabs.setActive(false);
    tabs.setActive(true);
    tabs.measured({ viewport: 500 });
    // The first measure alone is not enough to scroll. The shorter content ends at 900 - 500 =
    // 400, which caps the kept offset of 450.
    tabs.measured({ content: 900 });
    expect(scrollTo).toHaveBeenLastCalledWith(400, false);
  });
});
