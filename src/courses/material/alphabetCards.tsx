import { StyleSheet, View } from 'react-native';
import { useFontScale } from '../../design/typography/useFontScale';
import {
  AudioControl,
  type CardProps,
  ClassBadge,
  cardTestID,
  Pronunciation,
  usePlayingFrame,
} from './cardParts';
import { LessonText } from './LessonText';
import { pronunciationOf } from './materialWords';
import { Panel } from './Panel';

export function SyllableCell({ card }: { readonly card: CardProps }) {
  const { material, itemKey } = card;
  const outline = usePlayingFrame(card);
  return (
    <Panel testID={cardTestID(itemKey)} outline={outline} style={styles.cell}>
      <View testID={`syllable-text-${itemKey}`}>
        <LessonText center bold style={styles.syllable}>
          {material.display}
        </LessonText>
      </View>
      <View testID={`syllable-pronunciation-${itemKey}`} style={styles.reading}>
        <Pronunciation text={pronunciationOf(material, true)} />
      </View>
      <View testID={`syllable-audio-${itemKey}`}>
        <AudioControl card={card} />
      </View>
    </Panel>
  );
}

interface ConsonantRowProps {
  readonly card: CardProps;
  readonly alphabet: boolean;
  /** The group's card draws the surface. */
  readonly grouped: boolean;
}

export function ConsonantRow({ card, alphabet, grouped }: ConsonantRowProps) {
  const { material, itemKey } = card;
  const outline = usePlayingFrame(card);
  // Large text leaves no room for three columns: the sound takes a line of its own.
  const large = useFontScale() >= 1.4;
  const parts = (
    <>
      <View testID={`consonant-letter-${itemKey}`} style={styles.letter}>
        <LessonText variant="laoHero" style={styles.consonant}>
          {material.display}
        </LessonText>
        <ClassBadge material={material} />
      </View>
      <View testID={`consonant-pronunciation-${itemKey}`} style={styles.pronunciation}>
        <Pronunciation text={pronunciationOf(material, alphabet)} />
      </View>
      <View testID={`consonant-audio-${itemKey}`} style={large ? styles.below : styles.audio}>
        <AudioControl card={card} />
      </View>
    </>
  );
  return grouped ? (
    <View testID={cardTestID(itemKey)} style={[styles.row, styles.grouped]}>
      {parts}
    </View>
  ) : (
    <Panel testID={cardTestID(itemKey)} outline={outline} style={styles.row}>
      {parts}
    </Panel>
  );
}

const styles = StyleSheet.create({
  cell: { flexGrow: 1, gap: 4, padding: 10 },
  syllable: { fontSize: 28, lineHeight: 48 },
  reading: { minHeight: 20 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  grouped: { minHeight: 62, paddingVertical: 6 },
  letter: { flex: 1.1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  consonant: { fontSize: 30, lineHeight: 50 },
  pronunciation: { flex: 0.8 },
  audio: { flex: 1.4, maxWidth: 160 },
  below: { width: '100%', paddingVertical: 6 },
});
