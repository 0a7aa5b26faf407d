import type { PermissionAnswer } from './permission';

export interface PhotoPermission extends PermissionAnswer {
  /** The person has allowed some photos only. */
  readonly limited: boolean;
}

/** Its size is the upright one. The file is the library's: never delete it. */
export interface LibraryPhoto {
  readonly id: string;
  readonly filename: string;
  readonly width: number;
  readonly height: number;
  /** Can be read once `open` has resolved. */
  readonly uri: string;
  /** What a small picture view is given. */
  readonly thumbnail: string;
}

export interface PhotoPage {
  readonly assets: readonly LibraryPhoto[];
  readonly totalCount: number;
  readonly endCursor: string;
  readonly hasNextPage: boolean;
}

export interface PhotoAlbum {
  readonly id: string;
  readonly title: string;
  readonly assetCount: number;
}

export interface PageWish {
  readonly first: number;
  readonly after?: string | undefined;
  readonly albumId?: string | undefined;
}

export interface PhotoLibrary {
  /** Never asks. */
  permission(): Promise<PhotoPermission>;
  requestPermission(): Promise<PhotoPermission>;
  /** Lets the person add to the photos of a limited access. */
  extendAccess(): Promise<void>;
  albums(): Promise<PhotoAlbum[]>;
  /** Newest first. */
  page(wish: PageWish): Promise<PhotoPage>;
  /** Makes sure that the photo's file is there. */
  open(photo: LibraryPhoto): Promise<void>;
  onChange(listener: () => void): () => void;
}
