import Check from 'lucide-react-native/icons/check';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable } from '../../ui';
import { LessonText } from '../material/LessonText';
import { hanziCopy } from './hanziCopy';
import type { HanziCard } from './hanziLessonModel';
import type { HanziMarksState } from './hanziMarks';

interface HanziStepperProps {
  readonly cards: readonly HanziCard[];
  readonly current: number;
  readonly records: HanziMarksState['records'];
  readonly fontFamily: string | undefined;
  readonly onChoose: (index: number) => void;
}

export function HanziStepper({ cards, current, records, fontFamily, onChoose }: HanziStepperProps) {
  const palette = useTheme().colors.semantic.hanziCourse;
  const { pick } = useText();
  const place = `${current + 1} / ${cards.length}`;

  function chip({ id, itemId, material }: HanziCard, index: number) {
    const isCurrent = index === current;
    const mark = records[id]?.assessment;
    const marked = mark === 'mastered' || mark === 'unfamiliar' ? mark : 'unmarked';
    const status = isCurrent ? 'current' : marked;
    const color = isCurrent || status === 'mastered' ? palette.action : palette.muted;
    return (
      <AppPressable
        key={itemId ?? `${id}-${index}`}
        role="button"
        testID={`hanzi-step-${index}`}
        aria-label={`${index + 1} ${material.display} ${pick(hanziCopy[status])}`}
        aria-selected={isCurrent}
        onPress={() => onChoose(index)}
        style={[
          styles.chip,
          cards.length > 4 && styles.capped,
          { backgroundColor: palette.surface, borderColor: isCurrent ? color : palette.high },
        ]}
      >
        <View style={[styles.disc, { backgroundColor: color }]}>
          {status === 'mastered' ? (
            <Check size={11} color={palette.onAction} />
          ) : (
            <LessonText isNum variant="micro" allowFontScaling={false} color={palette.onAction}>
              {String(index + 1)}
            </LessonText>
          )}
        </View>
        <LessonText variant="h2" color={color} style={fontFamily ? { fontFamily } : null}>
          {material.display}
        </LessonText>
        <LessonText center variant="micro" color={color}>
          {hanziCopy[status]}
        </LessonText>
      </AppPressable>
    );
  }

  return (
    <View style={styles.block}>
      <View style={[styles.grid, styles.heading]}>
        <LessonText bold color={palette.ink}>
          {hanziCopy.progress}
        </LessonText>
        <LessonText variant="caption" color={palette.action}>
          {[`第 ${place} 个 ●`, `${place} ●`]}
        </LessonText>
      </View>
      <View testID="hanzi-stepper" style={styles.grid}>
        {cards.map(chip)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 10 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  heading: { alignItems: 'center', justifyContent: 'space-between' },
  chip: {
    flexBasis: '22%',
    flexGrow: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: 8,
    borderRadius: 12,
    borderWidth: 1.5,
  },
  capped: { maxWidth: '24%' },
  disc: { width: 16, height: 16, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
});
