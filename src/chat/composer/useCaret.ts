import { useEffect, useRef, useState } from 'react';
import { editEmoji, type TextSelection } from '../common/textRules';

/** In UTF-16 code units. What may be sent is far less; this only bounds the work. */
export const LONGEST_DRAFT = 16_000;

const caretAt = (at: number): TextSelection => ({ start: at, end: at });

/** Follows the field's caret, so that an emoji lands there although the field has lost the focus. */
export function useCaret(value: string, onChange: (text: string) => void) {
  const caret = useRef(caretAt(value.length));
  const known = useRef(value);
  const [pushed, setPushed] = useState<TextSelection>();

  // A text that the page has put there, such as the stored draft, is continued at its end.
  useEffect(() => {
    if (value === known.current && value !== '') return;
    known.current = value;
    caret.current = caretAt(value.length);
    setPushed(undefined);
  }, [value]);

  function change(text: string, selection: TextSelection): void {
    caret.current = selection;
    known.current = text;
    onChange(text);
  }

  return {
    pushed,

    type(text: string): void {
      const moved = caret.current.end + text.length - value.length;
      setPushed(undefined);
      change(text, caretAt(Math.min(text.length, Math.max(0, moved))));
    },

    /** `byHand`: the field has the focus, so the pushed selection must not pull the caret back. */
    select(selection: TextSelection, byHand: boolean): void {
      caret.current = selection;
      if (byHand) setPushed(undefined);
    },

    /** Null deletes. */
    edit(emoji: string | null): void {
      const { text, selection } = editEmoji(value, caret.current, emoji);
      if (text.length > LONGEST_DRAFT) return;
      setPushed(selection);
      change(text, selection);
    },
  };
}
