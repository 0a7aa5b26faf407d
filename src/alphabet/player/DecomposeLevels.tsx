import Volume2 from 'lucide-react-native/icons/volume-2';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { DECOMPOSITION_VISUAL_COLORS } from '../../design/theme/colorSets';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppPressable, LaoText } from '../../ui';
import { DialogueText } from './DialogueText';
import { DECOMPOSE_ACTIONS, type DialogueAction } from './dialogueActions';
import type { DecomposeEntry, DecomposeModalView } from './dialogueRecords';

export type Reporter = (
  name: DialogueAction['name'],
  item?: DecomposeEntry,
) => (event: GestureResponderEvent) => void;

const LISTS = {
  words: {
    caption: '包含单词 (点击发音，长按拆解单词):',
    none: '该句暂无分词拆解数据',
    hear: DECOMPOSE_ACTIONS.hearWord,
    open: DECOMPOSE_ACTIONS.openWord,
    notes: (entry: DecomposeEntry) => [entry.phonetic, entry.chinese],
  },
  syllables: {
    caption: '音节分解 (点击发音，长按看字母构成):',
    none: '该词暂无音节拆解数据',
    hear: DECOMPOSE_ACTIONS.hearSyllable,
    open: DECOMPOSE_ACTIONS.openSyllable,
    notes: (entry: DecomposeEntry) => [entry.phonetic || entry.description],
  },
  letters: {
    caption: '字母构成 (声母 + 韵母 + 声调):',
    none: null,
    hear: DECOMPOSE_ACTIONS.hearLetter,
    open: DECOMPOSE_ACTIONS.openLetter,
    notes: (entry: DecomposeEntry) => [entry.description || entry.phonetic],
  },
};

interface LevelProps {
  readonly view: DecomposeModalView;
  readonly report: Reporter;
}

interface WholeProps {
  readonly lao: string | undefined;
  readonly reading: string | undefined;
  readonly meaning?: string | undefined;
  readonly variant?: 'laoBig' | 'laoDisplay' | 'laoHero';
}

function Whole({ lao, reading, meaning, variant = 'laoDisplay' }: WholeProps) {
  return (
    <View>
      <LaoText bold center variant={variant}>
        {lao}
      </LaoText>
      {reading ? (
        <DialogueText center colorVariant="accent">
          {reading}
        </DialogueText>
      ) : null}
      {meaning ? <DialogueText center>{meaning}</DialogueText> : null}
    </View>
  );
}

function Parts({ view, report, kind }: LevelProps & { readonly kind: keyof typeof LISTS }) {
  const { primary } = useTheme().colors;
  const { caption, none, hear, open, notes } = LISTS[kind];
  const tints = DECOMPOSITION_VISUAL_COLORS.pillBackgrounds;
  const inGrid = kind === 'letters';
  return (
    <>
      <DialogueText variant="caption" colorVariant="secondary">
        {caption}
      </DialogueText>
      <View style={[styles.parts, inGrid && styles.grid]}>
        {view[kind].map((entry, at) => {
          const [first, second] = notes(entry);
          return (
            <AppPressable
              key={entry.content_id ?? at}
              role="button"
              feedback="none"
              onPress={report(hear, entry)}
              onLongPress={report(open, entry)}
              style={({ pressed }) => [
                inGrid ? styles.card : styles.row,
                { backgroundColor: tints[at % tints.length], opacity: pressed ? 0.8 : 1 },
              ]}
            >
              <LaoText variant="laoTitle">{entry.lao}</LaoText>
              <View style={!inGrid && styles.fill}>
                {first ? <DialogueText variant="caption">{first}</DialogueText> : null}
                {second ? <DialogueText variant="caption">{second}</DialogueText> : null}
              </View>
              {!inGrid && <Volume2 size={18} color={primary} />}
            </AppPressable>
          );
        })}
      </View>
      {view[kind].length === 0 && none && (
        <DialogueText center colorVariant="hint">
          {none}
        </DialogueText>
      )}
    </>
  );
}

function Letter({
  letter,
  report,
}: {
  readonly letter: DecomposeEntry;
  readonly report: Reporter;
}) {
  const { primary, onPrimary } = useTheme().colors;
  const meaning = letter.description || '基础发音字母';
  return (
    <>
      <Whole variant="laoHero" lao={letter.lao} reading={letter.phonetic} meaning={meaning} />
      {letter.hasAudio && (
        <AppPressable
          role="button"
          feedback="none"
          onPress={report(DECOMPOSE_ACTIONS.play)}
          style={({ pressed }) => [
            styles.row,
            styles.sound,
            { backgroundColor: primary, opacity: pressed ? 0.85 : 1 },
          ]}
        >
          <Volume2 size={18} color={onPrimary} />
          <DialogueText bold color={onPrimary}>
            朗读字母发音
          </DialogueText>
        </AppPressable>
      )}
    </>
  );
}

export function DecomposeLevel(props: LevelProps) {
  const { level, tree, curWord, curSyl, curLetter } = props.view;
  if (level === 1) {
    return (
      <>
        <Whole variant="laoBig" lao={tree?.lao} reading={tree?.phonetic} meaning={tree?.chinese} />
        <Parts {...props} kind="words" />
      </>
    );
  }
  if (level === 2 && (curWord || tree)) {
    return (
      <>
        <Whole
          lao={curWord?.lao || tree?.lao}
          reading={curWord?.phonetic || tree?.phonetic}
          meaning={curWord?.chinese || tree?.chinese}
        />
        <Parts {...props} kind="syllables" />
      </>
    );
  }
  if (level === 3 && curSyl) {
    return (
      <>
        <Whole lao={curSyl.lao} reading={curSyl.phonetic ? `${curSyl.phonetic} · 音节` : '音节'} />
        <Parts {...props} kind="letters" />
      </>
    );
  }
  return level === 4 && curLetter ? <Letter letter={curLetter} report={props.report} /> : null;
}

const styles = StyleSheet.create({
  parts: { gap: 8 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 16,
  },
  card: { minWidth: 80, alignItems: 'center', padding: 12, borderRadius: 16 },
  fill: { flex: 1 },
  sound: { justifyContent: 'center' },
});
