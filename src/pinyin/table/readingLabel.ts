const MARKED: Record<string, string> = {
  a: 'āáǎà',
  e: 'ēéěè',
  i: 'īíǐì',
  o: 'ōóǒò',
  u: 'ūúǔù',
  ü: 'ǖǘǚǜ',
};

/** Where the mark goes, by precedence. */
const CARRIERS = [/a/, /e/, /ou/, /[iouü][^iouü]*$/];

/** "ma3" becomes "mǎ". Whatever is not one numbered syllable comes back as it is. */
export function readingLabel(text: string): string {
  const [, written, digit] = /^([a-zA-ZüÜ:]+)([1-5])$/.exec(text.trim()) ?? [];
  if (!written) return text;
  const letters = written.toLowerCase().replace(/u:|v/g, 'ü');
  if (digit === '5') return letters;
  const at = CARRIERS.map((carrier) => letters.search(carrier)).find((index) => index >= 0);
  if (at === undefined) return text;
  const marked = MARKED[letters.charAt(at)]?.charAt(Number(digit) - 1);
  return `${letters.slice(0, at)}${marked}${letters.slice(at + 1)}`;
}
