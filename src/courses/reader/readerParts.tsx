// What the readers of a lesson share.
import List from 'lucide-react-native/icons/list';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFeedbackObstruction } from '../../design/feedback/useFeedbackInsets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import type { TextItem } from '../../learning/content/lessonRecords';
import { IconAction } from '../../ui/appBar/IconAction';
import { Copy } from '../material/Copy';
import { LessonPicture } from '../material/LessonPicture';
import { useWording, type Wording } from '../material/LessonText';
import { ProgressAnchor } from '../progress/ProgressAnchor';

/** The top bar's action that leads to a list of parts. */
export function ListAction({ label, onPress }: { label: Wording; onPress: () => void }) {
  const { colors } = useTheme();
  return (
    <IconAction label={useWording(label)} onPress={onPress}>
      <List size={24} color={colors.onSurface} />
    </IconAction>
  );
}

/** The bar under a lesson; toasts float above it. */
export function ReaderFooter({ padding, children }: { padding: number; children: ReactNode }) {
  const { surface, divider } = useTheme().colors.semantic.stitchCourseDirectory;
  const obstruction = useFeedbackObstruction();
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, padding);
  return (
    <View
      {...obstruction}
      collapsable={false}
      style={[styles.footer, { backgroundColor: surface, borderTopColor: divider, paddingBottom }]}
    >
      {children}
    </View>
  );
}

interface TextAnchorProps {
  readonly sectionId: string | undefined;
  readonly item: TextItem;
  readonly compact?: boolean;
}

export function TextAnchor({ sectionId, item, compact }: TextAnchorProps) {
  return (
    <ProgressAnchor sectionId={sectionId} itemId={item.instanceId} style={styles.text}>
      {item.body.trim() !== '' && (
        <Copy small compact={compact}>
          {item.body}
        </Copy>
      )}
      <LessonPicture item={item} />
    </ProgressAnchor>
  );
}

/** Whether two letter cards fit side by side. */
export function useFitsPairs(narrowest: number): boolean {
  const fontScale = useFontScale();
  return useWindowDimensions().width >= narrowest && fontScale < 1.4;
}

export const readerLayout = StyleSheet.create({
  page: { gap: 24, padding: 16 },
  section: { gap: 12 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  full: { width: '100%' },
  half: { flexBasis: '46%', flexGrow: 1 },
});

const styles = StyleSheet.create({
  footer: {
    gap: 4,
    paddingTop: 8,
    paddingHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  text: { width: '100%', gap: 10 },
});
