import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { AppText } from '../typography/AppText';
import { useFontScale } from '../typography/useFontScale';
import { labelBoxHeight, labelBoxWidth, labelLineHeight } from './labelBox';

export interface PlaybackLabelProps {
  readonly label: string;
  readonly isLao?: boolean | undefined;
  readonly color: string;
  readonly fontSize?: number | undefined;
  readonly style?: StyleProp<TextStyle>;
  readonly testID?: string | undefined;
  /** Any value gives the look of the main tabs. */
  readonly appearance?: string | undefined;
}

export function PlaybackLabel({
  label,
  isLao = false,
  color,
  fontSize = 14,
  style,
  testID,
  appearance,
}: PlaybackLabelProps) {
  const fontScale = useFontScale();
  const [measured, setMeasured] = useState(0);
  const mainTabs = Boolean(appearance);
  const look = { fontSize, fontScale, isLao, mainTabs };
  return (
    <View
      onLayout={(event) => setMeasured(event.nativeEvent.layout.width)}
      style={[
        styles.box,
        { width: labelBoxWidth(look), minHeight: labelBoxHeight(look, measured) },
      ]}
    >
      <AppText
        m3Role="labelLarge"
        isLao={isLao}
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
  box: { flexShrink: 1, maxWidth: '100%', justifyContent: 'center' },
  text: { textAlign: 'center' },
  mainTabs: { fontWeight: '700' },
});
