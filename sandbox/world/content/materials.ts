import type { MaterialType } from '../../../src/learning/data/material';
import type { Learnable } from '../people';
import { idOf, type Revised } from './ids';

export interface Part {
  /** As written inside the whole. */
  surfaceForm: string;
  /** Null for a part that nobody has written up. */
  material: Material | null;
}

export interface Material extends Revised {
  type: MaterialType;
  language: Learnable;
  display: string;
  /** Tells apart words that are written alike; 1 for all others. */
  homograph: number;
  romanization: string | null;
  phonetic: string | null;
  /** What a letter is called. */
  name: string | null;
  /** Of a letter its class ("cons_high"), of a pinyin element its group ("initial"). */
  classification: string | null;
  /** In the other language, the best first. */
  meanings: string[];
  topic: string | null;
  /** What the voice is given, where that is not `display`: numbered pinyin, a letter's own sound. */
  spoken: string | null;
  audio: 'available' | 'unavailable' | 'no_audio';
  availability: 'current' | 'disabled' | 'archived';
  parts: Part[];
}

export type MaterialDraft = Pick<Material, 'type' | 'display'> &
  Partial<Omit<Material, 'id' | 'language'>>;

const materialId = (type: MaterialType, display: string, homograph: number) =>
  idOf(`${type}:${display}:${homograph}`);

export const otherLanguage = (language: Learnable): Learnable => (language === 'zh' ? 'lo' : 'zh');

/** Every letter, word and sentence that the sandbox teaches, each once. */
export class Materials {
  private readonly known = new Map<string, Material>();

  add(draft: MaterialDraft): Material {
    const { type, display, homograph = 1 } = draft;
    const id = materialId(type, display, homograph);
    if (this.known.has(id)) throw new Error(`The ${type} ${display} is written twice.`);
    const material: Material = {
      id,
      revision: 1,
      language: type.startsWith('zh') ? 'zh' : 'lo',
      homograph,
      romanization: null,
      phonetic: null,
      name: null,
      classification: null,
      meanings: [],
      topic: null,
      spoken: null,
      audio: 'available',
      availability: 'current',
      parts: [],
      ...draft,
    };
    this.known.set(id, material);
    return material;
  }

  /** In the order in which they are written down, the archived ones too. */
  get all(): Material[] {
    return [...this.known.values()];
  }

  /** The published ones of some types. */
  ofType(...types: MaterialType[]): Material[] {
    return this.all.filter((one) => types.includes(one.type) && one.availability === 'current');
  }

  byId(id: string): Material | undefined {
    return this.known.get(id);
  }

  find(type: MaterialType, display: string, homograph = 1): Material | undefined {
    return this.known.get(materialId(type, display, homograph));
  }

  /** For sample data, where a miss is a slip of the pen. */
  get(type: MaterialType, display: string, homograph = 1): Material {
    const material = this.find(type, display, homograph);
    if (!material) throw new Error(`No ${type} ${display} is written down.`);
    return material;
  }

  /** The published wholes of a type that have this material among their parts. */
  containing(part: Material, type: MaterialType): Material[] {
    return this.ofType(type).filter(({ parts }) => parts.some((one) => one.material === part));
  }
}

/** A table written as text: a row a line, its cells parted by "|". */
export function rowsOf(table: string): string[][] {
  return table
    .trim()
    .split('\n')
    .map((line) => line.split('|').map((cell) => cell.trim()));
}
