/** A recipe has nothing to prepare; the message is the word for why. */
export class PreloadSkipped extends Error {
  override readonly name = 'PreloadSkipped';
}
