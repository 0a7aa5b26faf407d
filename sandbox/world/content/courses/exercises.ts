import { idOf, type Revised } from '../ids';
import type { Material } from '../materials';
import type { ItemDraft } from './course';

export interface Question {
  type: 'listen_choice' | 'single_choice';
  prompt: string;
  sound: Material | null;
  /** Null for an option without text. */
  options: (string | null)[];
  /** The position of the right option, from 1. */
  answer: number;
  explanation: string;
}

export interface ExerciseRules {
  passPercent: number | null;
  /** How often an account may start it. */
  allowedStarts: number;
  /** Only the games can run it. */
  forGames: boolean;
}

export interface Exercise extends Revised, ExerciseRules {
  questions: Question[];
}

export function exercise(
  key: string,
  questions: Question[],
  rules?: Partial<ExerciseRules>,
): ItemDraft {
  const usual = { passPercent: 60, allowedStarts: Number.POSITIVE_INFINITY, forGames: false };
  const id = idOf(`exercise:${key}`);
  return { type: 'exercise', exercise: { id, revision: 1, questions, ...usual, ...rules } };
}

/** The same questions the other way round; an attempt under way keeps the list it began with. */
export function reviseExercise(revised: Exercise): void {
  revised.revision += 1;
  revised.questions = [...revised.questions].reverse();
}

/** One question for each material, with all of them as its options. The first answer is the last. */
function askingAbout(
  materials: Material[],
  optionOf: (material: Material) => string,
  ask: (material: Material) => Omit<Question, 'options' | 'answer'>,
): Question[] {
  const options = materials.map(optionOf).reverse();
  return materials.map((one, index) => ({ ...ask(one), options, answer: options.length - index }));
}

export const pickWhatIsHeard = (materials: Material[]): Question[] =>
  askingAbout(
    materials,
    ({ display }) => display,
    (sound) => ({
      type: 'listen_choice',
      sound,
      prompt: sound.language === 'zh' ? '你听到的是哪一个？\nເຈົ້າໄດ້ຍິນອັນໃດ?' : '你听到的是哪一个？',
      explanation:
        sound.language === 'zh'
          ? `录音里说的是“${sound.display}”\nໃນສຽງເວົ້າວ່າ “${sound.display}”`
          : `录音里说的是 ${sound.display}，意思是“${sound.meanings[0]}”。`,
    }),
  );

export const pickWhatIsMeant = (materials: Material[]): Question[] =>
  askingAbout(
    materials,
    ({ meanings }) => meanings[0] ?? '',
    ({ display, romanization, meanings }) => ({
      type: 'single_choice',
      sound: null,
      prompt: `“${display}”是什么意思？ · “${display}” ແປວ່າຫຍັງ?`,
      explanation: `“${display}”读作 ${romanization}\n“${display}” ແປວ່າ ${meanings[0]}`,
    }),
  );
