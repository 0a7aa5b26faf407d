/**
 * Gives asset failures one base class, so that a single instanceof check covers both.
 */
export class AssetFoundationError extends Error {
  override name = 'AssetFoundationError';
}

export class UploadContractNotConfiguredError extends AssetFoundationError {
  override name = 'UploadContractNotConfiguredError';
}
