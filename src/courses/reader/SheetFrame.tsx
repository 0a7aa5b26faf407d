import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppScrollView } from '../../ui';
import { HandMadeSheet } from '../../ui/overlays/HandMadeSheet';
import { LessonButton } from '../material/LessonButton';
import { useWording, type Wording } from '../material/LessonText';

interface SheetFrameProps {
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
  const backdropLabel = useWording(props.backdropLabel);
  return (
    <HandMadeSheet
      visible={visible}
      close={onClose}
      scrim="rgba(0, 0, 0, 0.35)"
      backdropLabel={backdropLabel}
      testID={testID}
      style={[styles.sheet, { backgroundColor: surface, maxHeight, paddingBottom }]}
    >
      {header ? <View style={styles.header}>{header}</View> : null}
      <AppScrollView>{children}</AppScrollView>
    </HandMadeSheet>
  );
}

export function SheetEntry(entry: { readonly title: Wording; readonly onPress: () => void }) {
  return <LessonButton {...entry} fullWidth variant="ghost" />;
}

const styles = StyleSheet.create({
  sheet: { paddingTop: 12, paddingHorizontal: 20 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
});
