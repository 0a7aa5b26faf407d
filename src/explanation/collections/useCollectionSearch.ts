/*
 * Keeps two texts for each section: what the field shows and what is really searched for. Typing
 * changes the first, and the second follows after a pause, on submit or on clear. The caller says
 * which section is current, and all but close touch that one alone.
 */
import { useEffect, useState } from 'react';
import { dismissKeyboard } from '../../platform/keyboard';
import type { CollectionSection } from './collectionApi';

/**
 * Pause in milliseconds after the last keystroke before the text is searched for.
 */
const APPLY_AFTER_MS = 300;

type Texts = Readonly<Record<CollectionSection, string>>;
const EMPTY: Texts = { learning: '', translation: '', explanation: '' };

/** What is typed into the search sheet, for each section, and what of it is searched for. */
export function useCollectionSearch(section: CollectionSection) {
  const [isOpen, setOpen] = useState(false);
  const [allTyped, setTyped] = useState(EMPTY);
  const [applied, setApplied] = useState(EMPTY);
  const typed = allTyped[section];
  // Builds an updater for the current section that leaves the texts of the others as they are.
  const put = (text: string) => (texts: Texts) => ({ ...texts, [section]: text });

  // Each keystroke or change of section cancels the waiting timer and starts a new one, so quick
  // typing leads to one search.
  useEffect(() => {
    // Returning the same object when nothing differs, for example after submit, spares a render.
    const apply = (texts: Texts) =>
      texts[section] === typed ? texts : { ...texts, [section]: typed };
    const timer = setTimeout(() => setApplied(apply), APPLY_AFTER_MS);
    return () => clearTimeout(timer);
  }, [section, typed]);

  return {
    isOpen,
    typed,
    text: applied[section].trim().normalize('NFC'),
    open: () => setOpen(true),
    type: (text: string) => setTyped(put(text)),
    submit(): void {
      setApplied(put(typed));
      dismissKeyboard();
    },
    clear(): void {
      setTyped(put(''));
      setApplied(put(''));
    },
    // Empties all sections, so the sheet opens blank the next time.
    close(): void {
      dismissKeyboard();
      setOpen(false);
      setTyped(EMPTY);
      setApplied(EMPTY);
    },
  };
}
