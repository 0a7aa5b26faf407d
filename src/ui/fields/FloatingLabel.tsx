import { StyleSheet, View } from 'react-native';
import { AppText } from '../../design/typography/AppText';

interface FloatingLabelProps {
  label: string;
  raised: boolean;
  /** Of one line, at the present text size. */
  lineHeight: number;
  color: string;
  /** Hides the outline behind the risen label. */
  surface: string;
  multiline: boolean;
  /** A button stands at the end of the empty field. */
  besideButton: boolean;
  onWrap: () => void;
}

/** Rests where the text will be, and rises onto the outline to make room for it. */
export function FloatingLabel({
  label,
  raised,
  lineHeight,
  color,
  surface,
  multiline,
  besideButton,
  onWrap,
}: FloatingLabelProps) {
  return (
    <View
      aria-hidden
      style={[
        styles.over,
        raised ? { top: -lineHeight / 2 } : [styles.resting, besideButton && styles.besideButton],
        !raised && multiline && styles.firstLine,
      ]}
    >
      <View
        // A new node for each line height: a late layout report of the old one must not count.
        key={lineHeight}
        onLayout={({ nativeEvent }) => {
          if (nativeEvent.layout.height > lineHeight + 2) onWrap();
        }}
        style={[styles.text, raised && { backgroundColor: surface }]}
      >
        <AppText m3Role={raised ? 'labelMedium' : 'bodyMedium'} style={{ color }}>
          {label}
        </AppText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  over: {
    position: 'absolute',
    left: 12,
    right: 12,
    alignItems: 'flex-start',
    pointerEvents: 'none',
  },
  resting: { top: 0, bottom: 0, justifyContent: 'center' },
  besideButton: { right: 60 },
  firstLine: { justifyContent: 'flex-start', paddingTop: 16 },
  text: { paddingHorizontal: 4 },
});
