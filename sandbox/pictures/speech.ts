/**
 * Synthesises a mono 16-bit WAV in memory. Each character's code point selects a pitch contour,
 * and a tone with two overtones follows it for one fixed-length syllable.
 */
const RATE = 22_050;
const SYLLABLE = 0.26;
const LONGEST = 40;

/** How the pitch of a syllable moves: level, rising, dipping, falling, low, high falling. */
const CONTOURS = [
  [1.25, 1.25, 1.25],
  [0.95, 1.05, 1.3],
  [0.95, 0.78, 1.02],
  [1.35, 1.1, 0.8],
  [0.82, 0.8, 0.79],
  [1.4, 1.3, 0.95],
] as const;

/** Something to listen to for any text: one sung syllable per letter, always the same for the same text. */
export function speechOf(text: string): Uint8Array<ArrayBuffer> {
  const syllables = [...text.replace(/\s+/g, '')].slice(0, LONGEST);
  const length = Math.round(RATE * SYLLABLE);
  // At least one syllable is reserved, so blank text gives 0.26 seconds of silence.
  const wav = Buffer.alloc(44 + Math.max(1, syllables.length) * length * 2);
  wav.write('RIFF', 0, 'latin1');
  wav.writeUInt32LE(wav.length - 8, 4);
  wav.write('WAVEfmt ', 8, 'latin1');
  wav.writeUInt32LE(16, 16);
  wav.writeUInt16LE(1, 20);
  wav.writeUInt16LE(1, 22);
  wav.writeUInt32LE(RATE, 24);
  wav.writeUInt32LE(RATE * 2, 28);
  wav.writeUInt16LE(2, 32);
  wav.writeUInt16LE(16, 34);
  wav.write('data', 36, 'latin1');
  wav.writeUInt32LE(wav.length - 44, 40);

  syllables.forEach((letter, index) => {
    const code = letter.codePointAt(0) ?? 0;
    const [start, middle, end] = CONTOURS[code % CONTOURS.length] ?? CONTOURS[0];
    let phase = 0;
    for (let at = 0; at < length; at++) {
      const share = at / length;
      const bend =
        share < 0.5
          ? start + (middle - start) * share * 2
          : middle + (end - middle) * (share - 0.5) * 2;
      // Phase is accumulated, not computed from the time, so the wave stays continuous while the
      // pitch moves.
      phase += (2 * Math.PI * 190 * bend) / RATE;
      const voice = Math.sin(phase) + 0.5 * Math.sin(2 * phase) + 0.25 * Math.sin(3 * phase);
      // Loudness starts at zero and sinks back towards it, so neighbouring syllables join without
      // a click.
      const loudness = Math.sin(Math.PI * share) ** 0.6 * 0.3;
      // The three sines sum to at most 1.75, so samples stay below about 9,810, well within 16
      // bits.
      wav.writeInt16LE(
        Math.round(voice * loudness * 32_767 * 0.57),
        44 + (index * length + at) * 2,
      );
    }
  });
  return new Uint8Array(wav);
}
