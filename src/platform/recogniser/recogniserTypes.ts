export interface InkPoint {
  readonly x: number;
  readonly y: number;
  /** Milliseconds since the pad's first point. */
  readonly t: number;
}

export type InkStroke = readonly InkPoint[];

export interface HandwritingRecogniser {
  isHandwritingModelDownloadedAsync(): Promise<boolean>;
  downloadHandwritingModelAsync(): Promise<unknown>;
  /** The candidates come best first. */
  recognizeHandwritingAsync(
    ink: readonly InkStroke[],
    width: number,
    height: number,
  ): Promise<{ readonly candidates: readonly string[] }>;
}

/** In pixels of the prepared image, from its top left corner. */
export interface PhotoRect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** An upright working copy, which is the recogniser's until it is released. */
export interface PreparedImage {
  readonly uri: string;
  readonly width: number;
  readonly height: number;
}

export interface RecognizedSymbol {
  readonly text: string;
  /** Within the whole image, also when only a crop was read. */
  readonly bounds?: PhotoRect | null;
}

export interface PhotoRecognitionResult {
  readonly text: string;
  readonly symbols: readonly RecognizedSymbol[];
}

export interface PhotoRecogniser {
  prepareImageAsync(source: string): Promise<PreparedImage>;
  recognizeAsync(uri: string, crop: PhotoRect | null): Promise<PhotoRecognitionResult>;
  releaseAsync(uri: string): Promise<void>;
}

export type HanziRecognition = PhotoRecogniser & Partial<HandwritingRecogniser>;
