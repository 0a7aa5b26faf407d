/*
 * Shows the words of a play control in a box sized by font and language, not by the words
 * themselves. The first render assumes one line; layout then reports the width really granted, and
 * the height is worked out again from it.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { AppText } from '../typography/AppText';
import { useFontScale } from '../typography/useFontScale';
import { useKitText } from '../typography/useKitText';
import { labelBoxHeight, labelBoxWidth, labelLineHeight } from './labelBox';

interface PlaybackLabelProps {
  readonly label: string;
  readonly isLao?: boolean | undefined;
  readonly color: string;
  readonly fontSize?: number | undefined;
  readonly style?: StyleProp<TextStyle>;
  readonly testID?: string | undefined;
  /** Any value gives the look of the main tabs. */
  readonly appearance?: string | undefined;
  /** Stands before the words, in one middle with them: short Lao labels leave much of their room. */
  readonly icon?:
    | { readonly node: ReactNode; readonly size: number; readonly gap?: number }
    | undefined;
}

export function PlaybackLabel({
  label,
  isLao: givenIsLao,
  color,
  fontSize = 14,
  style,
  testID,
  appearance,
  icon,
}: PlaybackLabelProps) {
  const { isLao } = useKitText(givenIsLao);
  const fontScale = useFontScale();
  // The width left for the words alone, without the icon and its gap.
  const [measured, setMeasured] = useState(0);
  const mainTabs = Boolean(appearance);
  // Width, line height and box height must come from the same look, or the box would not match its
  // text.
  const look = { fontSize, fontScale, isLao, mainTabs };
  const gap = icon ? (icon.gap ?? 8) : 0;
  // Added to the width asked for and taken off the width measured. An icon of 20 with the usual
  // gap needs 28: a Chinese label of 14 at scale 1 asks for 28 + 58 = 86, and if the row grants
  // only 68, the words have 40 and take two lines.
  const iconRoom = icon ? icon.size + gap : 0;
  return (
    <View
      onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width - iconRoom)}
      style={[
        styles.box,
        {
          gap,
          width: iconRoom + labelBoxWidth(look),
          minHeight: labelBoxHeight(look, measured),
        },
      ]}
    >
      {icon?.node}
      <AppText
        m3Role="labelLarge"
        testID={testID}
        style={[
          styles.text,
          { color, fontSize, lineHeight: labelLineHeight(look) },
          mainTabs && styles.mainTabs,
          style,
        ]}
      >
        {label}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 1,
    maxWidth: '100%',
  },
  text: { flexShrink: 1, textAlign: 'center' },
  mainTabs: { fontWeight: '700' },
});
