import type { SocialProfileRecord } from '../../social/api/profileRecords';
import type { ProfileField } from '../fields/profileFields';
import { createProfileForm, isChanged, isStale, type ProfileInput } from './profileForm';

function open(field?: ProfileField, stored: Partial<SocialProfileRecord> = {}) {
  const shown: SocialProfileRecord = { id: 'p', version: 1, display_name: 'ນ້ອຍ', ...stored };
  const server = { profile: shown };
  const write = jest.fn(async (input: ProfileInput, version = 0) => {
    server.profile = { ...server.profile, ...input, version: version + 1 };
  });
  const form = createProfileForm({
    field,
    write,
    profile: () => server.profile,
    cachedProfile: () => server.profile,
    nativeLanguage: () => 'lo',
    onChanged() {},
  });
  return { form, server, write };
}

test('a new version alone is followed; other fields from elsewhere stop the save until a reload', async () => {
  const { form, server, write } = open();
  server.profile = { ...server.profile, version: 5 };
  await form.save();
  expect(write).toHaveBeenLastCalledWith(
    expect.objectContaining({ languages: [expect.objectContaining({ language_code: 'lo' })] }),
    5,
  );

  form.change('city', '昆明');
  server.profile = { ...server.profile, display_name: 'Noy', version: 7 };
  await form.save();
  expect(write).toHaveBeenCalledTimes(1);
  expect(form.getSnapshot().input.city).toBe('昆明');
  form.reload();
  await form.save();
  expect(write).toHaveBeenLastCalledWith(
    expect.objectContaining({ display_name: 'Noy', city: null }),
    7,
  );
});

test.each(['大理', null])(
  'a city changed to %s during the save is still unsaved, and the form is never stale',
  async (city) => {
    const { form, server } = open('city');
    form.change('city', '昆明');
    const saving = form.save();
    expect(isStale(form.getSnapshot(), server.profile)).toBe(false);
    form.change('city', city);
    await saving;
    const state = form.getSnapshot();
    expect([isChanged(state), isStale(state, server.profile), state.saves]).toEqual([
      true,
      false,
      0,
    ]);
  },
);

test('a single field is checked alone', async () => {
  const { form } = open('city', { region: '河'.repeat(101) });
  await form.save();
  expect(form.getSnapshot().saves).toBe(1);
});

test('cancelling a sheet takes back its ticks only', () => {
  const { form } = open(undefined, { relationship_goals: ['dating'] });
  form.change('city', '昆明');
  form.open('goals');
  form.change('relationship_goals', []);
  form.cancel();
  expect(form.getSnapshot().input).toMatchObject({ city: '昆明', relationship_goals: ['dating'] });
});
