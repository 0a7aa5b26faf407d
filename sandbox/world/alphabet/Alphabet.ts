// The letters of the lessons, as the alphabet's table and practice ask for them.
import type {
  AlphabetLetter,
  LetterAudio,
  LetterClassification,
} from '../../../src/alphabet/letters/letterRecords';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import type { Material } from '../content/materials';
import type { World } from '../world';

/** The few that lack something, so that every state of a card can be seen. */
const ODD_ONES: Record<string, Partial<AlphabetLetter>> = {
  ຣ: { subtype: '', name: '用于外来词' },
  'ົວະ': { ipaPhonetic: '', name: '' },
};
const LOST_RECORDING = 'ເຶອ';

function classificationOf({ classification }: Material): LetterClassification {
  if (classification?.startsWith('cons_')) return 'consonant';
  if (classification?.startsWith('vowel')) return 'vowel';
  return classification === 'tone_mark' ? classification : 'other';
}

export class Alphabet {
  /** A switch: only the first so many letters are published. */
  limit = Number.POSITIVE_INFINITY;

  constructor(
    private readonly world: World,
    private readonly media: Media,
  ) {}

  private get materials(): Material[] {
    return this.world.content.materials.ofType('lo_letter').slice(0, this.limit);
  }

  /** In the order of their ids, which is none. */
  published(): AlphabetLetter[] {
    const all = this.materials;
    return all
      .map((material, at) => ({
        id: material.id,
        unicodeChar: material.display,
        classification: classificationOf(material),
        subtype: material.classification ?? '',
        ipaPhonetic: material.phonetic ?? '',
        name: material.name ?? '',
        sortOrder: at + 1,
        noAudio: material.audio === 'no_audio',
        audioUrl: this.recordingOf(material, all)?.url ?? null,
        ...ODD_ONES[material.display],
      }))
      .sort((a, b) => a.id.localeCompare(b.id));
  }

  audio(id: string): LetterAudio {
    const playback = this.recordingOf(this.named(id), this.materials);
    return playback ? { status: 'available', playback } : { status: 'unavailable' };
  }

  /** By its id or, for switches, by the letter itself. */
  named(name: string): Material {
    const material = this.materials.find(({ id, display }) => name === id || name === display);
    if (!material) throw new Failure('NOT_FOUND', 'No such letter.');
    return material;
  }

  /** Three sung notes in four tones: every pronunciation has a tune of its own. */
  private recordingOf({ audio, display, phonetic }: Material, all: Material[]) {
    if (audio !== 'available' || display === LOST_RECORDING) return null;
    const number = all.findIndex((other) => other.phonetic === phonetic);
    const tones = [...number.toString(4).padStart(3, '0')].map((digit) => Number(digit) + 1);
    return this.media.speech(tones.map((tone) => `la${tone}`).join(' '), 'lo');
  }
}
