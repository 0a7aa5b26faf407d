/*
 * Lays out what a playback control shows inside: the glyph alone, or a label that carries the
 * glyph as its icon. The presentation supplies the state and may override the caller's colour and
 * size; the results go to glyph and label alike, so the two match.
 */
import { StyleSheet, View } from 'react-native';
import { useKitText } from '../typography/useKitText';
import { PlaybackGlyph } from './PlaybackGlyph';
import { PlaybackLabel } from './PlaybackLabel';
import { type PlaybackPresentation, playbackLabel } from './playbackState';

interface PlaybackContentProps {
  readonly presentation: PlaybackPresentation;
  readonly isLao?: boolean | undefined;
  readonly color: string;
  readonly fontSize?: number | undefined;
  readonly size?: number | undefined;
  readonly testID?: string | undefined;
  /** Any value gives the look of the main tabs. */
  readonly appearance?: string | undefined;
}

export function PlaybackContent({
  presentation,
  isLao,
  color,
  fontSize = 14,
  size = 20,
  testID,
  appearance,
}: PlaybackContentProps) {
  const { lang } = useKitText(isLao);
  // `idleLabel` is renamed because `playbackLabel` receives it as `idle`, added to the rest of the
  // presentation.
  const {
    state,
    idleLabel: idle,
    iconOnly,
    idleIcon,
    action,
    media,
    restartOnResume,
  } = presentation;
  // The presentation's own value wins over the property, and only null or undefined falls through
  // to it.
  const shownColor = presentation.color ?? color;
  const glyphSize = presentation.size ?? size;
  // Built once for both layouts. With a label it is handed over as a node together with its size
  // and gap, so the label places it and this row does not.
  const glyph = (
    <PlaybackGlyph
      state={state}
      iconOnly={iconOnly}
      idleIcon={idleIcon}
      action={action}
      media={media}
      restartOnResume={restartOnResume}
      color={shownColor}
      size={glyphSize}
      appearance={appearance}
      testID={testID && `${testID}-glyph`}
    />
  );
  return (
    <View style={styles.row}>
      {iconOnly ? (
        glyph
      ) : (
        <PlaybackLabel
          icon={{ node: glyph, size: glyphSize, gap: appearance ? 6 : 8 }}
          label={playbackLabel(state, lang, { ...presentation, idle })}
          isLao={isLao}
          color={shownColor}
          fontSize={fontSize}
          appearance={appearance}
          testID={testID && `${testID}-label`}
        />
      )}
    </View>
  );
}

/**
 * The width limit keeps a long label's row from growing wider than its parent.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', maxWidth: '100%' },
});
