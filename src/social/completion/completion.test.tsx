import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { pictureOf } from '../../../sandbox/pictures/library';
import { connectSandbox } from '../../../sandbox/testing';
import { profileInput } from '../api/profileInput';
import { socialApi } from '../api/socialApi';
import { Button } from '../kit/Button';
import { useSocialData } from '../queries/useSocialQuery';
import { renderSocial } from '../testing';
import { ProfileInteractionGate } from './ProfileInteractionGate';
import { useProfileCompletion } from './useProfileCompletion';
import { useProfileEditorCompletion } from './useProfileEditorCompletion';

jest.mock('../../startup/startupCacheInstance', () => ({
  startupCache: { discardSocial: () => {} },
}));

const UNMET = '资料已保存，尚未满足使用条件';
const CHECK_AGAIN = '重新检查并继续';

function Origin({ source }: { readonly source: string }) {
  const [open, setOpen] = useState(true);
  const complete = useProfileCompletion();
  const close = () => setOpen(false);
  function onComplete(): void {
    close();
    complete({ source });
  }
  return <ProfileInteractionGate {...{ open, close, onComplete, source }} />;
}

function Editor() {
  const catalog = useSocialData(['catalog'], socialApi.catalog);
  const { onSaved, onChanged, feedback } = useProfileEditorCompletion(catalog);
  return (
    <>
      <Button title="save" onPress={() => void onSaved()} />
      <Button title="edit" onPress={onChanged} />
      {feedback}
    </>
  );
}

const press = async (name: string) => {
  const button = await screen.findByRole('button', { name });
  await act(async () => fireEvent.press(button));
};

/** From the blocked action through the gate into the editor. */
async function openEditor(source: string, connection = connectSandbox()) {
  const app = renderSocial(() => <Origin source={source} />, {
    connection,
    screens: { SocialEditor: Editor },
  });
  await press('去完善资料');
  const { social } = app.sandbox.world;
  const arriveAt = (route: string) =>
    waitFor(() => expect(app.navigation.getCurrentRoute()?.name).toBe(route));
  const profile = () => social.profiles.of(app.account.id);
  return { ...app, social, arriveAt, profile };
}

test('a newcomer is told what is missing, completes it, and is back where they were, published', async () => {
  const connection = connectSandbox();
  const someone = (await socialApi.me()).profile;
  const account = connection.signInAs(connection.sandbox.world.accounts.create({ learns: 'lo' }));
  const { arriveAt, profile } = await openEditor('discovery', { ...connection, account });

  await socialApi.saveProfile(profileInput(), undefined, 'first');
  await press('save');
  await screen.findByText(UNMET);
  expect(screen.getAllByText(/^• /)).toHaveLength(8);

  const interest_codes = ['tea', 'food', 'music'];
  await socialApi.saveProfile({ ...profileInput(someone), interest_codes }, 1, 'second');
  await press(CHECK_AGAIN);
  await screen.findByText('• 添加主照片');
  expect(screen.getAllByText(/^• /)).toHaveLength(1);

  const { upload_id, asset_id } = await socialApi.uploadRequest('profile_photo', 'slot');
  const png = Buffer.from(pictureOf('face-noy.avatar') ?? []).toString('base64');
  await socialApi.upload(upload_id, png, 'bytes');
  await socialApi.addPhoto(asset_id, 2, 'photo');
  await press('save');
  await arriveAt('MainTabs');
  expect(profile()?.status).toBe('active');
  await screen.findByText('资料已完善，请继续原操作');
});

test.each([
  ['discovery', 'paused', '恢复发现并继续'],
  ['like', 'closed', '恢复社交并重新检查'],
] as const)('for %s a %s profile is brought back by "%s"', async (source, status, remedy) => {
  const { arriveAt, profile } = await openEditor(source);
  Object.assign(profile() ?? {}, { status });
  await press('save');
  await press(remedy);
  await arriveAt('MainTabs');
  expect(profile()?.status).toBe('active');
});

test('a restricted account is told so, and an edit clears what was said', async () => {
  const { social, account } = await openEditor('like');
  social.restrict(account.id);
  await press('save');
  await screen.findByText('账号当前受限，请检查账号状态');
  await press('edit');
  expect(screen.queryByText(UNMET)).toBeNull();
});

test('a check that fails can be repeated, and leads to the own page when the origin is gone', async () => {
  const { sandbox, navigation, account, arriveAt } = await openEditor('like');
  const continuation = { source: 'like', account: account.id, originKey: 'gone' };
  await act(async () => navigation.setParams({ continuation }));
  sandbox.switches.add({ path: '/api/v1/social/me', times: 1, drop: 'before' });
  await press('save');
  await screen.findByText('资料已保存，但使用条件检查失败。无需重复保存。');
  await press(CHECK_AGAIN);
  await arriveAt('SocialMe');
});

test("a check that an edit overtakes, or of another account's errand, leads nowhere", async () => {
  const { sandbox, navigation, arriveAt } = await openEditor('like');
  act(() => {
    fireEvent.press(screen.getByText('save'));
    fireEvent.press(screen.getByText('edit'));
  });
  await waitFor(() => expect(screen.queryByText(/正在检查/)).toBeNull());
  await arriveAt('SocialEditor');

  await act(async () => navigation.setParams({ continuation: { source: 'like', account: 'x' } }));
  await press('save');
  await screen.findByRole('button', { name: CHECK_AGAIN });
  expect(sandbox.switches.callsOf('/api/v1/social/me')).toHaveLength(1);
});
