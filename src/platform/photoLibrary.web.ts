/*
 * Plays the photo library in a browser, from pictures that the person adds and, in a trial build,
 * from samples. `photosOf` joins both into one list under the current access, and paging, album
 * counts and `open` all read from it. A sample's file is written only by `open`, so that has to
 * resolve before its `uri` is read, while an added picture is written at once.
 */
import { withBitmap } from './canvasPictures';
import { chooseFiles } from './fileChooser';
import { files } from './files';
import { trialPermission } from './permission';
import type { PhotoLibrary } from './photoLibraryTypes';
import { developPhoto, SAMPLE_ALBUMS, type SamplePhoto, samplePhotos } from './samplePhotos';
import { isTrialBuild, onTrialSwitchChange, trialSwitch } from './trialSwitches';

const LIMITED_COUNT = 4;

const listeners = new Set<() => void>();
const added: SamplePhoto[] = [];
/**
 * Made at the first permitted reading and then kept, so that later pages are cut from the same
 * list.
 */
let samples: SamplePhoto[] | undefined;

/** A released app makes nothing up: it has access to no photo until the person adds some. */
const access = () => (isTrialBuild() ? trialSwitch('photos') : 'limited');

function photosOf(albumId?: string): SamplePhoto[] {
  if (!trialPermission(access()).granted) throw new Error('Access to the photos was refused.');
  samples ??= isTrialBuild() ? samplePhotos() : [];
  // Limited access cuts the samples only: with 2 added pictures and a limit of 4, up to 6 photos
  // are listed.
  const allowed = [
    ...added,
    ...(access() === 'limited' ? samples.slice(0, LIMITED_COUNT) : samples),
  ];
  return allowed.filter((photo) => !albumId || photo.albumId === albumId);
}

const permission = async () => ({ ...trialPermission(access()), limited: access() === 'limited' });

async function add(file: File): Promise<void> {
  // Measured before anything is written, so a file that fails here leaves nothing behind.
  const size = await withBitmap(file, async ({ width, height }) => ({ width, height }));
  const id = crypto.randomUUID();
  const uri = `file:///photos/${id}`;
  await files.writeBytes(uri, new Uint8Array(await file.arrayBuffer()));
  const thumbnail = files.viewable(uri);
  // Put in front, because pages run from the newest to the oldest.
  added.unshift({ ...size, id, uri, thumbnail, filename: file.name, albumId: '', readable: true });
}

export const photoLibrary: PhotoLibrary = {
  permission,
  requestPermission: permission,
  async extendAccess() {
    // One after another, which fixes the order: choosing a and then b leaves b in front.
    for (const file of await chooseFiles({ accept: 'image/*', multiple: true })) await add(file);
    // Goes through a copy, so a listener may subscribe or unsubscribe during the round without
    // changing it.
    for (const listener of [...listeners]) listener();
  },
  albums: async () =>
    isTrialBuild()
      ? SAMPLE_ALBUMS.map((album) => ({ ...album, assetCount: photosOf(album.id).length }))
      : [],
  // The cursor is an offset written as text. With 50 photos, `first` 20 and `after` '20', the page
  // holds indexes 20 to 39, the next cursor is '40', and 40 < 50 means that more follow.
  async page({ first, after = '0', albumId }) {
    const photos = photosOf(albumId);
    const end = Number(after) + first;
    return {
      assets: photos.slice(Number(after), end),
      totalCount: photos.length,
      endCursor: String(end),
      hasNextPage: end < photos.length,
    };
  },
  async open({ id, uri }) {
    // Added pictures and samples opened earlier end here.
    if (files.exists(uri)) return;
    const photo = photosOf().find((each) => each.id === id);
    if (!photo) throw new Error('The photo is no longer in the library.');
    await files.writeBytes(uri, await developPhoto(photo));
  },
  onChange(listener) {
    listeners.add(listener);
    // The trial switch changes what `photosOf` lists, so it has to reach the listener as well as
    // `extendAccess` does.
    const stopSwitch = onTrialSwitchChange(listener);
    return () => {
      listeners.delete(listener);
      stopSwitch();
    };
  },
};
