/*
 * Picks the material for a question by its kind and by `fullExperience`, through a chain of early
 * returns. The order counts: pair questions and spelling layouts leave first, then the kinds with
 * a design of their own in the full experience, then the listening kinds, R05 and W01. What
 * remains gets plain cards for context and prompt.
 */
import { StyleSheet, View } from 'react-native';
import { textsFor } from '../../../core/i18n/useText';
import { AText } from '../../kit/AText';
import { gameRendererCopy } from '../../kit/gameRendererCopy';
import { layout, useCoursePalette } from '../../kit/look';
import { ACard, GameBadge, GameCard, IconBox } from '../../kit/surfaces';
import { Hint } from '../notes';
import { hasSpellingLayout, isListening, isPairQuestion, languageName } from '../questionRules';
import type { QuestionViewProps } from '../questionViews';
import { PromptWord } from './PromptWord';
import { ReadingPassage } from './ReadingPassage';

/** What a question shows between its title and its answer controls. */
export function QuestionMaterial(props: QuestionViewProps) {
  const { question, locale, fullExperience: full } = props;
  const { kind, prompt, context, comprehensionPrompt } = question;
  const copy = gameRendererCopy[locale];
  // Gives null for missing or blank text, so callers can pass optional fields straight in. With a
  // label, screen readers hear it before the text.
  const card = (text: string | null | undefined, label?: string) =>
    text?.trim() ? (
      <GameCard>
        <AText
          center
          accessibilityLabel={label && `${label}：${text}`}
          style={full ? styles.fullText : styles.plainText}
        >
          {text}
        </AText>
      </GameCard>
    ) : null;

  if (isPairQuestion(question) || (kind === 'W01' && hasSpellingLayout(props))) return null;
  if (full && kind === 'R06') return <PromptWord {...props} />;
  if (full && kind === 'R03') return <TranslationCard {...props} />;
  // `ChoiceQuestion` draws the sentence of R04 and the question of L03 itself in this mode, so
  // showing them here would repeat them.
  if (full && (kind === 'R04' || kind === 'L03')) return null;
  // Of the listening kinds that get this far, L03 alone shows text, namely the question about the
  // dialogue.
  if (isListening(question))
    return kind === 'L03' ? card(comprehensionPrompt, copy.question) : null;
  // The passage comes first and the question after it. An empty prompt ends up in `card`, which
  // draws nothing.
  if (kind === 'R05') {
    return (
      <>
        {Boolean(context) && <ReadingPassage {...props} />}
        {full && prompt !== '' ? (
          <AText accessibilityLabel={`${copy.question}：${prompt}`}>{`❓ ${prompt}`}</AText>
        ) : (
          card(prompt, copy.question)
        )}
      </>
    );
  }
  // Here the context is the sentence to complete, while the prompt serves as a hint for the word.
  if (kind === 'W01') {
    return (
      <>
        {card(context, copy.gapSentence)}
        {prompt !== '' && <Hint>{`${copy.wordHint}：${prompt}`}</Hint>}
      </>
    );
  }
  return (
    <>
      {card(context)}
      {prompt !== '' && kind !== 'W03' && (
        <GameCard>
          {(kind === 'R06' || kind === 'R02') && (
            <GameBadge locale={locale}>
              {textsFor(locale).text('词义练习', 'ຄວາມໝາຍຄຳສັບ')}
            </GameBadge>
          )}
          <AText center weight="600" style={styles.prompt}>
            {prompt}
          </AText>
        </GameCard>
      )}
    </>
  );
}

/**
 * Two languages meet here: `language` is the one to translate into, while `locale` decides which
 * language the instruction is written in.
 */
function TranslationCard({ question, language, locale }: QuestionViewProps) {
  const { muted } = useCoursePalette();
  const inLao = language === 'lo' ? 'ແປເປັນພາສາລາວ:' : 'ແປເປັນພາສາຈີນ:';
  return (
    <ACard style={[layout.row, styles.translation]}>
      <IconBox size={48}>
        <AText size={24}>🐘</AText>
      </IconBox>
      <View style={layout.fill}>
        <AText size={11} weight="700" color={muted}>
          {textsFor(locale).text(`请翻译成${languageName(language)}：`, inLao)}
        </AText>
        <AText size={16}>{`“${question.prompt}”`}</AText>
      </View>
    </ACard>
  );
}

const styles = StyleSheet.create({
  fullText: { fontSize: 20, lineHeight: 32 },
  plainText: { fontSize: 24, lineHeight: 38 },
  prompt: { fontSize: 30, lineHeight: 46 },
  translation: { padding: 14, gap: 12 },
});
