import { StyleSheet, View } from 'react-native';
import { AppPressable } from '../../ui';
import { LessonText } from '../material/LessonText';
import { useDialogueColors } from './dialogueColors';
import type { DialogueMode } from './dialogueLines';

const MODES: readonly DialogueMode[] = ['both', 'lo', 'zh'];
const LABELS = { both: '双语 / ສອງພາສາ', lo: 'ພາສາລາວ', zh: '仅中文' };

interface DialogueModeSwitchProps {
  readonly value: DialogueMode;
  readonly onChange: (mode: DialogueMode) => void;
  readonly modes?: readonly DialogueMode[] | undefined;
  readonly labels?: Partial<Record<DialogueMode, string>> | undefined;
}

export function DialogueModeSwitch({
  value,
  onChange,
  modes = MODES,
  labels,
}: DialogueModeSwitchProps) {
  const colors = useDialogueColors();
  const chosen = { borderColor: colors.primary, backgroundColor: colors.surfaceContainer };
  return (
    <View style={[styles.track, { backgroundColor: colors.neutral }]}>
      {modes.map((mode) => (
        <AppPressable
          key={mode}
          role="button"
          aria-selected={mode === value}
          onPress={() => onChange(mode)}
          style={[styles.segment, mode === value && chosen]}
        >
          <LessonText
            center
            variant="caption"
            bold={mode === value}
            color={mode === value ? colors.primary : colors.onSurfaceVariant}
          >
            {labels?.[mode] ?? LABELS[mode]}
          </LessonText>
        </AppPressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flexDirection: 'row', minHeight: 48, borderRadius: 14 },
  segment: {
    flex: 1,
    justifyContent: 'center',
    padding: 2,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'transparent',
  },
});
