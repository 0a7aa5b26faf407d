/*
 * Reads permission and the first page of photos ahead of time and holds them for the library.
 * While followed, a library change or a return to the app discards the preview and starts a new
 * read. Callers take what is ready from preview.current or await read(), which gives undefined
 * when there is no usable result.
 */
import { useEffect, useState } from 'react';
import { createLatest } from '../../core/async/latest';
import { currentAppState, onAppStateChange } from '../../platform/appState';
import { photoLibrary } from '../../platform/photoLibrary';
import type { PhotoPage, PhotoPermission } from '../../platform/photoLibraryTypes';
import { POST_PHOTO_FIRST_PAGE } from './LibraryBrowser';

export interface PostPhotoLibraryPreview {
  readonly permission: PhotoPermission;
  readonly page: PhotoPage;
}

function createLibraryPreview() {
  const preview: { current: PostPhotoLibraryPreview | undefined } = { current: undefined };
  const refreshes = createLatest();
  let latest = Promise.resolve(preview.current);

  async function readFirstPage(isCurrent: () => boolean) {
    const permission = await photoLibrary.permission();
    // Checked after both awaits, so a read overtaken by a newer refresh cannot overwrite its
    // preview.
    if (!isCurrent() || !permission.granted) return undefined;
    const page = await photoLibrary.page({ first: POST_PHOTO_FIRST_PAGE });
    if (!isCurrent()) return undefined;
    preview.current = { permission, page };
    return preview.current;
  }

  function refresh(): void {
    preview.current = undefined;
    // Without a preview the library reads the page itself, and shows what fails.
    latest = readFirstPage(refreshes.begin().isCurrent).catch(() => undefined);
  }

  function follow(): () => void {
    let phase = currentAppState();
    const stopChanges = photoLibrary.onChange(refresh);
    const stopPhases = onAppStateChange((next) => {
      if (next === 'active' && phase !== 'active') refresh();
      phase = next;
    });
    // Runs after subscribing, so a change during this first read triggers another one.
    refresh();
    return () => {
      stopChanges();
      stopPhases();
      refreshes.cancel();
      preview.current = undefined;
      latest = Promise.resolve(undefined);
    };
  }

  return { preview, follow, read: () => latest };
}

/** Keeps the library's first page ready, so that it opens with photos. Never asks for permission. */
export function usePostPhotoLibraryPreview(enabled: boolean) {
  // Created once per component; a new preview does not cause a render.
  const [{ preview, read, follow }] = useState(createLibraryPreview);
  useEffect(() => (enabled ? follow() : undefined), [enabled, follow]);
  return { preview, read };
}
