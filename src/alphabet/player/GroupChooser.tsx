/*
 * Shows the groups of a lesson in a sheet, marks the active one and reports the one pressed. It
 * holds no state: the parent owns visible and must lower it when onClose is called, which happens
 * on a choice, on the close row and through the sheet frame.
 */
import { StyleSheet } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { SheetFrame } from '../../courses/reader/SheetFrame';
import { AppPressable } from '../../ui';
import { DialogueText } from './DialogueText';
import type { DialogueGroup } from './dialogueRecords';
import { playerCopy } from './playerCopy';

interface Props {
  readonly visible: boolean;
  readonly groups: readonly DialogueGroup[];
  /**
   * Compared with each group's id for both the colour and the selected state; an id that matches
   * none leaves every row unmarked.
   */
  readonly activeId: string;
  readonly language: LanguageCode;
  readonly onClose: () => void;
  /**
   * Receives the whole group, and is called for the active group too, so the receiver must accept
   * a repeated choice.
   */
  readonly onChoose: (group: DialogueGroup) => void;
}

export function GroupChooser({ visible, groups, activeId, language, onClose, onChoose }: Props) {
  const { pick } = textsFor(language);
  const { primary, onSurface } = useScenarioDialogueColors();
  return (
    <SheetFrame
      visible={visible}
      onClose={onClose}
      backdropLabel={pick(playerCopy.closeMore)}
      maxHeight="70%"
      header={
        <DialogueText role="heading" variant="h3" color={onSurface} style={styles.heading}>
          {pick(playerCopy.choose)}
        </DialogueText>
      }
    >
      {groups.map((group) => (
        <AppPressable
          key={group.id}
          role="button"
          aria-selected={group.id === activeId}
          onPress={() => {
            // Closing comes first, so the sheet is already asked to hide when the choice makes the
            // parent load other lines.
            onClose();
            onChoose(group);
          }}
          style={styles.row}
        >
          <DialogueText color={group.id === activeId ? primary : onSurface}>
            {group.name}
          </DialogueText>
        </AppPressable>
      ))}
      <AppPressable role="button" onPress={onClose} style={styles.row}>
        <DialogueText center colorVariant="secondary">
          {pick(playerCopy.close)}
        </DialogueText>
      </AppPressable>
    </SheetFrame>
  );
}

const styles = StyleSheet.create({
  heading: { paddingVertical: 8 },
  row: { minHeight: 48, justifyContent: 'center' },
});
