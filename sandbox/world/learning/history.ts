import type {
  DictionaryHistoryInput,
  DictionaryHistoryRecord,
} from '../../../src/learning/data/learningRecords';
import { headwordOf } from '../content/knowledge';
import type { Materials } from '../content/materials';

export interface Search extends DictionaryHistoryInput {
  at: number;
  /** Rises with every search, also past a clearing. */
  serial: number;
}

/** One list for both dictionaries, the oldest first, with repeats. */
export class SearchHistory {
  searches: Search[] = [];
  private count = 0;

  constructor(private readonly materials: Materials) {}

  record(input: DictionaryHistoryInput, at: number): void {
    this.count += 1;
    this.searches.push({ ...input, at, serial: this.count });
  }

  clear(): void {
    this.searches = [];
  }

  onWire({ at, serial: _, ...input }: Search): DictionaryHistoryRecord {
    const searchedAt = new Date(at).toISOString();
    return { ...input, searchedAt, availability: this.availabilityOf(input) };
  }

  private availabilityOf({ selectedContentId, selectedEntryId }: DictionaryHistoryInput) {
    if (selectedContentId)
      return this.materials.byId(selectedContentId)?.availability ?? 'unavailable';
    if (!selectedEntryId) return null;
    return headwordOf(this.materials, selectedEntryId) ? 'current' : 'unavailable';
  }
}
