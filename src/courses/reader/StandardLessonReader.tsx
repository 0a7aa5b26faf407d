import ArrowRight from 'lucide-react-native/icons/arrow-right';
import BookOpen from 'lucide-react-native/icons/book-open';
import Layers from 'lucide-react-native/icons/layers';
import { memo, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { twoDigits } from '../../core/i18n/twoDigits';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { LessonDocument, LessonSection } from '../../learning/content/lessonRecords';
import { AppPressable, AppScrollView, AppTopAppBar, ScreenContainer } from '../../ui';
import { RevealContext } from '../../ui/layout/reveal';
import { Copy } from '../material/Copy';
import { LessonButton } from '../material/LessonButton';
import { LessonText } from '../material/LessonText';
import { sectionTitle } from '../material/lessonLabels';
import { byPosition } from '../material/lessonOrder';
import { ReaderProgressRoot } from '../progress/ProgressAnchor';
import { ReaderSection } from './ReaderSection';
import { ListAction, ReaderFooter, readerLayout } from './readerParts';
import { readerCopy as COPY, type LessonReaderProps } from './readerProps';
import { SheetFrame } from './SheetFrame';
import { firstContentIndex, learningItemCount } from './sectionTracker';
import { useSectionScroll } from './useSectionScroll';

export function StandardLessonReader(props: LessonReaderProps) {
  const { lesson, onBack, onReturnToDirectory = onBack } = props;
  const { background, surface, blue, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  const { text, pick } = useText();
  const sections = useMemo(() => byPosition(lesson.sections), [lesson]);
  const scroll = useSectionScroll(firstContentIndex(sections), props.progress);
  const [sheetOpen, setSheetOpen] = useState(false);
  const number = scroll.current + 1;
  const hasNext = number < sections.length;
  const shortTitle = lesson.title?.replace(/^\d+\s*/, '') ?? pick(COPY.untitledShort);

  function jumpTo(index: number): void {
    setSheetOpen(false);
    scroll.jumpTo(index);
  }

  return (
    <ScreenContainer muted testID="lesson-reader" style={{ backgroundColor: background }}>
      <AppTopAppBar
        title={pick(COPY.title)}
        onBack={onBack}
        action={<ListAction label={COPY.sections} onPress={() => setSheetOpen(true)} />}
      />
      <AppScrollView testID="lesson-scroll" {...scroll.scrollProps}>
        <ReaderProgressRoot registry={scroll.registry} style={readerLayout.page}>
          <Hero lesson={lesson} />
          {sections.length === 0 && (
            <LessonText center color={secondary}>
              {COPY.empty}
            </LessonText>
          )}
          <RevealContext value={scroll.reveal}>
            {sections.map((section, index) => (
              <ReaderSection
                key={section.instanceId ?? section.position}
                section={section}
                index={index}
                sections={scroll.sections}
                lessonId={lesson.id}
                courseId={props.courseId}
                onPlay={props.onPlay}
                onRelease={props.onRelease}
                playingKey={props.playingKey}
                audioState={props.audioState}
                onPlayDialogue={props.onPlayDialogue}
                playingDialogue={props.playingDialogue}
              />
            ))}
          </RevealContext>
        </ReaderProgressRoot>
      </AppScrollView>
      <ReaderFooter padding={12}>
        {props.completionFooter}
        {sections.length > 0 && (
          <View style={styles.row}>
            <LessonText variant="caption" numberOfLines={1} color={secondary} style={styles.rest}>
              {text(`第${number}节 · `, `ຫົວຂໍ້ ${number} · `) + shortTitle}
            </LessonText>
            <LessonText isNum variant="caption" color={secondary} testID="lesson-section-count">
              {`${number}/${sections.length}`}
            </LessonText>
          </View>
        )}
        <LessonButton
          variant="secondary"
          fill={[blue, surface]}
          title={hasNext ? COPY.nextSection : COPY.toCourse}
          trailingIcon={<ArrowRight size={18} color={surface} />}
          onPress={() => (hasNext ? jumpTo(number) : onReturnToDirectory())}
        />
      </ReaderFooter>
      <SectionSheet
        visible={sheetOpen}
        sections={sections}
        current={scroll.current}
        onChoose={jumpTo}
        onClose={() => setSheetOpen(false)}
      />
    </ScreenContainer>
  );
}

const Hero = memo(function Hero({ lesson }: { readonly lesson: LessonDocument }) {
  const { ink, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  const { sections, description } = lesson;
  const count = sections.reduce((sum, section) => sum + learningItemCount(section), 0);
  const meta = { variant: 'caption', color: secondary } as const;
  return (
    <View style={styles.hero}>
      <LessonText bold variant="h1" role="heading" color={ink}>
        {lesson.title || COPY.untitled}
      </LessonText>
      <View style={[styles.row, styles.wrapping]}>
        <BookOpen size={14} color={secondary} />
        <LessonText {...meta}>{[`${count} 项学习内容`, `${count} ລາຍການ`]}</LessonText>
        <LessonText {...meta}>·</LessonText>
        <View style={styles.row}>
          <Layers size={14} color={secondary} />
          <LessonText {...meta}>
            {[`${sections.length} 个小节`, `${sections.length} ຫົວຂໍ້`]}
          </LessonText>
        </View>
      </View>
      {description?.trim() ? (
        <Copy compact small>
          {description}
        </Copy>
      ) : null}
    </View>
  );
});

interface SectionSheetProps {
  readonly visible: boolean;
  readonly sections: readonly LessonSection[];
  readonly current: number;
  readonly onChoose: (index: number) => void;
  readonly onClose: () => void;
}

function SectionSheet({ visible, sections, current, onChoose, onClose }: SectionSheetProps) {
  const { divider } = useTheme().colors.semantic.stitchCourseDirectory;
  const header = (
    <>
      <LessonText bold variant="h2" role="heading" style={styles.rest}>
        {COPY.sections}
      </LessonText>
      <LessonButton variant="ghost" title={COPY.close} onPress={onClose} />
    </>
  );
  return (
    <SheetFrame visible={visible} onClose={onClose} backdropLabel={COPY.closeSheet} header={header}>
      {sections.map((section, index) => (
        <AppPressable
          key={section.instanceId ?? section.position}
          role="button"
          aria-selected={index === current}
          onPress={() => onChoose(index)}
          style={[styles.row, styles.entry, { borderBottomColor: divider }]}
        >
          <LessonText isNum colorVariant="hint">
            {twoDigits(index + 1)}
          </LessonText>
          <LessonText colorVariant={index === current ? 'accent' : 'primary'} style={styles.rest}>
            {sectionTitle(section)}
          </LessonText>
        </AppPressable>
      ))}
    </SheetFrame>
  );
}

const styles = StyleSheet.create({
  hero: { gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', columnGap: 6 },
  wrapping: { flexWrap: 'wrap' },
  rest: { flex: 1 },
  entry: { minHeight: 52, columnGap: 14, borderBottomWidth: StyleSheet.hairlineWidth },
});
