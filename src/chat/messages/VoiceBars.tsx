import { StyleSheet, View } from 'react-native';

const PATTERNS = {
  card: { width: 2.5, lastOpacity: 0.65, heights: [8, 15, 21, 12, 25, 18, 10, 23, 14] },
  recording: {
    width: 3,
    lastOpacity: 1,
    heights: [10, 18, 24, 13, 28, 20, 9, 25, 17, 22, 12, 19, 8, 16],
  },
};

/** A fixed pattern: it does not follow the sound. */
export function VoiceBars({ pattern, color }: { pattern: keyof typeof PATTERNS; color: string }) {
  const { width, lastOpacity, heights } = PATTERNS[pattern];
  return (
    <View aria-hidden style={styles.bars}>
      {heights.map((height, index) => (
        <View
          key={height}
          style={{
            width,
            height,
            borderRadius: width / 2,
            backgroundColor: color,
            opacity: index === heights.length - 1 ? lastOpacity : 1,
          }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bars: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
  },
});
