import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';

export interface PanelProps extends ViewProps {
  readonly outline?: string | undefined;
}

/** The bordered surface on which the pieces of a lesson stand. */
export function Panel({ outline, style, ...rest }: PanelProps) {
  const { surface, divider } = useTheme().colors.semantic.stitchCourseDirectory;
  const look = { backgroundColor: surface, borderColor: outline ?? divider };
  return <View {...rest} style={[styles.panel, look, style]} />;
}

const styles = StyleSheet.create({
  panel: { gap: 10, padding: 14, borderRadius: 16, borderWidth: 1 },
});
