/*
 * Lays out a finished explanation as a column of cards: source, translation with its actions,
 * pronunciation, word-by-word breakdown, usage, example and a footer for reports. All content
 * comes from `result`, and parts without data leave no empty card behind. Nothing is stored here:
 * play, copy, favourite, edit and report go back to the parent through the callbacks in the props,
 * and the audio and favourite states come down the same way. `Translation` receives the whole set
 * of props, because it holds most of the actions.
 */
import Copy from 'lucide-react-native/icons/copy';
import Flag from 'lucide-react-native/icons/flag';
import Languages from 'lucide-react-native/icons/languages';
import Pencil from 'lucide-react-native/icons/pencil';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { PlaybackGlyph, playbackLabel } from '../../design/playback';
import { useTheme } from '../../design/theme/ThemeProvider';
import { RoundButton } from '../../translation/common/RoundButton';
import { FavoriteButton } from '../../ui/favorite/FavoriteButton';
import { PlaybackPressable } from '../../ui/pressable/PlaybackPressable';
import { InkText } from '../common/InkText';
import { Card, Link, languageName, ReadableText, usePalette } from './ExplanationParts';
import { explanationCopy } from './explanationCopy';
import type { WordExplanationResult } from './explanationRecords';
import type { WordExplanationViewProps } from './viewProps';

/**
 * The screen passes a null `result` until there is one to show. This type demands a real one, so
 * whoever renders the component has to check first, and none of the parts below needs to test for
 * null.
 */
type Props = WordExplanationViewProps & { readonly result: WordExplanationResult };

/**
 * The optional parts use a ternary with null instead of `&&`. For an empty `segments` list
 * `length` is 0, and `0 &&` would hand the number itself to React Native, which can't draw it
 * outside a text element. Missing lists and empty strings end in null the same way.
 */
export function ExplanationResult(props: Props) {
  const { language, result } = props;
  // Both languages are read from the result, not from the `sourceLanguage` prop, which is the
  // direction chosen for input. The script of each text thus follows what was really explained.
  const { sourceLanguage, targetLanguage, pronunciation, exampleSource, exampleTranslation } =
    result;
  const palette = usePalette();
  const t = explanationCopy[language];
  // Source parts and target parts each pass their own language to `ReadableText`, while usage
  // notes follow the interface language. For those, `isLao` is added only when it is true;
  // otherwise the prop is left out altogether, so the default of `InkText` stays in force. The
  // example needs both its sentence and the translation: with just one of them the card is
  // dropped.
  return (
    <>
      <Card style={styles.source}>
        <View style={styles.row}>
          <InkText variant="caption" color={palette.muted} style={styles.fill}>
            {`${t.source} · ${languageName(sourceLanguage, language)} → ${languageName(targetLanguage, language)}`}
          </InkText>
          <RoundButton
            label={t.edit}
            testID="word-explanation-edit"
            onPress={props.onEdit}
            style={styles.edit}
          >
            <Pencil size={17} color={palette.secondary} />
          </RoundButton>
        </View>
        <ReadableText large language={sourceLanguage}>
          {result.source}
        </ReadableText>
      </Card>
      <Translation {...props} />
      {pronunciation ? (
        <Card>
          <Heading title={t.pronunciation} mark={<Languages size={17} color={palette.primary} />} />
          <InkText variant="h3" bold color={palette.primary}>
            {pronunciation}
          </InkText>
          <InkText variant="bodySmall" color={palette.secondary}>
            {t.pronunciationNote}
          </InkText>
        </Card>
      ) : null}
      {result.segments?.length ? (
        <View style={styles.section}>
          <Heading title={t.breakdown} caption={t.sourceOrder} />
          {result.segments.map((segment, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a word may come twice, and none moves.
            <Card key={place} style={styles.segment}>
              <View style={styles.fill}>
                <ReadableText language={sourceLanguage}>{segment.text}</ReadableText>
                {segment.pronunciation ? (
                  <InkText variant="bodySmall" color={palette.secondary}>
                    {segment.pronunciation}
                  </InkText>
                ) : null}
              </View>
              <View style={styles.meaning}>
                <ReadableText language={targetLanguage}>{segment.meaning}</ReadableText>
              </View>
            </Card>
          ))}
        </View>
      ) : null}
      {result.usage?.length ? (
        <Card>
          <Heading title={t.usage} />
          {result.usage.map((note) => (
            <View key={note} style={[styles.note, { borderColor: palette.primary }]}>
              <InkText color={palette.secondary} {...(language === 'lo' && { isLao: true })}>
                {note}
              </InkText>
            </View>
          ))}
        </Card>
      ) : null}
      {exampleSource && exampleTranslation ? (
        <Card>
          <Heading title={t.example} />
          <ReadableText language={sourceLanguage}>{exampleSource}</ReadableText>
          <View style={[styles.divider, { backgroundColor: palette.outline }]} />
          <ReadableText language={targetLanguage}>{exampleTranslation}</ReadableText>
        </Card>
      ) : null}
      <View style={styles.footer}>
        <InkText variant="caption" color={palette.muted}>
          {t.learningReference}
        </InkText>
        <Link
          Icon={Flag}
          label={t.report}
          color={palette.secondary}
          testID="word-explanation-report"
          onPress={props.onReport}
        />
      </View>
    </>
  );
}

