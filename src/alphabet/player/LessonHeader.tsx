/*
 * Shows the title and caption of a lesson and, when there is something to translate, a switch for
 * the translations. The switch is controlled: a press reports the opposite of the current value,
 * and the thumb moves once the parent passes that value back.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { textsFor } from '../../core/i18n/useText';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { AppPressable } from '../../ui';
import { DialogueText } from './DialogueText';
import { playerCopy } from './playerCopy';

interface Props {
  readonly title: string;
  readonly caption: string;
  readonly language: LanguageCode;
  /** Absent while there is nothing to translate. */
  readonly translated: boolean | undefined;
  /**
   * Gets the new value and not a mere signal to toggle: with translated true, a press sends false.
   */
  readonly onTranslate: (translated: boolean) => void;
}

/**
 * The memo holds as long as the parent passes the same callback each time. DialogueScreen hands
 * over its state setter, which React keeps stable, so progress updates of the player do not redraw
 * the header.
 */
export const LessonHeader = memo(function LessonHeader(props: Props) {
  const { title, caption, translated } = props;
  // The Lao flag follows the interface language and not the script of the title; it gives the
  // heading a line height of 30.
  const { pick, isLao } = textsFor(props.language);
  const colors = useScenarioDialogueColors();
  // An undefined value also picks the second colour, which does not show, as the switch is then
  // not drawn. False is different: it draws the switch in its off position.
  const track = translated ? colors.surfaceContainer : colors.outlineVariant;
  return (
    <View style={[styles.header, { borderBottomColor: colors.outlineVariant }]}>
      <View style={styles.words}>
        <DialogueText
          role="heading"
          variant="h2"
          color={colors.onSurface}
          style={isLao && styles.lao}
        >
          {title}
        </DialogueText>
        <DialogueText variant="caption" colorVariant="secondary">
          {caption}
        </DialogueText>
      </View>
      {translated !== undefined && (
        <AppPressable
          role="switch"
          aria-checked={translated}
          accessibilityLabel={pick(playerCopy.showTranslation)}
          feedback="none"
          onPress={() => props.onTranslate(!translated)}
          style={styles.switch}
        >
          <DialogueText variant="caption" colorVariant="secondary">
            {pick(playerCopy.translation)}
          </DialogueText>
          <View style={[styles.track, translated && styles.on, { backgroundColor: track }]}>
            <View
              style={[
                styles.thumb,
                { backgroundColor: translated ? colors.primary : colors.outline },
              ]}
            />
          </View>
        </AppPressable>
      )}
    </View>
  );
});

/**
 * Inside its padding the track measures 36 by 20, so the thumb of 20 fits the height and travels
 * 16 when the on style aligns it to the end. A change of one size needs the others changed with
 * it.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  words: { flex: 1 },
  lao: { lineHeight: 30 },
  switch: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 6 },
  track: { width: 42, height: 26, padding: 3, borderRadius: 13 },
  on: { alignItems: 'flex-end' },
  thumb: { width: 20, height: 20, borderRadius: 10 },
});
