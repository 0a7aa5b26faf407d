import type { LearningBookmark } from '../../../src/learning/data/learningRecords';
import { Failure } from '../../answers';
import type { Media } from '../../media/Media';
import { plainText } from '../content/knowledge';
import type { Material, Materials } from '../content/materials';
import { audioOf } from '../content/wire';
import type { Learnable } from '../people';

export const CATEGORIES = ['all', 'word', 'sentence', 'knowledge'] as const;
type Category = (typeof CATEGORIES)[number];

export interface Bookmark {
  contentId: string;
  at: number;
  /** Null once the content has been deleted. */
  material: Material | null;
}

const categoryOf = ({ material }: Bookmark) =>
  /_(word|sentence)$/.exec(material?.type ?? '')?.[1] ?? 'knowledge';

function mentions({ material }: Bookmark, wanted: string): boolean {
  if (!material) return false;
  const { display, romanization, meanings } = material;
  return [display, romanization ?? '', ...meanings].some((text) =>
    plainText(text).includes(wanted),
  );
}

export class Bookmarks {
  /** When each was made, by content id, the oldest first. */
  private readonly made = new Map<string, number>();

  constructor(private readonly materials: Materials) {}

  has(contentId: string): boolean {
    return this.made.has(contentId);
  }

  /** The id is not checked, so that a sample can outlive its content. */
  add(contentId: string, at: number): void {
    if (!this.has(contentId)) this.made.set(contentId, at);
  }

  remove(contentId: string): void {
    if (!this.made.delete(contentId) && !this.materials.byId(contentId)) {
      throw new Failure('NOT_FOUND', 'No such content.');
    }
  }

  /** Newest first. */
  list(q = '', category: Category = 'all'): Bookmark[] {
    const wanted = plainText(q);
    return [...this.made]
      .map(([contentId, at]) => ({
        contentId,
        at,
        material: this.materials.byId(contentId) ?? null,
      }))
      .filter((bookmark) => category === 'all' || categoryOf(bookmark) === category)
      .filter((bookmark) => !wanted || mentions(bookmark, wanted))
      .reverse();
  }

  /** What can be studied of them in one language, newest first. */
  wordbook(language: Learnable): Material[] {
    return this.list().flatMap(({ material }) =>
      material?.language === language && material.availability === 'current' ? [material] : [],
    );
  }
}

export function bookmarkOnWire(media: Media, bookmark: Bookmark): LearningBookmark {
  const { contentId, at, material } = bookmark;
  const head = { contentId, createdAt: new Date(at).toISOString() };
  if (!material) return { ...head, availability: 'unavailable', content: null };
  const { id, language, type, display, availability, romanization, meanings, topic } = material;
  return {
    ...head,
    availability,
    content: { id, language, type, display },
    presentation: {
      meaning: meanings.join(language === 'lo' ? '；' : '; ') || null,
      pronunciation: romanization,
      topic,
      audio: audioOf(media, material),
    },
  };
}
