import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Check from 'lucide-react-native/icons/check';
import Circle from 'lucide-react-native/icons/circle';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import { LessonButton } from '../material/LessonButton';
import { LessonText } from '../material/LessonText';
import { Panel } from '../material/Panel';
import type { HanziMark } from './hanziAssessmentApi';
import { hanziCopy } from './hanziCopy';
import { type HanziAssessmentHandle, markStatus } from './hanziMarks';

interface HanziAssessmentProps {
  readonly contentId: string;
  readonly assessment: HanziAssessmentHandle;
}

export function HanziAssessment(props: HanziAssessmentProps) {
  const { contentId, assessment } = props;
  const { colors } = useTheme();
  const palette = colors.semantic.hanziCourse;
  const stacked = useFontScale() >= 1.4;
  return (
    <Panel testID="hanzi-assessment" outline={palette.high}>
      <View style={styles.row}>
        <View style={[styles.disc, { backgroundColor: palette.low }]}>
          <BadgeCheck size={18} color={palette.action} />
        </View>
        <View style={styles.rest}>
          <LessonText bold color={palette.ink}>
            {hanziCopy.marks}
          </LessonText>
          <LessonText
            variant="caption"
            aria-live="polite"
            color={assessment.error ? colors.error : palette.muted}
          >
            {markStatus(assessment, contentId)}
          </LessonText>
        </View>
      </View>
      <View style={stacked ? styles.column : styles.row}>
        {(['unfamiliar', 'mastered'] as const).map((mark) => (
          <View key={mark} style={!stacked && styles.rest}>
            <MarkButton {...props} mark={mark} />
          </View>
        ))}
      </View>
      {assessment.operationFailed && (
        <LessonButton variant="ghost" title={hanziCopy.readMarks} onPress={assessment.reload} />
      )}
    </Panel>
  );
}

function MarkButton({ contentId, assessment, mark }: HanziAssessmentProps & { mark: HanziMark }) {
  const { action, onAction, low, ink, background } = useTheme().colors.semantic.hanziCourse;
  const { pick } = useText();
  const { records, pending, enabled, loading, saving, error } = assessment;
  const selected = records[contentId]?.assessment === mark;
  const disabled = !enabled || loading || saving || error;
  const chosenFill = mark === 'mastered' ? ([action, onAction] as const) : ([low, ink] as const);
  const fill = selected ? chosenFill : ([background, ink] as const);
  const Icon = selected ? Check : Circle;
  return (
    <View style={disabled && styles.dimmed}>
      <LessonButton
        variant="secondary"
        testID={`hanzi-${mark}`}
        title={hanziCopy[mark]}
        accessibilityLabel={pick(hanziCopy[mark]) + (selected ? pick(hanziCopy.chosen) : '')}
        leadingIcon={<Icon size={16} color={fill[1]} />}
        fill={fill}
        disabledPalette={{ background: fill[0], text: fill[1] }}
        selected={selected}
        disabled={disabled}
        loading={pending?.contentId === contentId && pending.assessment === mark}
        onPress={() => void assessment.save(contentId, mark)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  column: { gap: 8 },
  rest: { flex: 1 },
  disc: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  dimmed: { opacity: 0.65 },
});
