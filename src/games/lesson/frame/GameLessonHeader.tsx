import ChevronDown from 'lucide-react-native/icons/chevron-down';
import Eye from 'lucide-react-native/icons/eye';
import X from 'lucide-react-native/icons/x';
import { memo, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { resolveAdaptiveGutter } from '../../../design/tokens';
import { AppPressable } from '../../../ui/pressable/AppPressable';
import type { GameLanguage } from '../../api/questionRecords';
import { AText } from '../../kit/AText';
import { Tile } from '../../kit/buttons';
import { EmptyTrack, GameProgress, type GameProgressProps } from '../../kit/GameProgress';
import { layout, useCoursePalette } from '../../kit/look';
import { GameSoundToggle } from '../../sounds/GameSoundToggle';

interface Props {
  readonly title: string;
  readonly subtitle: string;
  readonly locale: GameLanguage;
  readonly onBack: () => void;
  readonly progress?: GameProgressProps | undefined;
  readonly onPickStep?: (() => void) | undefined;
  readonly stepAnchor: Ref<View>;
  readonly code?: string | undefined;
  readonly phonetics: boolean;
  readonly onTogglePhonetics?: (() => void) | undefined;
}

export const GameLessonHeader = memo(function GameLessonHeader({
  progress,
  code,
  phonetics,
  onPickStep,
  onTogglePhonetics,
  ...props
}: Props) {
  const palette = useCoursePalette();
  const paddingHorizontal = resolveAdaptiveGutter(useWindowDimensions().width);
  const eye = phonetics ? palette.primary : palette.muted;
  return (
    <View
      accessibilityLabel={props.title}
      style={[
        styles.header,
        { paddingHorizontal, borderColor: palette.divider, backgroundColor: palette.surface },
      ]}
    >
      <View style={[layout.row, styles.top]}>
        <AppPressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          hitSlop={8}
          style={[layout.centred, styles.close]}
          onPress={props.onBack}
        >
          <X size={22} color={palette.muted} />
        </AppPressable>
        <View style={layout.fill}>
          {progress ? <GameProgress {...progress} testID="game-progress" /> : <EmptyTrack />}
        </View>
        <GameSoundToggle locale={props.locale} />
      </View>
      <View style={layout.between}>
        <Tile
          ref={props.stepAnchor}
          testID="game-step"
          accessibilityRole={onPickStep ? 'button' : 'text'}
          hitSlop={6}
          style={[styles.chip, layout.shrink, { backgroundColor: palette.canvas }]}
          onPress={onPickStep}
        >
          <View style={[code ? styles.code : styles.dot, { backgroundColor: palette.primary }]}>
            {code !== undefined && (
              <AText size={10} maxFontSizeMultiplier={1.3} color={palette.onPrimary}>
                {code}
              </AText>
            )}
          </View>
          <AText size={11} numberOfLines={2} maxFontSizeMultiplier={1.5} style={layout.shrink}>
            {props.subtitle}
          </AText>
          {onPickStep && (
            <View>
              <ChevronDown size={14} color={palette.muted} />
            </View>
          )}
        </Tile>
        {onTogglePhonetics && (
          <Tile
            tone={phonetics ? 'selected' : 'plain'}
            accessibilityRole="switch"
            aria-checked={phonetics}
            hitSlop={6}
            style={styles.chip}
            onPress={onTogglePhonetics}
          >
            <Eye size={14} color={eye} />
            <AText
              size={11}
              color={eye}
              maxFontSizeMultiplier={1.3}
            >{`注音: ${phonetics ? '开' : '关'}`}</AText>
          </Tile>
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  header: { paddingVertical: 10, gap: 8, borderBottomWidth: 1 },
  top: { gap: 12 },
  close: { width: 32, height: 32, borderRadius: 10 },
  chip: {
    flexDirection: 'row',
    gap: 6,
    minHeight: 32,
    borderWidth: 1,
    borderBottomWidth: 1,
    borderRadius: 12,
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  code: { borderRadius: 6, paddingHorizontal: 5, paddingVertical: 1 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
