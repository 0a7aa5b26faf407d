// What the cards of lesson material are put together from.
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import type { LessonMaterial } from '../../learning/content/lessonRecords';
import { LessonText, type Wording } from './LessonText';
import { alphabetLetterClassLabels, materialCopy } from './lessonLabels';
import { NarrowPlayButton } from './NarrowPlayButton';
import { hasSound, type PlayProps, pronouncing, stateOf } from './playProps';

export interface CardProps extends PlayProps {
  readonly material: LessonMaterial;
  readonly itemKey: string;
}

export const cardTestID = (itemKey: string): string => `lesson-material-${itemKey}`;

/** The colour of a card's border: primary while it is heard. */
export function usePlayingFrame(card: CardProps): string | undefined {
  const { colors } = useTheme();
  return stateOf(card, card.itemKey) === 'playing' ? colors.primary : undefined;
}

export function Hint({ children }: { readonly children: Wording }) {
  return (
    <LessonText center variant="caption" colorVariant="hint">
      {children}
    </LessonText>
  );
}

export function Pronunciation({ text }: { readonly text: string }) {
  if (!text) return null;
  return (
    <LessonText center colorVariant="secondary">
      {text}
    </LessonText>
  );
}

export function PlayFailure({ card }: { readonly card: CardProps }) {
  if (stateOf(card, card.itemKey) !== 'error') return null;
  return (
    <LessonText variant="caption" colorVariant="error" aria-live="polite">
      {materialCopy.playFailed}
    </LessonText>
  );
}

export function SoundButton({ card }: { readonly card: CardProps }) {
  const { isLao } = useText();
  const { material, itemKey } = card;
  const available = hasSound(material);
  const state = available ? stateOf(card, itemKey) : 'unavailable';
  return (
    <NarrowPlayButton
      playback={pronouncing(state, isLao, material.display)}
      disabled={!available || card.audioState === 'loading'}
      onPress={() => card.onPlay(material, itemKey)}
    />
  );
}

export function AudioControl({ card }: { readonly card: CardProps }) {
  const { status } = card.material.audio;
  if (status !== 'available') {
    return <Hint>{status === 'no_audio' ? materialCopy.noOwnSound : materialCopy.noSound}</Hint>;
  }
  return (
    <View>
      <SoundButton card={card} />
      <PlayFailure card={card} />
    </View>
  );
}

export function ClassBadge({ material }: { readonly material: LessonMaterial }) {
  const { blue, blueSoft } = useTheme().colors.semantic.stitchCourseDirectory;
  const { type, classification } = material;
  const label = type === 'lo_letter' && classification && alphabetLetterClassLabels[classification];
  if (!label) return null;
  return (
    <View style={[styles.badge, { backgroundColor: blueSoft }]}>
      <LessonText center variant="micro" color={blue}>
        {label}
      </LessonText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { flexShrink: 1, paddingHorizontal: 6, paddingVertical: 2, borderRadius: 8 },
});
