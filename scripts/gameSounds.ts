// Makes the four sounds of the learning games: `npx tsx scripts/gameSounds.ts`. They are struck
// wooden bars, like those of a lanat: rising for success, falling and low for a mistake.
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { GAME_SOUNDS, type GameSound, SOUND_NAMES } from '../src/games/sounds/soundTable';

const RATE = 22_050;

type Note = [startMs: number, hertz: number, fadeMs: number];

const NOTES: Record<GameSound, Note[]> = {
  tap: [[0, 880, 14]],
  correct: [
    [0, 659, 90],
    [110, 988, 110],
  ],
  wrong: [
    [0, 311, 70],
    [120, 233, 80],
  ],
  complete: [
    [0, 523, 120],
    [130, 659, 120],
    [260, 784, 120],
    [420, 1047, 230],
    [420, 659, 230],
  ],
};

function struck([start, hertz, fade]: Note, ms: number): number {
  const age = ms - start;
  if (age < 0) return 0;
  const turn = (2 * Math.PI * hertz * age) / 1000;
  const overtone = 0.2 * Math.sin(3 * turn) * Math.exp(-age / 25);
  return (Math.sin(turn) + overtone) * Math.min(1, age / 4) * Math.exp(-age / fade);
}

function wavOf(sound: GameSound): Buffer {
  const { length } = GAME_SOUNDS[sound];
  const count = Math.round((length * RATE) / 1000);
  const file = Buffer.alloc(44 + count * 2);
  file.write('RIFF....WAVEfmt ');
  file.writeUInt32LE(file.length - 8, 4);
  // The format's length, plain samples in one channel, the rates, and two bytes of 16 bits.
  [16, 0x1_0001, RATE, RATE * 2, 0x10_0002].forEach((value, at) => {
    file.writeUInt32LE(value, 16 + at * 4);
  });
  file.write('data', 36);
  file.writeUInt32LE(count * 2, 40);
  for (let index = 0; index < count; index++) {
    const ms = (index * 1000) / RATE;
    const level = NOTES[sound].reduce((sum, note) => sum + struck(note, ms), 0);
    file.writeInt16LE(Math.round(level * Math.min(1, (length - ms) / 20) * 7000), 44 + index * 2);
  }
  return file;
}

const folder = join(__dirname, '../assets/sounds/learning-games');
mkdirSync(folder, { recursive: true });
for (const sound of SOUND_NAMES) writeFileSync(join(folder, `${sound}.wav`), wavOf(sound));
