import AudioLines from 'lucide-react-native/icons/audio-lines';
import BookOpen from 'lucide-react-native/icons/book-open';
import Layers from 'lucide-react-native/icons/layers';
import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import { StyleSheet, View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { COURSE_MAP_VISUAL_COLORS } from '../../design/theme/colorSets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useNameLines } from '../../design/typography/useNameLines';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { CurriculumPicture } from '../content/CurriculumPicture';
import type { CourseSummary } from '../content/courseRecords';
import { expressionCopy } from './expressionCopy';

const GLYPHS = [BookOpen, AudioLines, MessageSquareText, Layers];

interface ExpressionCourseCardProps {
  readonly course: CourseSummary;
  /** Its place among all courses, so that a search does not change its look. */
  readonly place: number;
  readonly onPress: () => void;
}

export function ExpressionCourseCard({ course, place, onPress }: ExpressionCourseCardProps) {
  const { surface, divider, ink, secondary } = useTheme().colors.semantic.stitchCourseDirectory;
  const copy = expressionCopy[useI18n().lang];
  const { title, subtitle, coverImage, lessonCount } = course;
  const look = place % GLYPHS.length;
  const Glyph = GLYPHS[look] ?? BookOpen;
  const { cardBackgrounds, iconColors } = COURSE_MAP_VISUAL_COLORS;
  const titleLines = useNameLines();
  return (
    <AppPressable
      role="button"
      aria-label={title}
      testID={`chinese-expression-course-${course.id}`}
      onPress={onPress}
      style={[styles.card, { backgroundColor: surface, borderColor: divider }]}
    >
      <View style={[styles.cover, { backgroundColor: cardBackgrounds[look] }]}>
        {coverImage ? (
          <CurriculumPicture thumbnail image={coverImage} label={title} />
        ) : (
          <Glyph size={24} color={iconColors[look] ?? ink} />
        )}
      </View>
      <View style={styles.texts}>
        <AppText bold m3Role="titleMedium" numberOfLines={titleLines} style={{ color: ink }}>
          {title}
        </AppText>
        {subtitle ? (
          <AppText m3Role="bodySmall" numberOfLines={1} style={{ color: secondary }}>
            {subtitle}
          </AppText>
        ) : null}
        {typeof lessonCount === 'number' && (
          <AppText medium m3Role="bodySmall" colorVariant="learning">
            {copy.lessons(lessonCount)}
          </AppText>
        )}
      </View>
      <MainTabIcon name="chevronRight" size={18} color={secondary} />
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderWidth: 1,
    borderRadius: 20,
  },
  cover: {
    width: 48,
    height: 48,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { flex: 1, gap: 2 },
});
