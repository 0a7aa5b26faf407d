import { spokenChinese } from './chineseVoice';
import type { Bytes } from './Media';
import { sing } from './singing';

export type SpokenLanguage = 'zh' | 'lo';

/** Each language has a higher voice and a lower one. */
export type Voice = 0 | 1;

export interface Sound {
  rate: number;
  samples: Int16Array;
}

/**
 * A text as a WAV file, always the same for the same text. Chinese characters are spoken. Pinyin,
 * whose tones the speaking voice flattens, is sung, and so is Lao, which it does not know.
 */
export async function speechOf(
  text: string,
  language: SpokenLanguage,
  voice: Voice = 0,
): Promise<Bytes> {
  const spoken = language === 'zh' && /\p{Script=Han}/u.test(text);
  return wavOf(spoken ? await spokenChinese(text, voice) : sing(text, voice));
}

function wavOf({ rate, samples }: Sound): Bytes {
  const wav = Buffer.alloc(44 + samples.length * 2);
  wav.write('RIFF', 0, 'latin1');
  wav.writeUInt32LE(wav.length - 8, 4);
  wav.write('WAVEfmt ', 8, 'latin1');
  wav.writeUInt32LE(16, 16);
  wav.writeUInt16LE(1, 20);
  wav.writeUInt16LE(1, 22);
  wav.writeUInt32LE(rate, 24);
  wav.writeUInt32LE(rate * 2, 28);
  wav.writeUInt16LE(2, 32);
  wav.writeUInt16LE(16, 34);
  wav.write('data', 36, 'latin1');
  wav.writeUInt32LE(wav.length - 44, 40);
  wav.set(new Uint8Array(samples.buffer, samples.byteOffset, samples.byteLength), 44);
  return new Uint8Array(wav);
}
