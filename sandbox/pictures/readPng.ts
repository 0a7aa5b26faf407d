/*
 * Decodes a PNG just far enough to tell whether a pixel is white. The header fields are checked at
 * their fixed offsets, the IDAT chunks are joined and inflated, and the row filters are undone in
 * place. The returned isWhite then reads straight from that buffer.
 */
import { inflateSync } from 'node:zlib';

export interface Pixels {
  readonly width: number;
  readonly height: number;
  isWhite(x: number, y: number): boolean;
}

const CHANNELS: Record<number, number> = { 2: 3, 6: 4 };

function paeth(left: number, up: number, corner: number): number {
  const off = (value: number) => Math.abs(left + up - corner - value);
  if (off(left) <= off(up) && off(left) <= off(corner)) return left;
  return off(up) <= off(corner) ? up : corner;
}

function predicted(filter: number | undefined, left: number, up: number, corner: number): number {
  if (filter === 1) return left;
  if (filter === 2) return up;
  if (filter === 3) return (left + up) >> 1;
  return filter === 4 ? paeth(left, up, corner) : 0;
}

/** A PNG as phones and browsers write it: 8 bits, in colour, not interlaced. Else null. */
export function readPng(bytes: Uint8Array): Pixels | null {
  const file = Buffer.from(bytes);
  const channels = CHANNELS[file[25] ?? 0];
  if (file.toString('latin1', 1, 4) !== 'PNG' || !channels || file[24] !== 8 || file[28])
    return null;
  const [width, height] = [file.readUInt32BE(16), file.readUInt32BE(20)];
  const parts: Buffer[] = [];
  // A chunk is a length, a type, its data and a checksum, hence 12 bytes besides the data.
  for (let at = 8; at + 8 <= file.length; at += file.readUInt32BE(at) + 12) {
    if (file.toString('latin1', at + 4, at + 8) !== 'IDAT') continue;
    parts.push(file.subarray(at + 8, at + 8 + file.readUInt32BE(at)));
  }
  const stride = width * channels + 1;
  let raw: Buffer;
  try {
    raw = inflateSync(Buffer.concat(parts), { maxOutputLength: stride * height });
  } catch {
    return null;
  }
  // Rows go top down and bytes left to right, because each prediction needs neighbours already
  // restored. The buffer keeps the low 8 bits: 200 + 100 becomes 44.
  for (let row = 0; row < raw.length; row += stride) {
    for (let at = row + 1; at < row + stride; at++) {
      const first = at - row <= channels;
      const left = first ? 0 : (raw[at - channels] ?? 0);
      const corner = first || !row ? 0 : (raw[at - stride - channels] ?? 0);
      raw[at] =
        (raw[at] ?? 0) + predicted(raw[row], left, row ? (raw[at - stride] ?? 0) : 0, corner);
    }
  }
  return {
    width,
    height,
    isWhite(x, y) {
      // The 1 skips the row's filter byte. Alpha is ignored.
      const at = Math.floor(y) * stride + 1 + Math.floor(x) * channels;
      return raw[at] === 255 && raw[at + 1] === 255 && raw[at + 2] === 255;
    },
  };
}
