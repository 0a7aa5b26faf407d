import type {
  ContentItem,
  LessonDocument,
  LessonItem,
  LessonSection,
  TextItem,
} from '../../learning/content/lessonRecords';
import { byPosition, isMaterialItem } from '../material/lessonOrder';
import { isAlphabetConsonant, pairedVowelIndices } from './alphabetSets';

export type AlphabetCell =
  | { readonly kind: 'consonants'; readonly item: ContentItem; readonly rows: ContentItem[] }
  | { readonly kind: 'picture'; readonly item: TextItem }
  | { readonly kind: 'syllable' | 'paired' | 'single'; readonly item: ContentItem };

const isPictured = (item: LessonItem): item is TextItem =>
  item.type === 'text' && Boolean(item.imageAssetId);

const letterOf = (item: LessonItem): string | null =>
  isMaterialItem(item) && item.material?.type === 'lo_letter' ? item.material.display : null;

/** These lessons teach shape and sound only. */
function stripped(item: ContentItem): ContentItem {
  if (!item.material) return item;
  const { letterTeaching } = item.material;
  const teaching = letterTeaching && { letterTeaching: { ...letterTeaching, examples: [] } };
  return { ...item, material: { ...item.material, name: null, meanings: [], ...teaching } };
}

function cellsOf(section: LessonSection, showsSyllables: boolean): AlphabetCell[] {
  const items = byPosition(section.items);
  const letters = items.map(letterOf);
  const paired = pairedVowelIndices(letters);
  const isConsonantAt = (index: number) => isAlphabetConsonant(letters[index] ?? '');
  const cells: AlphabetCell[] = [];
  items.forEach((one, index) => {
    if (isPictured(one)) cells.push({ kind: 'picture', item: one });
    if (!isMaterialItem(one)) return;
    const item = stripped(one);
    const type = item.material?.type;
    const last = cells.at(-1);
    if (isConsonantAt(index)) {
      if (isConsonantAt(index - 1) && last?.kind === 'consonants') last.rows.push(item);
      else cells.push({ kind: 'consonants', item, rows: [item] });
    } else if (type === 'lo_syllable') {
      if (showsSyllables) cells.push({ kind: 'syllable', item });
    } else if (type === 'lo_letter' || !item.material) {
      cells.push({ kind: paired.has(index) ? 'paired' : 'single', item });
    }
  });
  return cells;
}

export function alphabetLayout({ sections, lessonMode }: LessonDocument) {
  return byPosition(sections)
    .filter(
      ({ type, items }) =>
        (type !== 'introduction' && type !== 'summary') || items.some(isPictured),
    )
    .map((section) => ({ section, cells: cellsOf(section, lessonMode !== 'recognition') }));
}
