import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppScrollView } from '../../ui';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { LessonButton } from '../material/LessonButton';
import { useWording, type Wording } from '../material/LessonText';

export interface SheetFrameProps {
  readonly visible: boolean;
  readonly onClose: () => void;
  /** What a screen reader calls the free area above the sheet. */
  readonly backdropLabel: Wording;
  readonly maxHeight?: `${number}%` | undefined;
  /** A row that stays in place above the scrolling children. */
  readonly header?: ReactNode;
  readonly children: ReactNode;
  readonly testID?: string | undefined;
}

/** The sheet in which a reader lists its parts. */
export function SheetFrame(props: SheetFrameProps) {
  const { visible, onClose, maxHeight = '75%', header, children, testID } = props;
  const { surface } = useTheme().colors.semantic.stitchCourseDirectory;
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, 20);
  const label = useWording(props.backdropLabel);
  return (
    <FeedbackModal transparent animationType="slide" visible={visible} onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <Pressable role="button" aria-label={label} onPress={onClose} style={styles.free} />
        <View
          accessibilityViewIsModal
          testID={testID}
          style={[styles.sheet, { backgroundColor: surface, maxHeight, paddingBottom }]}
        >
          {header ? <View style={styles.header}>{header}</View> : null}
          <AppScrollView>{children}</AppScrollView>
        </View>
      </View>
    </FeedbackModal>
  );
}

export function SheetEntry(entry: { readonly title: Wording; readonly onPress: () => void }) {
  return <LessonButton {...entry} fullWidth variant="ghost" />;
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.35)' },
  free: { flex: 1 },
  sheet: {
    paddingTop: 12,
    paddingHorizontal: 20,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
});
