import type { PermissionResponse } from 'expo-media-library/legacy';
import type { PhotoLibrary, PhotoPermission } from './photoLibraryTypes';

// Loaded with the first call, so that what merely imports this file stays light.
const library = () =>
  require('expo-media-library/legacy') as typeof import('expo-media-library/legacy');

function answerOf(response: PermissionResponse): PhotoPermission {
  const { granted, status, canAskAgain, accessPrivileges } = response;
  return { granted, status, canAskAgain, limited: accessPrivileges === 'limited' };
}

const permission = async () => answerOf(await library().getPermissionsAsync(false, ['photo']));

export const photoLibrary: PhotoLibrary = {
  permission,
  async requestPermission() {
    // With limited access the system would show its picker again at every request.
    const standing = await permission();
    if (standing.granted) return standing;
    return answerOf(await library().requestPermissionsAsync(false, ['photo']));
  },
  extendAccess: async () => library().presentPermissionsPickerAsync(['photo']),
  albums: async () => library().getAlbumsAsync({ includeSmartAlbums: true }),
  async page({ first, after, albumId }) {
    const page = await library().getAssetsAsync({
      first,
      mediaType: 'photo',
      sortBy: [['creationTime', false]],
      ...(after && { after }),
      ...(albumId && { album: albumId }),
    });
    // The picture view decodes a file no larger than it is shown.
    return { ...page, assets: page.assets.map((asset) => ({ ...asset, thumbnail: asset.uri })) };
  },
  open: async () => {},
  onChange(listener) {
    const subscription = library().addListener(() => listener());
    return () => subscription.remove();
  },
};
