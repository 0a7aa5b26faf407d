/*
 * Checks the way from filter form to record to tags and back, and how a place is worded on a card
 * and in a row. The Chinese texts are used throughout, so the expected strings are literal.
 */
import { textsFor } from '../../core/i18n/useText';
import { filtersOf, filterTags, formOf, withoutTag } from './listFilters';
import { cardLocation, profileLabels } from './profileLabels';

const { text } = textsFor('zh');

test('the form gives its members in a fixed order, and the tags theirs', () => {
  const form = {
    lower: '020',
    upper: '30',
    region: ' Vientiane ',
    language: 'th',
    gender: 'female',
  };
  // "020" has to become 20 and the region lose its spaces. The JSON text is compared because an
  // object comparison would not notice a changed order of members.
  const filters = filtersOf(form);
  expect(JSON.stringify(filters)).toBe(
    '{"age_min":20,"age_max":30,"region":"Vientiane","language":"th","gender":"female"}',
  );
  const tags = filterTags(filters, text);
  expect(tags.map(({ label }) => label)).toEqual(['Vientiane', '20–30 岁', '女性', '泰语']);
  // Taking the tags away one by one has to empty the record; a strict comparison also rejects
  // members left as undefined.
  expect(tags.reduce(withoutTag, filters)).toStrictEqual({});
  expect(filtersOf({ ...formOf({ age_max: 30 }), region: '  ' })).toStrictEqual({ age_max: 30 });
});

// The last case shows the difference under a hidden location: the card says nothing, the row keeps
// the country.
test.each([
  [{ country_code: 'LA', city: 'Pakse', region: 'Champasak' }, 'Pakse, Champasak', '老挝 · Pakse'],
  [{ country_code: 'LA', city: 'Pakse', region: '' }, 'Pakse, 老挝', '老挝 · Pakse'],
  [{ country_code: 'JP' }, '', ''],
  [{ country_code: 'LA', city: 'Pakse', privacy: { location_hidden: true } }, '', '老挝'],
])('%j is "%s" on a card and "%s" in a row', (fields, onCard, inRow) => {
  const profile = { id: '1', display_name: 'Noy', ...fields };
  expect([cardLocation(profile, text), profileLabels(profile, text).location]).toEqual([
    onCard,
    inRow,
  ]);
});
