/*
 * Draws the bookmark button of a dialogue line and offers a wrapper whose key decides how long
 * such buttons live. The wrapper only passes its children through: when a parent changes its key,
 * React mounts everything below it again.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { favoriteOf, useBookmark } from '../../learning/bookmarks/useBookmark';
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

/**
 * With three strings as props, memo skips lines that are equal, while a change reported by the
 * bookmark or color hook still redraws the button.
 */
export const DialogueBookmarkAction = memo(function DialogueBookmarkAction(props: Props) {
  const { primary } = useScenarioDialogueColors();
  const favorite = favoriteOf(useBookmark(props.contentId));
  return (
    <FavoriteButton
      {...favorite}
      iconOnly
      testID={`dialogue-favorite-${props.contentId}`}
      objectLabel={props.text}
      isLao={props.language === 'lo'}
      color={primary}
      activeColor={primary}
      style={styles.button}
    />
  );
});

const styles = StyleSheet.create({ button: { width: 44, height: 44 } });
