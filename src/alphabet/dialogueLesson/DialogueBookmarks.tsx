import { memo, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { useBookmark } from '../../learning/bookmarks/useBookmark';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';

/** Carries the key under which all bookmark controls are made anew. */
export function DialogueBookmarkSyncProvider({ children }: { readonly children: ReactNode }) {
  return children;
}

interface Props {
  readonly contentId: string;
  readonly text: string;
  readonly language: LanguageCode;
}

export const DialogueBookmarkAction = memo(function DialogueBookmarkAction(props: Props) {
  const { primary } = useScenarioDialogueColors();
  const bookmark = useBookmark(props.contentId);
  const { value, desired, busy, error } = bookmark.state;
  return (
    <FavoriteButton
      iconOnly
      testID={`dialogue-favorite-${props.contentId}`}
      selected={value}
      busy={busy}
      error={Boolean(error)}
      uncertain={bookmark.uncertain}
      target={desired ?? undefined}
      objectLabel={props.text}
      isLao={props.language === 'lo'}
      color={primary}
      activeColor={primary}
      onPress={() => void (error ? bookmark.retry() : bookmark.toggle())}
      style={styles.button}
    />
  );
});

const styles = StyleSheet.create({ button: { width: 44, height: 44 } });
