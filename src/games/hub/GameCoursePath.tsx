/*
 * Draws one unit's lessons as a column of round nodes, shifted sideways by index and joined by a
 * dashed line behind them. Layout takes more than one pass: the first render has no measured
 * sizes, the layout callbacks store the container width and row heights in state, and the next
 * render draws the line from them. The first uncompleted lesson drives the highlight, the start
 * bubble and the space above the path. Selection belongs to the parent: a press reports the lesson
 * id, and the chosen id returns as a prop. Details render inside the row, so opening them changes
 * its measured height and redraws the line.
 */
import Crown from 'lucide-react-native/icons/crown';
import Lock from 'lucide-react-native/icons/lock';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Star from 'lucide-react-native/icons/star';
import { type ReactNode, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { GameLessonSummary } from '../api/courseRecords';
import { AText } from '../kit/AText';
import { Tile } from '../kit/buttons';
import { layout, useCoursePalette } from '../kit/look';
import { type CourseUnitRow, isOpen } from './courseUnitRows';
import { pathLine, pathMetrics, RING, ROW_GAP } from './pathGeometry';

interface Props {
  readonly course: CourseUnitRow;
  /**
   * Compared with each lesson's id to mark a node as expanded; when undefined, no node is.
   */
  readonly selected: string | undefined;
  readonly onSelect: (lessonId: string) => void;
  /**
   * Called for every lesson on each render, not just the selected one, so the callback itself
   * decides which rows get details. The index is zero-based, while the numbers shown on screen are
   * index + 1.
   */
  readonly renderDetails: (lesson: GameLessonSummary, index: number) => ReactNode;
}

export function GameCoursePath({ course: { lessons }, selected, onSelect, renderDetails }: Props) {
  const palette = useCoursePalette();
  const metrics = pathMetrics(useWindowDimensions().width);
  // Zero means not measured yet, and the line is held back until a real width arrives.
  const [width, setWidth] = useState(0);
  // Keyed by lesson id rather than index, so a height stays with its lesson if the list changes.
  // Entries for lessons no longer listed remain but are not read.
  const [heights, setHeights] = useState<ReadonlyMap<string, number>>(new Map());
  // The first uncompleted lesson in list order, whatever follows it: with done, not done, done, it
  // is the second. Undefined once all are completed.
  const current = lessons.find(({ completed }) => !completed);
  // The start bubble rises 48 above its column. Only a first row has no earlier row to make room
  // for it, so the path itself then starts lower. The same value feeds the padding and the line,
  // which keeps both at one origin.
  const top = current === lessons[0] ? 64 : 32;
  // Heights are passed in lesson order, with undefined for rows that have not reported yet.
  const line = pathLine(
    metrics,
    width,
    top,
    lessons.map(({ id }) => heights.get(id)),
  );

  // An unchanged height returns the same map, so React sees no new state and layout reports cannot
  // cause endless renders. A changed one needs a copy, since mutating the map in place would not
  // trigger a render. The updater form lets several rows report in one batch without losing each
  // other's entries.
  const measure = (id: string, height: number) =>
    setHeights((known) => (known.get(id) === height ? known : new Map(known).set(id, height)));

  return (
    <View
      style={[styles.path, { paddingTop: top }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && line !== '' && (
        <View aria-hidden style={[StyleSheet.absoluteFill, styles.untouched]}>
          <Svg width="100%" height="100%">
            <Path
              d={line}
              stroke={palette.strongOutline}
              strokeWidth={5}
              strokeDasharray="6 6"
              strokeLinecap="round"
              fill="none"
            />
          </Svg>
        </View>
      )}
      {lessons.map((lesson, index) => (
        <View
          key={lesson.id}
          style={[styles.row, current && lessons[index + 1] === current && styles.aboveBubble]}
          onLayout={({ nativeEvent }) => measure(lesson.id, nativeEvent.layout.height)}
        >
          <View style={[styles.column, { left: metrics.shiftOf(index) }]}>
            <PathNode
              lesson={lesson}
              number={index + 1}
              size={metrics.size}
              current={lesson === current}
              expanded={lesson.id === selected}
              onPress={() => onSelect(lesson.id)}
            />
            <AText
              numberOfLines={1}
              maxFontSizeMultiplier={1.5}
              color={palette.pathLabel}
              style={[styles.title, { backgroundColor: palette.canvas }]}
            >
              {lesson.title}
            </AText>
            {lesson === current && lesson.id !== selected && <StartBubble number={index + 1} />}
          </View>
          {renderDetails(lesson, index)}
        </View>
      ))}
    </View>
  );
}

interface NodeProps {
  readonly lesson: GameLessonSummary;
  readonly number: number;
  readonly size: number;
  readonly current: boolean;
  readonly expanded: boolean;
  readonly onPress: () => void;
}

/**
 * A node stays pressable even when its lesson is locked; its label then offers the learning
 * conditions instead of a start.
 */
function PathNode({ lesson, number, size, current, expanded, onPress }: NodeProps) {
  const palette = useCoursePalette();
  const { completed: done } = lesson;
  const open = isOpen(lesson);
  const task = open ? (done ? '复习本课' : '开始学习') : '查看学习条件';
  // The order sets the precedence: a completed lesson is done even if it is not open, and the
  // current lesson counts as current even if not open, so it shows a star rather than a lock.
  const state = done ? 'done' : current ? 'current' : open ? 'open' : 'locked';
  const raised = done || current;
  // Open and locked nodes share these last colours and differ only in the icon.
  const [backgroundColor, borderColor] = done
    ? [palette.pathDone, palette.pathDoneEdge]
    : current
      ? [palette.primary, palette.pathActiveEdge]
      : [palette.outline, palette.strongOutline];
  const color = raised ? palette.onPrimary : palette.pathLabel;
  const Icon = state === 'locked' ? Lock : Star;
  return (
    <View style={[styles.ring, current && { backgroundColor: palette.pathCurrentRing }]}>
      <Tile
        testID={`game-node-${state}`}
        accessibilityLabel={[lesson.title, task].filter(Boolean).join(' · ')}
        accessibilityHint={done ? '已完成 · 可再次学习' : undefined}
        aria-expanded={expanded}
        onPress={onPress}
        style={[
          styles.node,
          { width: size, height: size, borderRadius: size / 2, backgroundColor, borderColor },
          raised && { boxShadow: `0 3px 6px ${palette.pathShadow}` },
        ]}
      >
        {done ? (
          <View aria-hidden style={layout.centred}>
            <Crown size={26} color={color} fill={color} />
            <View style={styles.stars}>
              {[1, 2, 3].map((star) => (
                <Star key={star} size={9} color={color} fill={color} />
              ))}
            </View>
          </View>
        ) : (
          <>
            <Icon size={22} color={color} fill={current ? color : 'none'} />
            <AText size={11} color={color} allowFontScaling={false}>
              {number}
            </AText>
          </>
        )}
      </Tile>
    </View>
  );
}

/**
 * Floats above the column without taking layout space, and ignores touches so that it cannot block
 * presses on what lies beneath it.
 */
function StartBubble({ number }: { readonly number: number }) {
  const { primary: backgroundColor, onPrimary } = useCoursePalette();
  return (
    <View style={[styles.start, styles.untouched]}>
      <View style={[layout.row, styles.bubble, { backgroundColor }]}>
        <Sparkles size={14} color={onPrimary} />
        <AText color={onPrimary} maxFontSizeMultiplier={1.3}>{`开始课时 ${number}！`}</AText>
      </View>
      <View style={[styles.pointer, { backgroundColor }]} />
    </View>
  );
}

/**
 * The row gap and ring padding come from the geometry module, which also supplies the line, so
 * changing them here alone would pull nodes and line apart. The bubble's box, 46 high at -48, ends
 * 2 above its column. Its pointer is a square turned by 45 degrees and pulled up 6, which leaves a
 * tip showing below the bubble.
 */
const styles = StyleSheet.create({
  path: { gap: ROW_GAP, paddingBottom: 32 },
  untouched: { pointerEvents: 'none' },
  row: { alignItems: 'center', gap: 10 },
  /** Keeps the title clear of the next node's bubble. */
  aboveBubble: { paddingBottom: 18 },
  column: { width: 160, alignItems: 'center', gap: 4 },
  ring: { padding: RING, borderRadius: 999 },
  node: { borderWidth: 0, borderBottomWidth: 6, paddingHorizontal: 0, paddingVertical: 0 },
  stars: { flexDirection: 'row', gap: 1 },
  title: { maxWidth: 110, paddingHorizontal: 4, borderRadius: 6 },
  start: {
    position: 'absolute',
    top: -48,
    height: 46,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  bubble: { gap: 4, borderRadius: 12, paddingHorizontal: 10, paddingVertical: 5 },
  pointer: { width: 10, height: 10, marginTop: -6, transform: [{ rotate: '45deg' }] },
});
