import type { SocialCatalog, SocialProfileRecord } from '../../social/api/profileRecords';
import { missingProfileFields } from './missingProfileFields';

const interests = (count: number, is_active = true) =>
  Array.from({ length: count }, (_, index) => ({ code: `i${index}`, name_zh: '茶', is_active }));

const OLDER: SocialProfileRecord = {
  id: 'p',
  display_name: 'ນ້ອຍ',
  gender: 'female',
  age: 18,
  country_code: 'LA',
  relationship_goal: 'friendship',
  interests: interests(3),
  photos: [{ id: 'a', position: 1 }],
};

test.each<[string, Partial<SocialProfileRecord>, SocialCatalog['policy'], string[]]>([
  ['an older, complete record', {}, {}, []],
  [
    'no live first photo',
    {
      photos: [
        { id: 'a', position: 1, deleted_at: 'x' },
        { id: 'b', position: 2 },
      ],
    },
    {},
    ['photos'],
  ],
  [
    'a blank name and 101 years',
    { display_name: ' ', age: 101 },
    {},
    ['display_name', 'birth_date'],
  ],
  ['below the policy’s age', { age: 19 }, { minimum_age: 20 }, ['birth_date']],
  ['an empty list of goals', { relationship_goals: [] }, {}, ['relationship_goals']],
  [
    'inactive interests',
    { interests: [...interests(2), ...interests(5, false)] },
    {},
    ['interest_codes'],
  ],
  ['a strict policy', { completeness_score: 85 }, { minimum_completeness: 90 }, ['bio', 'prompts']],
  ['a strict policy that is met', { completeness_score: 90 }, { minimum_completeness: 90 }, []],
])('%s', (_, change, policy = {}, missing) => {
  expect(missingProfileFields({ ...OLDER, ...change }, { policy })).toEqual(missing);
});
