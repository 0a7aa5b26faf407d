import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { LaoText } from '../../ui/symbols/LaoText';
import { normalizeLaoText } from '../../ui/symbols/laoMarks';
import { meaningsIn, translationsIn } from '../data/materialTexts';
import { Breadcrumbs } from './Breadcrumbs';
import { DecompositionAudioButton } from './DecompositionAudioButton';
import { decompositionCopy, decompositionLevelCopy } from './decompositionCopy';
import { PartRow } from './PartRow';
import { SheetBar } from './SheetBar';
import type { Level, Levels } from './useLevels';

interface LevelCardProps {
  readonly level: Level;
  readonly depth: number;
  readonly language: LanguageCode;
  readonly levels: Levels;
  readonly onClose: () => void;
}

const LONG_DISPLAY = 8;

/** A card below the top one stays mounted, unseen, so that it is found as it was left. */
export function LevelCard({ level, depth, language, levels, onClose }: LevelCardProps) {
  const palette = useTheme().colors.semantic.decomposition;
  const copy = decompositionCopy[language];
  const { key, node, material } = level;
  const onTop = depth === levels.stack.length - 1;
  const isLetter = material.type === 'lo_letter';
  const note = (text: string) => (
    <AppText m3Role="bodySmall" style={[styles.note, { color: palette.secondary }]}>
      {text}
    </AppText>
  );

  return (
    <View
      testID={`decomposition-card-${key}`}
      aria-hidden={!onTop}
      style={[styles.card, !onTop && styles.covered]}
    >
      <SheetBar
        title={decompositionLevelCopy[language][material.type]}
        language={language}
        onBack={depth > 0 ? () => levels.cutTo(depth - 1) : undefined}
        onClose={onClose}
      />
      <Breadcrumbs
        trail={levels.stack.slice(0, depth + 1)}
        language={language}
        onSelect={levels.cutTo}
      />
      <AppScrollView onScrollBeginDrag={levels.gesture.cancel} contentContainerStyle={styles.body}>
        <Head level={level} language={language} levels={levels} />
        {!isLetter && (
          <View style={styles.heading}>
            <AppText role="heading" bold m3Role="titleSmall" style={{ color: palette.ink }}>
              {`${copy.parts} · ${node.children.length}`}
            </AppText>
            <AppText m3Role="bodySmall" style={{ color: palette.secondary }}>
              {copy.partsHint}
            </AppText>
          </View>
        )}
        {node.children.map((part) => (
          <PartRow
            key={part.position}
            part={part}
            rowKey={`${key}.${part.position}`}
            onTop={onTop}
            language={language}
            levels={levels}
          />
        ))}
        {!isLetter && node.children.length === 0 && note(copy.noParts)}
        {isLetter && note(copy.letterReached)}
        {isLetter &&
          normalizeLaoText(material.display) !== material.display &&
          note(copy.dottedCircle)}
      </AppScrollView>
    </View>
  );
}

function Head({ level, language, levels }: Pick<LevelCardProps, 'level' | 'language' | 'levels'>) {
  const palette = useTheme().colors.semantic.decomposition;
  const { key, node, material } = level;
  const reading = material.phonetic || material.romanization;
  const explanations = new Set([
    ...(material.name ? [material.name] : []),
    ...meaningsIn(material, language),
    ...translationsIn(material, language),
  ]);
  return (
    <View style={[styles.head, { backgroundColor: palette.fill }]}>
      <View style={styles.headTexts}>
        <LaoText
          bold
          style={[
            material.display.length > LONG_DISPLAY ? styles.long : styles.short,
            { color: palette.ink },
          ]}
        >
          {material.display}
        </LaoText>
        {reading ? (
          <AppText m3Role="bodyMedium" medium style={{ color: palette.selectedInk }}>
            {reading}
          </AppText>
        ) : null}
        {[...explanations].map((line) => (
          <AppText key={line} m3Role="bodyMedium" style={{ color: palette.secondary }}>
            {line}
          </AppText>
        ))}
      </View>
      <DecompositionAudioButton
        hero
        state={levels.soundOf(node, key)}
        language={language}
        text={material.display}
        onPress={() => levels.play(node, key)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1 },
  // Not `display: none`: the phone would drop the view, and its scroll position with it.
  covered: {
    ...StyleSheet.absoluteFill,
    opacity: 0,
    pointerEvents: 'none',
    ...({ visibility: 'hidden' } as ViewStyle),
  },
  body: { paddingHorizontal: 20, paddingTop: 6, paddingBottom: 20 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: 20 },
  headTexts: { flex: 1, gap: 2 },
  short: { fontSize: 40, lineHeight: 64 },
  long: { fontSize: 24, lineHeight: 40 },
  heading: { gap: 2, paddingTop: 20, paddingBottom: 10 },
  note: { paddingTop: 14, textAlign: 'center' },
});
