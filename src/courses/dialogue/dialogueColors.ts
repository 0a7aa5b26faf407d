import { useMemo } from 'react';
import { useTheme } from '../../design/theme/ThemeProvider';

export function useDialogueColors() {
  const { colors } = useTheme();
  return useMemo(
    () => ({ ...colors, neutral: colors.surfaceContainerLow, reply: colors.surfaceContainer }),
    [colors],
  );
}

export type DialogueColors = ReturnType<typeof useDialogueColors>;

/** The colours of the situational dialogue screens. */
export function useScenarioDialogueColors() {
  const { courseUi } = useTheme().colors.semantic;
  return useMemo(
    () => ({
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
    }),
    [courseUi],
  );
}

export type ScenarioDialogueColors = ReturnType<typeof useScenarioDialogueColors>;
