/** A long body in the form that is cheapest to send. The phone takes a text of any length. */
export async function joinBody(pieces: readonly string[]): Promise<string | Blob> {
  return pieces.join('');
}
