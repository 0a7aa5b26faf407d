import BookOpen from 'lucide-react-native/icons/book-open';
import { StyleSheet, View } from 'react-native';
import { BottomSheet } from '../../ui/overlays/BottomSheet';
import type { GameLibraryEntry } from '../api/knowledgeRecords';
import { AText } from '../kit/AText';
import { Tile } from '../kit/buttons';
import { type GameRead, GameReadState } from '../kit/GameStates';
import { layout, useCoursePalette } from '../kit/look';
import { useGameText } from '../kit/useGameText';
import { type CourseUnitRow, holdsLesson, rowTitle, totalsOf, unitNumber } from './courseUnitRows';
import { GuideContent } from './GuideContent';

interface SheetProps {
  readonly stage: number;
  readonly rows: readonly CourseUnitRow[];
  /** The row that opened the sheet; without one it is closed. */
  readonly rowId: string | undefined;
  readonly onClose: () => void;
}

export function UnitSheet({
  stage,
  rows,
  rowId,
  onClose,
  onChoose,
}: SheetProps & { readonly onChoose: (index: number) => void }) {
  const { text } = useGameText();
  const { primary, pathLabel } = useCoursePalette();

  function entry(row: CourseUnitRow, index: number) {
    const unit = unitNumber(row, index);
    const { done, total } = totalsOf([row]);
    const selected = row.id === rowId;
    return (
      <Tile
        key={row.id}
        tone={selected ? 'selected' : 'plain'}
        aria-selected={selected}
        style={styles.entry}
        onPress={() => onChoose(index)}
      >
        <AText size={11} color={primary}>
          {text(`第 ${unit} 单元`, `ໜ່ວຍ ${unit}`)}
        </AText>
        <AText size={16}>{rowTitle(row)}</AText>
        <AText size={11} weight="600" color={pathLabel}>
          {`${done}/${total} ${text('课时已完成', 'ບົດຮຽນສຳເລັດ')}`}
        </AText>
      </Tile>
    );
  }

  return (
    <BottomSheet
      visible={rowId !== undefined}
      appearance="course"
      title={text(`第 ${stage} 阶段 · 选择单元`, `ຂັ້ນ ${stage} · ເລືອກໜ່ວຍຮຽນ`)}
      onClose={onClose}
    >
      {rowId !== undefined && <View style={layout.tight}>{rows.map(entry)}</View>}
    </BottomSheet>
  );
}

interface GuideProps extends SheetProps, GameRead {
  readonly entries: readonly GameLibraryEntry[];
}

export function GuideSheet({ stage, rows, rowId, onClose, entries, ...read }: GuideProps) {
  const { onPrimary, brandOverlay, brandOverlayOutline } = useCoursePalette();
  const index = rows.findIndex(({ id }) => id === rowId);
  const row = rows[index];
  const header = row && (
    <View style={[layout.shrink, styles.header]}>
      <View
        style={[
          layout.row,
          styles.pill,
          { backgroundColor: brandOverlay, borderColor: brandOverlayOutline },
        ]}
      >
        <BookOpen size={14} color={onPrimary} />
        <AText
          size={11}
          color={onPrimary}
          style={layout.shrink}
        >{`阶段 ${stage} · 第 ${unitNumber(row, index)} 单元指南`}</AText>
      </View>
      <AText size={18} color={onPrimary}>
        {row.title}
      </AText>
      <AText weight="600" color={onPrimary}>{`共 ${row.lessons.length} 节课时`}</AText>
    </View>
  );
  return (
    <BottomSheet
      visible={row !== undefined}
      title={`阶段 ${stage} · 单元指南`}
      appearance="course"
      headerAppearance="brand"
      topInset={56}
      {...{ header, onClose }}
    >
      {row && (
        <>
          <GameReadState {...read} />
          <GuideContent
            entries={entries.filter(
              ({ courseId, lessonId }) => courseId === row.courseId && holdsLesson(row, lessonId),
            )}
          />
        </>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  entry: { alignItems: 'stretch', paddingVertical: 10 },
  header: { alignItems: 'flex-start', gap: 4 },
  pill: { gap: 6, borderWidth: 1, borderRadius: 999, paddingHorizontal: 10, paddingVertical: 3 },
});
