import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppButton } from '../../ui';
import { HanziText } from '../views/HanziText';
import { Tile, TileRow } from '../views/Tile';
import { strokeCopy, strokeCounter, strokeNumber } from './strokeCopy';
import { type StageState, type StrokeStage, stagePlayback } from './strokeStage';

interface StageToolbarProps {
  readonly state: StageState;
  readonly stage: StrokeStage;
  readonly count: number;
}

export function StageToolbar({ state, stage, count }: StageToolbarProps) {
  const palette = useTheme().colors.semantic.hanziDetail;
  const { pick } = useText();
  const { event, shown, slow, stepsOpen } = state;
  const playback = stagePlayback(state);
  const Chevron = stepsOpen ? ChevronUp : ChevronDown;
  return (
    <View style={[styles.toolbar, { backgroundColor: palette.subtle }]}>
      <View style={styles.line}>
        <AppButton
          title={pick(strokeCopy.play)}
          variant="secondary"
          fullWidth={false}
          disabled={playback === 'loading' || playback === 'unavailable'}
          playback={{
            state: playback,
            media: 'stroke',
            color: palette.action,
            idleLabel: pick(strokeCopy.play),
          }}
          testID="hanzi-stroke-play"
          style={{ backgroundColor: palette.surface }}
          onPress={stage.play}
        />
        <HanziText size={13} color={palette.secondary} aria-live="polite" style={styles.counter}>
          {pick(strokeCounter(shown ? event.stroke : 0, count))}
        </HanziText>
      </View>
      <View style={styles.line}>
        <TileRow>
          {(['normal', 'slow'] as const).map((speed) => (
            <Tile
              key={speed}
              title={pick(strokeCopy[speed])}
              size={13}
              selected={slow === (speed === 'slow')}
              testID={`hanzi-stroke-${speed}`}
              onPress={() => stage.setSlow(speed === 'slow')}
            />
          ))}
        </TileRow>
        <Tile
          title={pick(strokeCopy.steps)}
          size={13}
          selected={stepsOpen}
          testID="hanzi-stroke-steps"
          onPress={stage.toggleSteps}
        >
          <Chevron size={16} color={palette.secondary} />
        </Tile>
      </View>
      {stepsOpen && (
        <View testID="hanzi-stroke-step-list" style={styles.steps}>
          <HanziText size={12} color={palette.muted}>
            {pick(strokeCopy.stepsHint)}
          </HanziText>
          <TileRow>
            {Array.from({ length: count }, (_, index) => index + 1).map((number) => (
              <Tile
                key={number}
                title={String(number)}
                label={pick(strokeNumber(number))}
                selected={event.stroke === number}
                testID={`hanzi-stroke-step-${number}`}
                style={styles.step}
                onPress={() => stage.step(number - 1)}
              />
            ))}
          </TileRow>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  toolbar: { gap: 8, padding: 12, borderRadius: 16 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  counter: { paddingHorizontal: 4 },
  steps: { gap: 8, paddingTop: 4 },
  step: { borderRadius: 24 },
});
