import { parseHexColor } from '../contrast';

type HexRoles<Palette> = {
  [K in keyof Palette]: Palette[K] extends string ? K : never;
}[keyof Palette] &
  string;

const NAME = /^(\w+?)(?:Alpha(\d{1,3}))?$/;
const SOURCE = /^source([0-9A-F]{6})$/;

/**
 * Makes the roles whose name says their value: `sourceFFF7ED` is that colour, and `inkAlpha4` is
 * the palette's `ink` at 4% opacity. A name that says nothing fails as soon as the app loads.
 */
export function namedColors<
  Palette extends object,
  const Name extends `source${string}` | `${HexRoles<Palette>}Alpha${number}`,
>(palette: Palette, names: readonly Name[]): Record<Name, string> {
  const colors = names.map((name) => [name, colorOf(name, palette)]);
  return Object.fromEntries(colors) as Record<Name, string>;
}

function colorOf(name: string, palette: object): string {
  const [, base = '', percent] = NAME.exec(name) ?? [];
  const source = SOURCE.exec(base)?.[1];
  const color: unknown = source ? `#${source}` : (palette as Record<string, unknown>)[base];
  if (typeof color !== 'string') throw new Error(`The colour name "${name}" gives no colour.`);
  if (percent === undefined) return color;
  const { red, green, blue } = parseHexColor(color);
  const alpha = percent === '0' ? '0.0' : String(Number(percent) / 100);
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}
