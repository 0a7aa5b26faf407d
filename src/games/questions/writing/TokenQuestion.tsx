import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppButton } from '../../../ui/button/AppButton';
import { MaterialSymbol } from '../../../ui/symbols/MaterialSymbol';
import type { GameQuestionItem } from '../../api/questionRecords';
import { useGameSelectionAudio } from '../../audio/useGameAudio';
import { AText } from '../../kit/AText';
import { TextLink, Tile } from '../../kit/buttons';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard } from '../../kit/surfaces';
import { Alert, Hint, Pronunciation } from '../notes';
import { CheckAction } from '../QuestionAction';
import { languageName, pronunciationOf } from '../questionRules';
import type { QuestionViewProps } from '../questionViews';

export function TokenQuestion(props: QuestionViewProps) {
  const { question, locale, disabled, fullExperience: full } = props;
  const tokens = question.tokens ?? [];
  const palette = useCoursePalette();
  const copy = gameRendererCopy[locale];
  const say = useGameSelectionAudio(props.onSelectionAudioChange);
  const [tokenIds, setTokenIds] = useState<string[]>([]);
  const [required, setRequired] = useState(false);
  const empty = tokenIds.length === 0;

  function remove({ id }: GameQuestionItem) {
    setRequired(false);
    setTokenIds((ids) => ids.filter((other) => other !== id));
  }

  function append(token: GameQuestionItem) {
    setRequired(false);
    setTokenIds((ids) => (ids.includes(token.id) ? ids : [...ids, token.id]));
    say(token);
  }

  const face = ({ text }: GameQuestionItem) => (
    <>
      <AText center size={18}>
        {text}
      </AText>
      <Pronunciation>{pronunciationOf(props, text)}</Pronunciation>
    </>
  );

  function placed(token: GameQuestionItem, index: number) {
    const shared = {
      accessibilityLabel: `${copy.remove} ${index + 1} · ${token.text ?? ''}`,
      disabled,
      onPress: () => remove(token),
    };
    return full ? (
      <Tile
        key={token.id}
        {...shared}
        tone={props.feedback?.outcome === 'incorrect' ? 'wrong' : 'selected'}
      >
        {face(token)}
      </Tile>
    ) : (
      <AppButton
        key={token.id}
        {...shared}
        variant="secondary"
        fullWidth={false}
        title={token.text ?? ''}
        trailingIcon={<MaterialSymbol name="close" size={16} color={palette.muted} />}
      />
    );
  }

  function banked(token: GameQuestionItem) {
    const used = tokenIds.includes(token.id);
    const text = token.text ?? '';
    const shared = {
      accessibilityLabel: used ? `${text} · ${copy.selected}` : text,
      disabled: disabled || used,
      onPress: () => append(token),
    };
    return full ? (
      <Tile key={token.id} {...shared} tone={used ? 'off' : 'plain'} style={styles.block}>
        <View style={used && styles.unseen}>{face(token)}</View>
      </Tile>
    ) : (
      <AppButton key={token.id} {...shared} variant="secondary" fullWidth={false} title={text} />
    );
  }

  return (
    <>
      <ACard style={styles.answer}>
        <View style={[layout.wrap, styles.sentence, empty && styles.bank]}>
          {empty && (
            <Hint center color={palette.muted} style={layout.shrink}>
              {full && locale === 'zh'
                ? `点击下方${languageName(props.language)}词块，按语序拼成句子`
                : copy.emptySentence}
            </Hint>
          )}
          {tokenIds.flatMap((id) => tokens.filter((token) => token.id === id)).map(placed)}
        </View>
        {full && (
          <View style={[layout.spread, styles.foot, { borderColor: palette.divider }]}>
            <Hint size={11} color={palette.muted}>
              点击已选词块可撤回
            </Hint>
            {!empty && !disabled && <TextLink title="重置词块" onPress={() => setTokenIds([])} />}
          </View>
        )}
      </ACard>
      <View testID="game-tokens" style={[layout.wrap, styles.bank]}>
        {tokens.map(banked)}
      </View>
      {required && <Alert>{copy.tokensRequired}</Alert>}
      <CheckAction
        input={[question.id, tokenIds]}
        locale={locale}
        disabled={disabled || (full && empty)}
        onPress={() => (empty ? setRequired(true) : props.onAnswer({ type: 'tokens', tokenIds }))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  answer: { minHeight: 128, padding: 12, gap: 8 },
  sentence: { flexGrow: 1, minHeight: 72, alignContent: 'center' },
  foot: { borderTopWidth: 1, paddingTop: 4, minHeight: 30 },
  bank: { justifyContent: 'center' },
  block: { minWidth: 74, minHeight: 70 },
  unseen: { opacity: 0 },
});
