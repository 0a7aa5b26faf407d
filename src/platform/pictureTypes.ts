export type PickerSource = 'camera' | 'library';

export interface PickOptions {
  /**
   * How many may be chosen from the library; they come in the order of choosing. Default 1.
   * Not every picker keeps to a limit above 1, so count what comes.
   */
  readonly limit?: number;
  /** From 0 to 1. The default 1 leaves the file as it is. */
  readonly quality?: number;
  /** Also gives the content as bare Base64: no prefix, no line breaks. */
  readonly base64?: boolean;
  /** For a caller that checks the bytes itself: a file that is no picture comes too, 0 by 0. */
  readonly unchecked?: boolean;
  /** Adds a step that cuts the one picture to this ratio of width to height. */
  readonly cropAspect?: readonly [width: number, height: number];
  /** Who asks, for `interruptedPick`. */
  readonly owner?: string;
}

/** A picture in the cache directory, which whoever asked for it deletes. Its size is the upright one. */
export interface PictureFile {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
  readonly base64?: string | undefined;
}

export interface PickedImage extends PictureFile {
  /** In bytes; missing where the phone does not tell. */
  readonly fileSize?: number | undefined;
  readonly mimeType?: string | undefined;
}

export interface CropArea {
  readonly originX: number;
  readonly originY: number;
  readonly width: number;
  readonly height: number;
}

/** In pixels of the picture as the step before left it. A size with one side keeps the ratio. */
export type ImageAction =
  | { readonly rotate: 90 | 180 | 270 | -90 }
  | { readonly crop: CropArea }
  | { readonly resize: { readonly width?: number; readonly height?: number } };

export interface ImageOutput {
  /** Default "jpeg". */
  readonly format?: 'jpeg' | 'png';
  /** From 0 to 1, the default. */
  readonly quality?: number;
  readonly base64?: boolean;
}
