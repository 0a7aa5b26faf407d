import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { useText } from '../../core/i18n/useText';
import type { DialogueItem } from '../../learning/content/lessonRecords';
import { LessonButton } from '../material/LessonButton';
import { type DialoguePlayProps, hasSound, type PlayProps, stateOf } from '../material/playProps';
import { ProgressAnchor } from '../progress/ProgressAnchor';
import { DialogueMessage } from './DialogueMessage';
import { DialogueModeSwitch } from './DialogueModeSwitch';
import { useDialogueColors } from './dialogueColors';
import {
  type DialogueMode,
  dialogueCopy,
  lineKeyOf,
  lineTranslation,
  roleOf,
} from './dialogueLines';

interface DialogueBlockProps extends PlayProps, DialoguePlayProps {
  readonly item: DialogueItem;
  readonly itemKey: string;
  readonly sectionId: string | undefined;
}

export function DialogueBlock(props: DialogueBlockProps) {
  const { item, itemKey, sectionId, onPlay, onPlayDialogue } = props;
  const { lang } = useI18n();
  const { surface } = useDialogueColors();
  const { pick } = useText();
  const [mode, setMode] = useState<DialogueMode>('both');
  const running = props.playingDialogue === itemKey;
  return (
    <ProgressAnchor
      sectionId={sectionId}
      itemId={item.instanceId}
      style={[styles.block, { backgroundColor: surface }]}
    >
      <DialogueModeSwitch value={mode} onChange={setMode} />
      {onPlayDialogue && item.lines.length > 1 && (
        <LessonButton
          variant="secondary"
          title={running ? dialogueCopy.stopAll : dialogueCopy.playAll}
          disabled={!running && !item.lines.every(({ material }) => hasSound(material))}
          onPress={() => onPlayDialogue(item, itemKey)}
        />
      )}
      {item.lines.map((line, index) => {
        const { material } = line;
        const key = lineKeyOf(itemKey, index);
        const role = roleOf(item, line);
        const state = stateOf(props, key);
        function play(): void {
          if (!material || !hasSound(material)) return;
          if (onPlayDialogue && role?.audioRole) onPlayDialogue(item, itemKey, index);
          else onPlay(material, key);
        }
        return (
          <ProgressAnchor
            key={line.instanceId ?? key}
            sectionId={sectionId}
            itemId={line.instanceId}
          >
            <DialogueMessage
              role={role?.name ?? line.roleKey}
              right={role !== undefined && item.roles.indexOf(role) % 2 === 1}
              original={material?.display ?? pick(dialogueCopy.missing)}
              translation={lineTranslation(material)}
              phonetic={material?.romanization || material?.phonetic}
              mode={material ? mode : 'both'}
              available={hasSound(material)}
              playing={state === 'playing'}
              loading={state === 'loading'}
              error={state === 'error'}
              language={lang}
              originalLanguage={material?.language}
              onPlay={play}
            />
          </ProgressAnchor>
        );
      })}
    </ProgressAnchor>
  );
}

const styles = StyleSheet.create({
  block: { width: '100%', gap: 16, padding: 10, borderRadius: 20 },
});
