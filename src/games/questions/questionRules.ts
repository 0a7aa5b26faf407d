import type { GameLanguage, GameQuestion } from '../api/questionRecords';
import { hasGap } from './gapMarker';
import type { QuestionViewProps } from './questionViews';

type Shown = Pick<QuestionViewProps, 'question' | 'language' | 'locale' | 'fullExperience'>;

export const isPairQuestion = ({ kind }: GameQuestion) => kind === 'R01' || kind === 'L02';

export const isListening = ({ kind }: GameQuestion) => kind.startsWith('L');

export const isWholeQuestion = (question: GameQuestion) =>
  question.submissionMode === 'whole_question';

export const languageName = (language: GameLanguage) => (language === 'lo' ? '老挝语' : '中文');

export function pronunciationOf(
  { question, showPhonetics }: Pick<QuestionViewProps, 'question' | 'showPhonetics'>,
  text: string | null | undefined,
): string | undefined {
  // An option may well read "constructor".
  const known: unknown = showPhonetics && text && question.pronunciations?.[text];
  return typeof known === 'string' && known !== '' ? known : undefined;
}

export function isMaterialMissing(question: GameQuestion, fullExperience: boolean): boolean {
  if (question.kind === 'L03') return !question.comprehensionPrompt?.trim();
  if (question.kind === 'R05') return !question.context?.trim() || !question.prompt.trim();
  return question.kind === 'R04' && fullExperience && !question.cloze && !hasGap(question);
}

/** The keypad's layout draws its own header and prompt. */
export const hasSpellingLayout = ({ question, language, fullExperience }: Omit<Shown, 'locale'>) =>
  fullExperience && language === 'lo' && Boolean(question.spellingHelp);

export function questionTitle({ question, language, locale, fullExperience }: Shown): string {
  const { kind, prompt } = question;
  if (fullExperience && locale === 'zh') {
    if (kind === 'R03') return `按正确${languageName(language)}语序，点击词块拼出句子`;
    if (kind === 'R05' && question.lookupTokens?.length)
      return '阅读内容，回答问题（点击带虚线词可查义）';
  }
  return kind === 'R01' && prompt.trim() ? prompt : (question.instruction[locale] ?? '');
}

export interface ReadingRun {
  text: string;
  /** Of a word that can be looked up. */
  id?: string | undefined;
}

export function readingRuns(question: GameQuestion, text = question.context ?? ''): ReadingRun[] {
  const tokens = (question.lookupTokens ?? [])
    .filter((token) => token.text !== '')
    .sort((a, b) => b.text.length - a.text.length);
  const runs: ReadingRun[] = [];
  for (let at = 0; at < text.length; ) {
    const token = tokens.find((one) => text.startsWith(one.text, at));
    const piece = token?.text ?? String.fromCodePoint(text.codePointAt(at) ?? 0);
    const last = runs.at(-1);
    if (token) runs.push({ text: piece, id: token.id });
    else if (last && last.id === undefined) last.text += piece;
    else runs.push({ text: piece });
    at += piece.length;
  }
  return runs;
}
