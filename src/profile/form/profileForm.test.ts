import { ConflictError, NetworkError } from '../../core/errors/appError';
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

test.each([
  ['is found in the profile', 'ນ້ອຍ ', 1],
  ['does not stand in the way of a correction', 'ນ້ອຍໆ', 3],
])('a save whose answer was lost %s', async (_, correction, writes) => {
  const { form, server, write } = open('display_name', { display_name: 'Noy' });
  let stored = server.profile;
  write.mockImplementation(async (input, version) => {
    const isLost = write.mock.calls.length === 1;
    const fits = version === stored.version;
    const display_name = input.display_name.trim();
    if (fits) stored = { ...stored, display_name, version: (version ?? 0) + 1 };
    if (isLost) throw new NetworkError();
    server.profile = stored;
    if (!fits) throw new ConflictError();
  });
  form.change('display_name', 'ນ້ອຍ ');
  await form.save();
  expect(form.getSnapshot()).toMatchObject({ saves: 0, error: expect.any(NetworkError) });

  form.change('display_name', correction);
  if (writes > 1) await form.save();
  server.profile = stored;
  form.settle();
  const state = form.getSnapshot();
  expect(state).toMatchObject({ saves: 1, error: null });
  expect(isStale(state, stored)).toBe(false);
  expect(stored.display_name).toBe(correction.trim());
  expect(write).toHaveBeenCalledTimes(writes);
});
