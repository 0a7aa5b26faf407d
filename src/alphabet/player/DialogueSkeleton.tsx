/*
 * Fills the place of the list with three grey cards while the lines load, and is read out as one
 * busy progress bar under the given label.
 */
import { StyleSheet, View } from 'react-native';
import { useScenarioDialogueColors } from '../../courses/dialogue/dialogueColors';
import { DialogueText } from './DialogueText';

/**
 * The widths also serve as React keys, so no two bars may share one. On a narrow card maxWidth
 * cuts them to fit.
 */
const BARS = [
  { width: 80, height: 16 },
  { width: 294, height: 24 },
  { width: 246, height: 18 },
];

export function DialogueSkeleton({ label }: { readonly label: string }) {
  const { neutral, surface, outlineVariant } = useScenarioDialogueColors();
  return (
    <View accessible role="progressbar" aria-busy aria-label={label} style={styles.block}>
      <DialogueText colorVariant="secondary">{label}</DialogueText>
      {[0, 1, 2].map((card) => (
        <View key={card} style={[styles.card, { backgroundColor: neutral }]}>
          {BARS.map((bar) => (
            <View key={bar.width} style={[styles.bar, bar, { backgroundColor: outlineVariant }]} />
          ))}
          <View
            style={[styles.action, { width: card === 0 ? 104 : 68, backgroundColor: surface }]}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * The fixed height must hold the contents: 32 of padding, 58 of bars, 40 for the action and three
 * gaps of 12 make 166 of the 174.
 */
const styles = StyleSheet.create({
  block: { gap: 14 },
  card: { height: 174, gap: 12, padding: 16, borderRadius: 18 },
  bar: { maxWidth: '100%', borderRadius: 8 },
  action: { maxWidth: '100%', height: 40, borderRadius: 12 },
});
