import { useEffect, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';
import type { ReaderProgressHandle } from '../../courses/progress/readingPlace';
import { useReaderProgress } from '../../courses/progress/useReaderProgress';
import type { DialoguePlayerView } from './dialogueRecords';

const ROOM_ABOVE = 12;

/** Scrolls the list: to its top for new content, and after the line that a run stands at. */
export function useLineList(
  { list, queueIndex, queueWaitingReason }: DialoguePlayerView,
  contentKey: string | undefined,
  progress: ReaderProgressHandle | undefined,
  reducedMotion: boolean,
) {
  const scroll = useRef<ScrollView>(null);
  const reader = useReaderProgress(scroll, progress);
  const [views] = useState(() => new Map<string, View>());

  useEffect(() => {
    if (contentKey) scroll.current?.scrollTo({ y: 0, animated: false });
  }, [contentKey]);

  const followed =
    queueIndex === undefined || queueWaitingReason ? undefined : list[queueIndex]?.id;
  useEffect(() => {
    const root = reader.root.current;
    if (followed === undefined || !root) return undefined;
    let wanted = true;
    // Measured now: a line that has only moved, as when translations are hidden, reports no layout.
    views.get(followed)?.measureLayout(root, (_left, top) => {
      if (!wanted) return;
      reader.onScrollBeginDrag();
      scroll.current?.scrollTo({ y: Math.max(0, top - ROOM_ABOVE), animated: !reducedMotion });
    });
    return () => {
      wanted = false;
    };
  }, [followed, reducedMotion, reader, views]);

  return { scroll, reader, views };
}
