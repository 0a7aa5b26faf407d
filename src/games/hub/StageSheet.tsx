/*
 * Lists the learning stages in a bottom sheet, with totals for all courses on top and progress for
 * each stage below. The courses are flattened into unit rows once; the same rows give the overall
 * figures and, filtered by stage number, those of each choice. Choosing a stage or closing the
 * sheet is only reported to the parent, which controls visibility and the shown stage through
 * props.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Layers from 'lucide-react-native/icons/layers';
import { StyleSheet, View } from 'react-native';
import { BottomSheet } from '../../ui/overlays/BottomSheet';
import type { GameCourse } from '../api/courseRecords';
import { AText } from '../kit/AText';
import { Tile } from '../kit/buttons';
import { GameProgress } from '../kit/GameProgress';
import { layout, useCoursePalette } from '../kit/look';
import { APill, IconBox } from '../kit/surfaces';
import { courseUnitRows, rowsOfStage, stageChoices, totalsOf } from './courseUnitRows';

interface Props {
  readonly visible: boolean;
  readonly courses: readonly GameCourse[];
  /**
   * A stage number as found in the choices, not a list index or a stage id.
   */
  readonly stage: number;
  /**
   * The sheet does not close itself after a choice, so the parent has to do that if it wants it.
   */
  readonly onChoose: (stage: number) => void;
  readonly onClose: () => void;
}

export function StageSheet({ visible, courses, stage, onChoose, onClose }: Props) {
  const palette = useCoursePalette();
  // Falls back to the built-in stages while no course names any, so the list is not empty even
  // with no courses loaded. The id of a choice serves as its React key and is kept out of the
  // props passed on.
  const choices = stageChoices(courses);
  const rows = courseUnitRows(courses);
  // Counts every row, including those whose stage matches none of the choices, so these totals can
  // exceed the sum of the stages listed below.
  const { units, total } = totalsOf(rows);
  const header = (
    <View style={[layout.shrink, styles.header]}>
      <View style={layout.row}>
        <Layers size={14} color={palette.primary} />
        <AText
          size={11}
          color={palette.primary}
          style={layout.shrink}
        >{`Quorvelin · ${choices.length}阶段课程大纲`}</AText>
      </View>
      <AText size={18}>选择学习阶段</AText>
    </View>
  );
  return (
    <BottomSheet title="选择学习阶段" appearance="course" {...{ visible, header, onClose }}>
      <View style={styles.list}>
        <View style={[layout.panel, layout.row, { backgroundColor: palette.tipSurface }]}>
          <View style={layout.fill}>
            <AText>{`完整课程：共 ${choices.length} 阶段`}</AText>
            <AText
              size={11}
              weight="600"
              color={palette.pathLabel}
            >{`已发布内容 ${units} 单元 · ${total} 课时`}</AText>
          </View>
          <APill style={styles.middle}>{`${total} 课`}</APill>
        </View>
        {choices.map(({ id, ...choice }) => (
          <StageChoice
            key={id}
            {...choice}
            {...totalsOf(rowsOfStage(rows, choice.number))}
            shown={choice.number === stage}
            onPress={() => onChoose(choice.number)}
          />
        ))}
      </View>
    </BottomSheet>
  );
}

/**
 * Takes its figures from the return type of totalsOf, because the parent spreads that result
 * straight into the component. A figure renamed there shows up here as a type error.
 */
interface ChoiceProps extends ReturnType<typeof totalsOf> {
  readonly number: number;
  readonly name: string;
  readonly level: string;
  readonly shown: boolean;
  readonly onPress: () => void;
}

function StageChoice({ number, name, level, units, total, done, shown, onPress }: ChoiceProps) {
  const palette = useCoursePalette();
  // Judged by lessons, not units: a stage that has units but no lessons still shows as in
  // preparation. It stays pressable, so its outline can be viewed.
  const published = total > 0;
  // Stage 1 keeps the strong colours even while another stage is shown. What sets the shown stage
  // apart is therefore the border and the closing line of text, not the icon colour.
  const [fill, color] =
    shown || number === 1
      ? [palette.primary, palette.onPrimary]
      : [palette.disabled, palette.muted];
  // Progress replaces the size once a lesson is done: 3 of 12 gives 3/12 课, while none done in 2
  // units gives 2 单元 · 12 课时. An unpublished stage shows a notice in place of this text.
  const count = done > 0 ? `${done}/${total} 课` : `${units} 单元 · ${total} 课时`;
  return (
    <Tile
      aria-selected={shown}
      onPress={onPress}
      style={[styles.choice, shown && { borderColor: palette.primary }]}
    >
      <View style={layout.row}>
        <IconBox size={48} color={fill}>
          <AText size={9} color={color} allowFontScaling={false}>
            STAGE
          </AText>
          <AText size={16} color={color} allowFontScaling={false}>
            {number}
          </AText>
        </IconBox>
        <View style={layout.fill}>
          <AText size={14}>{[`第 ${number} 阶段`, name].filter(Boolean).join(' · ')}</AText>
          <AText size={11} weight="600" color={palette.muted}>
            {published ? '按已发布课时逐步学习' : '课程准备中 · 可查看阶段大纲'}
          </AText>
          {level !== '' && (
            <APill style={!published && { backgroundColor: palette.disabled }}>
              <AText size={11} color={published ? palette.primary : palette.muted}>
                {level}
              </AText>
            </APill>
          )}
        </View>
      </View>
      <View style={layout.row}>
        <View style={layout.fill}>
          <GameProgress completed={done} total={total} label={`阶段 ${number} 学习进度`} />
        </View>
        {done > 0 && <CircleCheck size={14} color={palette.primary} />}
        <AText size={11} color={palette.pathLabel}>
          {published ? count : '课程待发布'}
        </AText>
        <ChevronRight size={16} color={palette.muted} />
      </View>
      {shown && (
        <AText
          size={11}
          color={palette.primary}
        >{`当前查看阶段 · ${published ? '可开始学习' : '教材准备中'}`}</AText>
      )}
    </Tile>
  );
}

/**
 * Stretching the items lets the two rows and the progress bar use the full width of the tile.
 */
const styles = StyleSheet.create({
  header: { paddingTop: 16, paddingBottom: 4, gap: 2 },
  list: { gap: 12 },
  middle: { alignSelf: 'center' },
  choice: { alignItems: 'stretch', gap: 10, paddingVertical: 12 },
});
