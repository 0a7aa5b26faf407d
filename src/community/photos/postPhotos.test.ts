/*
 * Tests the photo draft and the photo editor against a sandbox server and a fake phone. The fake
 * keeps a set of existing files and a list of the image actions asked for, so the tests can check
 * both what was done to a picture and which files remain. Uploads are disturbed through the
 * sandbox's switches, and the results are read from return values and snapshots.
 */
import { randomUUID } from 'node:crypto';
import { pictureOf } from '../../../sandbox/pictures/library';
import { connectSandbox } from '../../../sandbox/testing';
import type { ImageAction } from '../../platform/pictureTypes';
import { createPhotoEditing } from './photoEditing';
import { createPostPhotos } from './postPhotos';

const UPLOADS = '/api/v1/social/uploads';
const base64 = Buffer.from(pictureOf('scene-tea.avatar') ?? []).toString('base64');
/**
 * The id doubles as the file address, which keeps the expected lists readable.
 */
const pick = (id: string, width = 400, height = 300) => ({ id, uri: id, width, height });

/**
 * Each call makes its own files, actions and draft, so the tests share no state through it.
 */
function phone() {
  const files = new Set<string>();
  const actions: ImageAction[] = [];
  const ports = {
    newId: randomUUID,
    isSameAccount: () => true,
    canSend: () => true,
    discardFile: (uri: string) => void files.delete(uri),
    async encode(source: string, asked: readonly ImageAction[] = []) {
      // This one address fails on purpose, to stand for a picture that cannot be decoded.
      if (source === 'unreadable') throw new Error('Cannot decode');
      actions.push(...asked);
      return base64;
    },
    async manipulate(_source: string, asked: readonly ImageAction[]) {
      const uri = randomUUID();
      files.add(uri);
      actions.push(...asked);
      // The size is fixed to that of a 400 by 300 photo after a quarter turn, whatever was asked.
      return { uri, width: 300, height: 400 };
    },
  };
  return { files, actions, ports, draft: createPostPhotos(ports) };
}

test('a draft takes each photo once, and nine at most', () => {
  const { draft } = phone();
  const shot = { uri: 'shot', width: 1, height: 1 };
  draft.append([shot, pick('a')]);
  // Repeats 'shot' and 'a' and goes past the limit: with those two kept, b to h fill the nine
  // places and i and j are left out. The arrow around pick matters, as map would otherwise pass
  // the index as the width.
  draft.append([shot, ...[...'abcdefghij'].map((id) => pick(id))]);
  expect(draft.getSnapshot().photos.map(({ uri }) => uri)).toEqual(['shot', ...'abcdefgh']);
});

test('an upload freezes the draft, goes on where it failed, and starts anew for an edited photo', async () => {
  const { switches } = connectSandbox().sandbox;
  const { draft, actions, files } = phone();
  draft.append([pick('a', 4096, 4096), pick('b', 5000, 3000), pick('c', 3000, 5000)]);
  switches.add({ path: `${UPLOADS}/*`, times: 1 });
  switches.add({ path: `${UPLOADS}/*`, times: 1, drop: 'after' });
  const failing = draft.uploadAll();
  // Called while the upload is under way, where it must have no effect: the later upload still has
  // its photos to send.
  draft.clear();
  // The first call is made while the other upload is still running and gets null at once; the
  // running one ends with null because of the switch.
  expect([await draft.uploadAll(), await failing]).toEqual([null, null]);

  const [first] = (await draft.uploadAll()) ?? [];
  expect(switches.callsOf(UPLOADS)).toHaveLength(3);
  // The long side is held to 4096, so the wide photo is limited by its width and the tall one by
  // its height.
  const wide = { resize: { width: 4096 } };
  expect(actions).toEqual([wide, wide, { resize: { height: 4096 } }]);

  files.add('edited');
  // The caption is set before the file is replaced, to show that it survives the replacement while
  // the asset does not.
  draft.edit(first?.id ?? '', { caption: '河' });
  draft.replace(first?.id ?? '', pick('edited'));
  const [edited] = (await draft.uploadAll()) ?? [];
  // One call more than before, so only the edited photo was sent anew.
  expect(switches.callsOf(UPLOADS)).toHaveLength(4);
  expect(edited?.caption).toBe('河');
  expect(edited?.assetId).not.toBe(first?.assetId);
  draft.dispose();
  expect([...files]).toEqual([]);
});

test('a photo that was changed after a lost answer takes a slot of its own', async () => {
  const { switches } = connectSandbox().sandbox;
  const contents = ['mekong', 'tea', 'tea'].map((scene) =>
    Buffer.from(pictureOf(`scene-${scene}.avatar`) ?? []).toString('base64'),
  );
  // Each attempt encodes the next entry. The first sends one picture and loses the answer, the
  // second sends another and meets a conflict, and the third sends that same one again and
  // succeeds.
  const draft = createPostPhotos({ ...phone().ports, encode: async () => contents.shift() ?? '' });
  draft.append([pick('a')]);
  switches.add({ path: `${UPLOADS}/*`, times: 1, drop: 'after' });
  expect([await draft.uploadAll(), await draft.uploadAll()]).toEqual([null, null]);
  expect(draft.getSnapshot().error).toMatchObject({ kind: 'conflict' });
  expect(await draft.uploadAll()).toHaveLength(1);
});

test('a photo that cannot be decoded is named as such, not as a failure of the network', async () => {
  connectSandbox();
  const { draft } = phone();
  draft.append([pick('unreadable')]);
  expect(await draft.uploadAll()).toBeNull();
  expect(draft.getSnapshot()).toMatchObject({ busy: false, error: { message: 'Image too large' } });
});

// The turned picture is 300 by 400 and shown at scale 1.0275, so a square frame has 100 pixels to
// spare and starts at 50. One step is 20 pixels and gives 70; nine would give 230 and stop at 100.
// Without a ratio the frame fills the picture and cannot move.
test.each([
  { ratio: null, nudges: 3, crop: { originX: 0, originY: 0, width: 300, height: 400 } },
  { ratio: 1, nudges: 1, crop: { originX: 0, originY: 70, width: 300, height: 300 } },
  { ratio: 1, nudges: 9, crop: { originX: 0, originY: 100, width: 300, height: 300 } },
])('turned and cropped to $ratio after $nudges steps down, one file is left', async (each) => {
  const { ports, actions, files } = phone();
  const editing = createPhotoEditing(pick('a'), ports);
  const save = jest.fn();
  editing.setStage({ width: 337, height: 411 });
  await editing.rotate();
  editing.toggleCrop();
  editing.chooseRatio(each.ratio);
  for (let step = 0; step < each.nudges; step += 1) editing.nudge(1, 1);
  await editing.finish(save);
  editing.dispose();
  expect(actions).toEqual([{ rotate: 90 }, { crop: each.crop }]);
  // Turning and cropping made a file each; the turned one went with dispose and the cropped one
  // was handed over.
  expect([...files]).toEqual([save.mock.calls[0][0].uri]);
});

test('an edit that ends after the editor has closed leaves no file', async () => {
  const { ports, files } = phone();
  const editing = createPhotoEditing(pick('a'), ports);
  // Not awaited, so the editor is disposed while the turn is still pending and its file arrives
  // afterwards.
  const turning = editing.rotate();
  editing.dispose();
  await turning;
  expect([...files]).toEqual([]);
});
