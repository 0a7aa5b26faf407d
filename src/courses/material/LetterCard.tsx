import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useFontScale } from '../../design/typography/useFontScale';
import type { LessonMaterial, LetterTeaching } from '../../learning/content/lessonRecords';
import { Copy } from './Copy';
import {
  AudioControl,
  type CardProps,
  ClassBadge,
  cardTestID,
  Hint,
  PlayFailure,
  Pronunciation,
  usePlayingFrame,
} from './cardParts';
import { LessonText, type Wording } from './LessonText';
import { lessonClassifications, materialCopy } from './lessonLabels';
import { pronunciationOf, sharesHint } from './materialWords';
import { NarrowPlayButton } from './NarrowPlayButton';
import { Panel } from './Panel';
import { hasSound, stateOf } from './playProps';
import { TeachingGlyph } from './TeachingGlyph';

interface LetterCardProps {
  readonly card: CardProps;
  readonly alphabet: boolean;
}

/** A letter with all that is taught about it; also a word that no other layout takes. */
export function LetterCard({ card, alphabet }: LetterCardProps) {
  const { material } = card;
  const { classification, letterTeaching, name, meanings } = material;
  const outline = usePlayingFrame(card);
  const isLetter = material.type === 'lo_letter';
  const letterSize = alphabet ? styles.alphabetLetter : styles.letter;
  const caption = !alphabet && classification && lessonClassifications[classification];
  return (
    <Panel testID={cardTestID(card.itemKey)} outline={outline} style={styles.card}>
      {alphabet && (
        <View style={styles.corner}>
          <ClassBadge material={material} />
        </View>
      )}
      <View>
        {caption && <Caption>{caption}</Caption>}
        <LessonText
          center
          variant={isLetter ? 'laoHero' : 'h2'}
          style={isLetter ? letterSize : styles.word}
        >
          {material.display}
        </LessonText>
        <Pronunciation text={pronunciationOf(material, alphabet)} />
      </View>
      <AudioControl card={card} />
      <Spelling material={material} />
      {letterTeaching && <Teaching card={card} alphabet={alphabet} teaching={letterTeaching} />}
      {name ? <Copy>{name}</Copy> : null}
      {meanings.map(({ language, definition }) => (
        <Copy key={language + definition}>{definition}</Copy>
      ))}
    </Panel>
  );
}

function Caption({ children, tiny }: { readonly children: Wording; readonly tiny?: boolean }) {
  return (
    <LessonText center={tiny} variant={tiny ? 'micro' : 'caption'} colorVariant="secondary">
      {children}
    </LessonText>
  );
}

function useCellStyle() {
  const { background } = useTheme().colors.semantic.stitchCourseDirectory;
  const minWidth = 90 * Math.max(1, useFontScale());
  return [styles.cell, { backgroundColor: background, minWidth }];
}

function Spelling({ material }: { readonly material: LessonMaterial }) {
  const cell = useCellStyle();
  if (!material.spellingTeaching) return null;
  const { vowel, consonant } = lessonClassifications;
  return (
    <View style={styles.block}>
      <Caption>{materialCopy.knownLetters}</Caption>
      <View style={styles.grid}>
        {material.spellingTeaching.components.map((part, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a syllable may hold a letter twice.
          <View key={index} style={cell}>
            <TeachingGlyph text={part.display} shape={part.glyphs} />
            {part.syllableGlyphs && (
              <TeachingGlyph text={material.display} shape={part.syllableGlyphs} />
            )}
            <Hint>{part.letterType === 'vowel' ? vowel : consonant}</Hint>
          </View>
        ))}
      </View>
    </View>
  );
}

function Teaching({ card, alphabet, teaching }: LetterCardProps & { teaching: LetterTeaching }) {
  const { divider } = useTheme().colors.semantic.stitchCourseDirectory;
  const cell = useCellStyle();
  const { displayForm, displayGlyphs, examples } = teaching;
  const shared = sharesHint(teaching);
  const sharedHint = shared ? examples[0]?.hint : null;
  return (
    <View style={[styles.block, alphabet && [styles.ruled, { borderTopColor: divider }]]}>
      {(displayForm || displayGlyphs) && <Caption tiny={alphabet}>{materialCopy.form}</Caption>}
      <TeachingGlyph text={displayForm} shape={displayGlyphs} compact={alphabet} />
      {displayForm && /[X◌]/.test(displayForm) && (
        <Caption tiny={alphabet}>{materialCopy.legend}</Caption>
      )}
      {examples.length > 0 && (
        <>
          <Caption tiny={alphabet}>{materialCopy.examples}</Caption>
          <View style={styles.grid}>
            {examples.map(({ key, material, glyphs, hint }) => (
              <View key={key} style={cell}>
                {material && glyphs && <TeachingGlyph text={material.display} shape={glyphs} />}
                {material ? (
                  <Example
                    card={{ ...card, material, itemKey: `${card.itemKey}-example-${key}` }}
                  />
                ) : (
                  <Hint>{materialCopy.missingExample}</Hint>
                )}
                {!shared && hint ? <Copy>{hint}</Copy> : null}
              </View>
            ))}
          </View>
        </>
      )}
      {sharedHint ? <Copy>{sharedHint}</Copy> : null}
    </View>
  );
}

function Example({ card }: { readonly card: CardProps }) {
  const { isLao } = useText();
  const { material, itemKey } = card;
  const idleLabel = isLao ? undefined : '播放音节';
  return (
    <>
      <Pronunciation text={pronunciationOf(material)} />
      {hasSound(material) ? (
        <NarrowPlayButton
          bare
          playback={{ state: stateOf(card, itemKey), restartOnResume: true, idleLabel }}
          disabled={card.audioState === 'loading'}
          onPress={() => card.onPlay(material, itemKey)}
        />
      ) : (
        <Hint>{materialCopy.noSound}</Hint>
      )}
      <PlayFailure card={card} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { flexGrow: 1, padding: 12 },
  corner: { alignItems: 'flex-end' },
  letter: { fontSize: 48, lineHeight: 86 },
  alphabetLetter: { fontSize: 44, lineHeight: 76 },
  word: { marginVertical: 12 },
  block: { gap: 4 },
  ruled: { paddingTop: 8, borderTopWidth: StyleSheet.hairlineWidth },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  cell: { flexBasis: '28%', flexGrow: 1, gap: 2, padding: 4, borderRadius: 12 },
});
