import { useTheme } from '../../design/theme/ThemeProvider';

export function useDialogueColors() {
  const { colors } = useTheme();
  return { ...colors, neutral: colors.surfaceContainerLow, reply: colors.surfaceContainer };
}

export type DialogueColors = ReturnType<typeof useDialogueColors>;

/** The colours of the situational dialogue screens. */
export function useScenarioDialogueColors() {
  const { courseUi } = useTheme().colors.semantic;
  return {
    background: courseUi.surface,
    surface: courseUi.surface,
    neutral: courseUi.surface,
    primary: courseUi.audio,
    onPrimary: courseUi.onPrimary,
    onSurface: courseUi.ink,
    onSurfaceVariant: courseUi.muted,
    outline: courseUi.selectedOutline,
    outlineVariant: courseUi.outline,
    surfaceContainer: courseUi.selected,
    error: courseUi.errorAction,
  };
}

export type ScenarioDialogueColors = ReturnType<typeof useScenarioDialogueColors>;