/**
 * The destructuring takes out what is drawn directly; the `props` left over hold the callbacks and
 * the favourite flags. `saved` and `saving` are only shown here, as a press on the favourite
 * button just reports to the parent, which changes them.
 */
function Translation({ language, result, audioState, audioError, ...props }: Props) {
  const palette = usePalette();
  const danger = useTheme().colors.status.error.text;
  const t = explanationCopy[language];
  // Playback can't be pressed while audio is being generated, loaded or buffered, which keeps a
  // second press from starting the same work again. In the other states the press goes to
  // `onPlay`, which decides what it means. The spoken label joins the playback state with the
  // card's title, since the button itself shows only a glyph. An audio error appears above the
  // controls and leaves them usable. Copying hands over the main translation alone, without the
  // alternative.
  return (
    <Card style={[styles.translation, { backgroundColor: palette.tint }]}>
      <Heading
        title={t.natural}
        mark={<View style={[styles.bar, { backgroundColor: palette.primary }]} />}
      />
      <ReadableText large language={result.targetLanguage}>
        {result.translation}
      </ReadableText>
      {result.alternative ? (
        <InkText color={palette.secondary}>{`${t.alternative}「${result.alternative}」`}</InkText>
      ) : null}
      {audioError ? (
        <InkText variant="bodySmall" aria-live="polite" color={danger}>
          {audioError}
        </InkText>
      ) : null}
      <View style={styles.controls}>
        <PlaybackPressable
          role="button"
          testID="word-explanation-play"
          aria-label={`${playbackLabel(audioState, language, { idle: t.play })} · ${t.natural}`}
          disabled={['generating', 'loading', 'buffering'].includes(audioState)}
          onPress={props.onPlay}
          style={styles.control}
        >
          <PlaybackGlyph
            iconOnly
            state={audioState}
            size={18}
            color={palette.primary}
            testID="word-explanation-play-glyph"
          />
        </PlaybackPressable>
        <Pressable
          role="button"
          testID="word-explanation-copy"
          aria-label={t.copy}
          onPress={() => props.onCopy(result.translation)}
          style={({ pressed }) => [styles.control, pressed && styles.pressed]}
        >
          <Copy size={18} color={palette.primary} />
        </Pressable>
        <FavoriteButton
          iconOnly
          testID="word-explanation-favorite"
          size={18}
          objectLabel={t.title}
          color={palette.primary}
          activeColor={palette.primary}
          selected={props.saved}
          busy={props.saving}
          onPress={props.onFavorite}
          style={styles.favorite}
        />
      </View>
    </Card>
  );
}

/**
 * A row with an optional mark in front and an optional caption at the end. The title takes the
 * width that is left, and only the title has the heading role, so a screen reader's heading list
 * isn't cluttered by captions.
 */
function Heading({ title, mark, caption }: { title: string; mark?: ReactNode; caption?: string }) {
  const palette = usePalette();
  return (
    <View style={styles.row}>
      {mark}
      <InkText variant="h4" bold role="heading" color={palette.text} style={styles.fill}>
        {title}
      </InkText>
      {caption && (
        <InkText variant="caption" color={palette.muted} style={styles.caption}>
          {caption}
        </InkText>
      )}
    </View>
  );
}

/**
 * Entries passed to `Card` work as overrides, because it puts the caller's style last. In a
 * segment the meaning gets a little more room than the word: at 215 points to share, flex 1 takes
 * 100 and flex 1.15 takes 115. The negative right margins let the large touch areas reach into the
 * card's padding, so the small icons sit nearer its edge. The caption's limit of 55% keeps a long
 * one from squeezing out the title.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  caption: { maxWidth: '55%' },
  source: { paddingTop: 4, gap: 0 },
  edit: { width: 40, height: 44, marginRight: -8 },
  translation: { paddingBottom: 4 },
  bar: { width: 3, height: 16, borderRadius: 2 },
  controls: { flexDirection: 'row', justifyContent: 'flex-end', marginRight: -8 },
  control: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  favorite: { minWidth: 48, minHeight: 48 },
  pressed: { opacity: 0.7 },
  section: { gap: 8 },
  segment: { flexDirection: 'row', alignItems: 'center', borderRadius: 14, paddingVertical: 10 },
  meaning: { flex: 1.15 },
  note: { borderLeftWidth: 3, paddingLeft: 10 },
  divider: { height: 1 },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
