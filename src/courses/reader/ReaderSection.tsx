import Flag from 'lucide-react-native/icons/flag';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { LessonItem, LessonSection } from '../../learning/content/lessonRecords';
import { DialogueBlock } from '../dialogue/DialogueBlock';
import { Copy } from '../material/Copy';
import { LessonText } from '../material/LessonText';
import { sectionTitle } from '../material/lessonLabels';
import { byPosition, isMaterialItem, itemKeyOf } from '../material/lessonOrder';
import { MaterialCard } from '../material/MaterialCard';
import { Panel } from '../material/Panel';
import type { DialoguePlayProps, PlayProps } from '../material/playProps';
import { PracticeCard } from '../practice/PracticeCard';
import { ProgressAnchor } from '../progress/ProgressAnchor';
import { readerLayout, TextAnchor, useFitsPairs } from './readerParts';
import { learningItemCount } from './sectionTracker';
import type { SectionViews } from './useSectionScroll';

interface ReaderSectionProps extends PlayProps, DialoguePlayProps {
  readonly section: LessonSection;
  readonly index: number;
  readonly sections: SectionViews;
  readonly lessonId: string;
  readonly courseId: string | undefined;
}

export const ReaderSection = memo(function ReaderSection(props: ReaderSectionProps) {
  const { section, index, sections, onPlay, onRelease, playingKey, audioState } = props;
  const { colors } = useTheme();
  const fitsPairs = useFitsPairs(320);
  const play = { onPlay, onRelease, playingKey, audioState };
  const sectionId = section.instanceId;
  const isGuide = section.type === 'introduction';
  const items = byPosition(section.items).filter(({ type }) => !isGuide || type !== 'text');
  const numbered = items.filter(isMaterialItem);

  function draw(item: LessonItem) {
    const itemKey = itemKeyOf(section, item);
    const key = item.instanceId ?? itemKey;
    const anchor = { sectionId, itemId: item.instanceId };
    switch (item.type) {
      case 'text':
        return <TextAnchor key={key} sectionId={sectionId} item={item} />;
      case 'exercise':
        return (
          <ProgressAnchor
            key={key}
            {...anchor}
            style={[styles.exercise, { backgroundColor: colors.surfaceContainer }]}
          >
            <PracticeCard
              {...play}
              exerciseId={item.entityId}
              revisionId={item.revisionId}
              lessonId={props.lessonId}
              courseId={props.courseId}
            />
          </ProgressAnchor>
        );
      case 'dialogue':
        return (
          <DialogueBlock
            key={key}
            {...play}
            sectionId={sectionId}
            item={item}
            itemKey={itemKey}
            onPlayDialogue={props.onPlayDialogue}
            playingDialogue={props.playingDialogue}
          />
        );
      default: {
        const { material } = item;
        const half =
          fitsPairs && material?.type === 'lo_letter' && !material.letterTeaching?.examples.length;
        const order = Math.max(1, numbered.indexOf(item) + 1);
        return (
          <ProgressAnchor
            key={key}
            {...anchor}
            style={half ? readerLayout.half : readerLayout.full}
          >
            <MaterialCard
              {...play}
              referenceStyle
              material={material}
              itemKey={itemKey}
              order={order}
            />
          </ProgressAnchor>
        );
      }
    }
  }

  return (
    <ProgressAnchor
      ref={(view) => {
        sections.views[index] = view;
      }}
      sectionId={sectionId}
      testID={`lesson-section-${section.position}`}
      onLayout={sections.measureTops}
      style={readerLayout.section}
    >
      {isGuide ? <GuideCard section={section} /> : <Heading section={section} />}
      {items.length > 0 && <View style={readerLayout.grid}>{items.map(draw)}</View>}
    </ProgressAnchor>
  );
});

function GuideCard({ section }: { readonly section: LessonSection }) {
  const { blue, ink } = useTheme().colors.semantic.stitchCourseDirectory;
  return (
    <Panel style={styles.guide}>
      <View style={[styles.accent, { backgroundColor: blue }]} />
      <View style={styles.heading}>
        <Flag size={16} color={blue} />
        <LessonText bold role="heading" color={ink} style={styles.title}>
          {sectionTitle(section)}
        </LessonText>
      </View>
      {section.description?.trim() ? <Copy small>{section.description}</Copy> : null}
      {section.items.map((item) =>
        item.type === 'text' && (item.body.trim() || item.imageAssetId) ? (
          <TextAnchor
            key={item.instanceId ?? item.position}
            compact
            sectionId={section.instanceId}
            item={item}
          />
        ) : null,
      )}
    </Panel>
  );
}

function Heading({ section }: { readonly section: LessonSection }) {
  const { ink, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  if (!section.title?.trim()) return null;
  const count = learningItemCount(section);
  return (
    <View style={styles.heading}>
      <LessonText bold variant="h3" role="heading" color={ink} style={styles.title}>
        {sectionTitle(section)}
      </LessonText>
      {count > 0 && (
        <LessonText variant="caption" color={secondary}>
          {[`${count} 项`, `${count} ລາຍການ`]}
        </LessonText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  exercise: { width: '100%', padding: 4, borderRadius: 20 },
  guide: { paddingLeft: 17, overflow: 'hidden' },
  accent: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 3 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
});
