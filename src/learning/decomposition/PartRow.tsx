import Layers from 'lucide-react-native/icons/layers';
import { StyleSheet, View } from 'react-native';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { LaoText } from '../../ui/symbols/LaoText';
import { meaningsIn } from '../data/materialTexts';
import { DecompositionAction } from './DecompositionAction';
import { DecompositionAudioButton } from './DecompositionAudioButton';
import { decompositionCopy } from './decompositionCopy';
import type { DecompositionChild } from './decompositionTree';
import type { Levels } from './useLevels';

interface PartRowProps {
  readonly part: DecompositionChild;
  /** The key of the card that it opens. */
  readonly rowKey: string;
  readonly onTop: boolean;
  readonly language: LanguageCode;
  readonly levels: Levels;
}

export function PartRow({ part, rowKey, onTop, language, levels }: PartRowProps) {
  const palette = useTheme().colors.semantic.decomposition;
  const copy = decompositionCopy[language];
  const { gesture } = levels;
  const { node, surfaceForm } = part;
  const { material } = node;
  const name = material?.display ?? surfaceForm ?? copy.noText;
  const isLetter = material?.type === 'lo_letter';
  const notes = material
    ? [material.phonetic || material.romanization, meaningsIn(material, language).join(' · ')]
    : [surfaceForm && copy.noContent];
  const open = () => levels.open(node, rowKey);
  const play = () => levels.play(node, rowKey);

  return (
    <View
      testID={`decomposition-part-${rowKey}`}
      style={[styles.row, { borderColor: palette.line }]}
    >
      <AppPressable
        role="button"
        aria-label={`${name} · ${copy.listen}`}
        disabled={!material || !onTop}
        onPressIn={() => gesture.pressIn(rowKey)}
        onPress={() => gesture.press(rowKey, open, play)}
        onLongPress={() => gesture.longPress(open)}
        onTouchCancel={gesture.cancel}
        style={styles.texts}
      >
        <LaoText bold style={[styles.form, { color: material ? palette.ink : palette.secondary }]}>
          {surfaceForm ?? name}
        </LaoText>
        {[...new Set(notes.filter(Boolean))].map((note) => (
          <AppText key={note} m3Role="bodySmall" style={{ color: palette.secondary }}>
            {note}
          </AppText>
        ))}
      </AppPressable>
      <View style={styles.actions}>
        <DecompositionAudioButton
          state={levels.soundOf(node, rowKey)}
          language={language}
          text={name}
          onPress={play}
        />
        <DecompositionAction
          icon={<Layers size={15} color={palette.ink} />}
          label={isLetter ? copy.openLetter : copy.open}
          language={language}
          aria-label={`${name} · ${isLetter ? copy.openLetterSpoken : copy.openSpoken}`}
          disabled={!material}
          onPress={open}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderTopWidth: 1,
    paddingVertical: 4,
  },
  texts: {
    flex: 1,
    minHeight: 56,
    justifyContent: 'center',
    marginLeft: -8,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 12,
    userSelect: 'none',
  },
  form: { fontSize: 20, lineHeight: 32 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
