import { memo, useMemo, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { ContentItem, LessonSection } from '../../learning/content/lessonRecords';
import { AppScrollView, AppTopAppBar, ScreenContainer } from '../../ui';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { Copy } from '../material/Copy';
import { LessonButton } from '../material/LessonButton';
import { LessonText } from '../material/LessonText';
import { itemKeyOf } from '../material/lessonOrder';
import { MaterialCard } from '../material/MaterialCard';
import { Panel } from '../material/Panel';
import type { PlayProps } from '../material/playProps';
import { ProgressAnchor, ReaderProgressRoot } from '../progress/ProgressAnchor';
import { READER_SCROLL_INTERVAL_MS, useReaderProgress } from '../progress/useReaderProgress';
import { type AlphabetCell, alphabetLayout } from './alphabetLayout';
import { ListAction, ReaderFooter, readerLayout, TextAnchor, useFitsPairs } from './readerParts';
import { readerCopy as COPY, type LessonReaderProps } from './readerProps';

export function AlphabetLessonReader(props: LessonReaderProps) {
  const { lesson, onBack, onRefresh, onReturnToDirectory = onBack } = props;
  const { onPlay, onRelease, playingKey, audioState } = props;
  const { pick } = useText();
  const scrollRef = useRef<ScrollView>(null);
  const reader = useReaderProgress(scrollRef, props.progress);
  const layout = useMemo(() => alphabetLayout(lesson), [lesson]);
  return (
    <ScreenContainer muted testID="alphabet-lesson-reader">
      <AppTopAppBar
        title={pick(COPY.alphabet)}
        onBack={onBack}
        action={<ListAction label={COPY.course} onPress={onReturnToDirectory} />}
      />
      <AppScrollView
        testID="alphabet-lesson-scroll"
        scrollRef={scrollRef}
        scrollEventThrottle={READER_SCROLL_INTERVAL_MS}
        onLayout={reader.onLayout}
        onContentSizeChange={reader.onContentSizeChange}
        onScroll={reader.onScroll}
        onScrollBeginDrag={reader.onScrollBeginDrag}
        refreshControl={onRefresh && <AppRefreshControl refreshing={false} onRefresh={onRefresh} />}
      >
        <ReaderProgressRoot registry={reader.registry} style={readerLayout.page}>
          <View>
            <LessonText bold variant="h1" role="heading" style={styles.title}>
              {lesson.title ?? ''}
            </LessonText>
            <LessonText variant="caption" colorVariant="secondary">
              {lesson.lessonMode === 'recognition' ? COPY.recognition : COPY.reading}
            </LessonText>
          </View>
          {layout.map(({ section, cells }) => (
            <AlphabetSection
              key={section.instanceId ?? section.position}
              {...{ section, cells, onPlay, onRelease, playingKey, audioState }}
            />
          ))}
        </ReaderProgressRoot>
      </AppScrollView>
      <ReaderFooter padding={24}>
        {props.completionFooter}
        <LessonButton context="learning" title={COPY.toCourse} onPress={onReturnToDirectory} />
      </ReaderFooter>
    </ScreenContainer>
  );
}

interface AlphabetSectionProps extends PlayProps {
  readonly section: LessonSection;
  readonly cells: readonly AlphabetCell[];
}

const AlphabetSection = memo(function AlphabetSection({
  section,
  cells,
  ...play
}: AlphabetSectionProps) {
  const { divider } = useTheme().colors.semantic.stitchCourseDirectory;
  const fitsPairs = useFitsPairs(340);
  const { instanceId: sectionId, title, description } = section;
  const widths = {
    syllable: [readerLayout.half, styles.syllable],
    paired: fitsPairs ? readerLayout.half : readerLayout.full,
    single: readerLayout.full,
  };
  const cardOf = (item: ContentItem) => ({
    ...play,
    alphabet: true,
    material: item.material,
    itemKey: itemKeyOf(section, item),
  });

  function draw(cell: AlphabetCell) {
    const key = cell.item.instanceId ?? cell.item.position;
    if (cell.kind === 'picture')
      return <TextAnchor key={key} sectionId={sectionId} item={cell.item} />;
    if (cell.kind === 'consonants') {
      return (
        <Panel key={key} style={styles.group}>
          {cell.rows.map((item, index) => (
            <ProgressAnchor
              key={item.instanceId ?? item.position}
              sectionId={sectionId}
              itemId={item.instanceId}
              style={index > 0 && [styles.ruled, { borderTopColor: divider }]}
            >
              <MaterialCard {...cardOf(item)} compactConsonant groupedConsonant />
            </ProgressAnchor>
          ))}
        </Panel>
      );
    }
    const isLetter = cell.item.material?.type === 'lo_letter';
    return (
      <ProgressAnchor
        key={key}
        sectionId={sectionId}
        itemId={cell.item.instanceId}
        testID={isLetter ? 'alphabet-letter-cell' : 'alphabet-syllable-cell'}
        style={widths[cell.kind]}
      >
        <MaterialCard {...cardOf(cell.item)} />
      </ProgressAnchor>
    );
  }

  return (
    <ProgressAnchor sectionId={sectionId} style={readerLayout.section}>
      {title ? (
        <LessonText bold variant="h3" role="heading" style={styles.heading}>
          {title}
        </LessonText>
      ) : null}
      {section.type !== 'practice' && description ? <Copy>{description}</Copy> : null}
      <View style={readerLayout.grid}>{cells.map(draw)}</View>
    </ProgressAnchor>
  );
});

const styles = StyleSheet.create({
  title: { fontSize: 24, lineHeight: 36 },
  heading: { fontSize: 16, lineHeight: 24 },
  group: { width: '100%', gap: 0, paddingVertical: 2, paddingHorizontal: 12 },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth },
  syllable: { maxWidth: '48%' },
});
