/** The short vowel first. */
const alphabetVowelPairs: readonly (readonly [short: string, long: string])[] = [
  ['ະ', 'າ'],
  ['ິ', 'ີ'],
  ['ຶ', 'ື'],
  ['ຸ', 'ູ'],
  ['ເະ', 'ເ'],
  ['ແະ', 'ແ'],
  ['ໂະ', 'ໂ'],
  ['ເາະ', 'ໍ'],
  ['ເິ', 'ເີ'],
  ['ເັຍ', 'ເຍ'],
  ['ເຶອ', 'ເືອ'],
  ['ົວະ', 'ົວ'],
];

const alphabetConsonants: ReadonlySet<string> = new Set(
  'ກ ຈ ດ ຕ ບ ປ ຢ ອ ຂ ສ ຖ ຜ ຝ ຫ ຄ ຊ ທ ພ ຟ ຮ ງ ຍ ນ ມ ຣ ລ ວ ໜ ໝ'.split(' '),
);

export const isAlphabetConsonant = (text: string): boolean => alphabetConsonants.has(text);

/** Pairs never overlap: the earlier one wins. */
export function pairedVowelIndices(list: readonly (string | null)[]): Set<number> {
  const paired = new Set<number>();
  for (let at = 0; at + 1 < list.length; at += 1) {
    const [one, other] = [list[at], list[at + 1]];
    const isPair = alphabetVowelPairs.some(
      ([short, long]) => (one === short && other === long) || (one === long && other === short),
    );
    if (isPair && !paired.has(at)) paired.add(at).add(at + 1);
  }
  return paired;
}
