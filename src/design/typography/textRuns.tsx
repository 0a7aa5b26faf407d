/*
 * Splits the strings and numbers among a text's children into nested Text elements, one for each
 * run that needs its own family. A separate helper collects the plain text of a whole tree, nested
 * elements included.
 */
import { isValidElement, type ReactNode } from 'react';
import { Text, type TextStyle } from 'react-native';
import { fontFamilyForScript, type TextScript } from './scripts';
import type { TextTypeface } from './textContexts';
import { textPieces } from './textPieces';

export function plainText(node: ReactNode): string {
  if (typeof node === 'string') return node;
  if (typeof node === 'number') return String(node);
  if (Array.isArray(node)) return node.map(plainText).join('');
  // An element adds only what its children prop holds; null, booleans and other objects add
  // nothing.
  return isValidElement<{ children?: ReactNode }>(node) ? plainText(node.props.children) : '';
}

export interface RunLook {
  lead: TextScript;
  fontWeight: TextStyle['fontWeight'];
  latinSpacing: number;
  typeface: TextTypeface | null;
  allowFontScaling: boolean;
  maxFontSizeMultiplier: number;
}

/** Draws each script of a child in its own family; what fits the element already stays as it is. */
export function scriptRuns(child: ReactNode, look: RunLook, key: string | number): ReactNode {
  if (Array.isArray(child)) {
    // The index is appended to the key at each level, so runs from nested arrays keep distinct
    // keys.
    return child.map((item, index) => scriptRuns(item, look, `${key}-${index}`));
  }
  // Elements pass through untouched, so a nested text has to split its own children.
  if (typeof child !== 'string' && typeof child !== 'number') return child;
  const { lead, fontWeight, latinSpacing, typeface } = look;
  // With a typeface in play, emoji are set apart too, and get weight 400 below.
  const pieces = textPieces(String(child), lead, typeface !== null);
  if (!pieces) return child;
  return pieces.map(({ text, script, emoji }, index) => (
    <Text
      // biome-ignore lint/suspicious/noArrayIndexKey: a run is known by nothing but its place
      key={`${key}-${index}`}
      allowFontScaling={look.allowFontScaling}
      maxFontSizeMultiplier={look.maxFontSizeMultiplier}
      style={{
        fontFamily: typeface?.(text, fontWeight) ?? fontFamilyForScript(script, fontWeight),
        letterSpacing: script === 'latin' ? latinSpacing : 0,
        ...(emoji ? { fontWeight: '400' } : null),
      }}
    >
      {text}
    </Text>
  ));
}
