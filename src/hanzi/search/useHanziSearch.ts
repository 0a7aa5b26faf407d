import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { createLatest } from '../../core/async/latest';
import { useController } from '../../core/state/useController';
import { learningApi } from '../../learning/data/learningApi';
import { scoped } from '../../learning/data/learningScope';
import { useLearningScope } from '../../learning/data/useLearningScope';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { readClipboardText } from '../../platform/clipboard';
import { randomUuid } from '../../platform/crypto';
import { searchHanziPinyin } from '../data/hanziApi';
import { HanziSearchController } from './HanziSearchController';

export type HanziSearch = ReturnType<typeof useHanziSearch>;

/** The search field with all that can fill it. `saved` stays the same within one scope. */
export function useHanziSearch(saved: () => void) {
  const scope = useLearningScope();
  const navigation = useSocialNavigation();
  const field = useRef<TextInput>(null);
  const [pastes] = useState(createLatest);
  const [clipboard, setClipboard] = useState<'reading' | 'failed' | null>(null);
  const [state, controller] = useController(
    () =>
      new HanziSearchController(scope, {
        pinyin: searchHanziPinyin,
        record: (queryText, key) =>
          scoped(scope, () =>
            learningApi.recordHistory(
              { queryText, selectedContentId: null, selectedEntryId: null },
              key,
            ),
          ),
        key: randomUuid,
        open: (character) => navigation.navigate('HanziDetail', { character }),
        saved,
      }),
    [scope.key, navigation],
  );

  useFocusEffect(
    useCallback(() => {
      controller.activate();
      return () => {
        pastes.cancel();
        setClipboard((before) => (before === 'reading' ? null : before));
        controller.dispose();
      };
    }, [controller, pastes]),
  );

  const edit = useCallback(
    (text: string) => {
      pastes.cancel();
      setClipboard(null);
      controller.setText(text);
    },
    [controller, pastes],
  );

  const fill = useCallback(
    (text: string) => {
      edit(text);
      field.current?.focus();
    },
    [edit],
  );

  function paste(): void {
    if (clipboard === 'reading') return;
    const { isCurrent } = pastes.begin();
    setClipboard('reading');
    readClipboardText().then(
      (text) => isCurrent() && fill(text),
      () => isCurrent() && setClipboard('failed'),
    );
  }

  return { state, controller, field, clipboard, edit, fill, paste };
}
