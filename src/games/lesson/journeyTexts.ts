/*
 * Turns an attempt, its phase and its question kinds into the lines a learner reads: header
 * subtitle, phase title, progress, skip messages and the reason a lesson cannot start. The
 * functions hold no state. What they need arrives as arguments, including a `text` chooser that is
 * handed a Chinese and a Lao wording. Kind codes are named through the local table or
 * `argonKindOf`, and completed and total counts come from `baseOf`, so the progress line and the
 * skip summary report the same number.
 */
import type { TextChooser, TextPair } from '../../core/i18n/useText';
import type { GameAttempt } from '../api/attemptRecords';
import { argonKindOf } from '../kit/argonKinds';
import { baseOf, isAsking, questionNumber } from './journeyRules';

const KIND_NAMES: Record<string, TextPair> = {
  L01: ['听音选择', 'ຟັງແລ້ວເລືອກ'],
  L02: ['音频配对', 'ຈັບຄູ່ສຽງ'],
  L03: ['听力理解', 'ຟັງຈັບໃຈຄວາມ'],
  W01: ['键盘填空', 'ພິມຕື່ມຄຳ'],
  W02: ['键盘翻译', 'ພິມຄຳແປ'],
};

/**
 * The local table wins, then the `argonKindOf` name, and last the raw code, so an unknown kind
 * still gives something to print.
 */
function kindName(kind: string, text: TextChooser): string {
  const names = KIND_NAMES[kind];
  return names ? text(...names) : (argonKindOf(kind)?.name ?? kind);
}

/**
 * Looks in the reverse order of `kindName`: the `argonKindOf` name comes first, and W02 reaches
 * the local table only when there is none. Any kind left over is called handwriting practice.
 */
export function stepName(kind: string, text: TextChooser): string {
  const name = argonKindOf(kind)?.name;
  if (name) return name;
  if (kind === 'R02') return text('文字识别', 'ຮັບຮູ້ຕົວໜັງສື');
  return kind === 'W02' ? kindName(kind, text) : text('手写练习', 'ຝຶກຂຽນ');
}

export function skippedToast(kind: string, text: TextChooser): string {
  const name = kindName(kind, text);
  return text(`本课时剩余的${name}题已跳过，仅本次有效。`, `ຂ້າມຂໍ້ ${name} ທີ່ເຫຼືອໃນບົດນີ້ແລ້ວ ສະເພາະຮອບນີ້`);
}

function abilityName(ability: string, text: TextChooser): string {
  if (ability === 'spelling') return text('拼写', 'ການພິມ');
  if (ability === 'listening') return text('听力', 'ການຟັງ');
  return ability === 'handwriting' ? text('手写', 'ການຂຽນ') : text('认读', 'ການອ່ານ');
}

export function notReadyText(mode: string, abilities: string[], text: TextChooser): string {
  // Duplicates are dropped after naming, not before: two different codes that both fall through to
  // the reading label are listed once. An empty list joins to nothing, and the message is then
  // chosen by `mode`.
  const names = [...new Set(abilities.map((ability) => abilityName(ability, text)))].join('、');
  if (names) {
    return text(
      `本课的${names}巩固练习尚未准备好。可以先学习课程正文，或自主调整学习方式。`,
      `ບົດນີ້ຍັງບໍ່ມີແບບຝຶກທົບທວນ ${names} ທີ່ພ້ອມ ສາມາດຮຽນເນື້ອຫາເດີມ ຫຼື ປັບວິທີຮຽນໄດ້ເອງ`,
    );
  }
  if (mode === 'listening') {
    return text(
      '本课暂时没有可用的听力练习，可以先学习原课程。',
      'ບົດນີ້ຍັງບໍ່ມີການຝຶກຟັງ ສາມາດຮຽນເນື້ອຫາເດີມກ່ອນ',
    );
  }
  return mode === 'weak'
    ? text(
        '本课目前没有待复习的薄弱点，可以继续学习其他内容。',
        'ບົດນີ້ຍັງບໍ່ມີຈຸດອ່ອນທີ່ຕ້ອງທົບທວນ ສາມາດຮຽນເນື້ອຫາອື່ນຕໍ່',
      )
    : text('本课的游戏内容还没有准备好，可以先学习原课程。', 'ເກມຂອງບົດນີ້ຍັງບໍ່ພ້ອມ ສາມາດຮຽນເນື້ອຫາເດີມກ່ອນ');
}

export function headerSubtitle(
  attempt: GameAttempt | undefined,
  page: { index: number; count: number },
  text: TextChooser,
): string {
  if (!attempt) return '学练课堂 (0/0)';
  const { phase, question, progress } = attempt;
  if (phase === 'teaching') {
    // `page.index` counts from zero, and a page count of 0 falls back to the number of knowledge
    // items: index 0, count 0 and five items give (1/5).
    return `环节 1 · 生词学习 (${page.index + 1}/${page.count || attempt.knowledge.length})`;
  }
  const kind = argonKindOf(question?.kind);
  if (phase === 'review' || question?.stage === 'consolidation') {
    const review = progress.mistakeReview;
    // The position is added only while a mistake review is active, so position 2 of 3 adds (2/3)
    // and an inactive one adds nothing.
    const place = review?.active ? ` (${review.position}/${review.total})` : '';
    const title = text('错题巩固', 'ທົບທວນຄວາມຮູ້') + place;
    return kind ? `${title} · ${kind.name}` : title;
  }
  const name = kind ? `${kind.category} · ${kind.name}` : '学练课堂';
  return `${name} (${questionNumber(attempt)}/${baseOf(attempt).total})`;
}

export function phaseTitle(attempt: GameAttempt, text: TextChooser): string | null {
  // Null means a question is being asked, and a caller then has the progress line to show instead.
  if (isAsking(attempt)) return null;
  if (attempt.phase === 'ended') return text('本次练习已结束', 'ສິ້ນສຸດການຝຶກຮອບນີ້ແລ້ວ');
  return attempt.phase === 'completed'
    ? text('本课已完成', 'ບົດນີ້ສຳເລັດແລ້ວ')
    : text('知识回顾', 'ທົບທວນຄວາມຮູ້');
}

export function progressLine(attempt: GameAttempt, text: TextChooser): string {
  const { progress, question } = attempt;
  const { consolidationCompleted: again = 0, baseSkipped } = progress;
  const { completed, total } = baseOf(attempt);
  const base = `${completed}/${total}`;
  const done =
    question?.stage === 'consolidation'
      ? text(`错题巩固 · 已完成 ${again} 题`, `ຝຶກຂໍ້ທີ່ຜິດ · ${again}`)
      : text(`已完成 ${base} 题`, base);
  // A skipped count that is missing or 0 leaves the line without its suffix.
  return baseSkipped ? `${done} · ${text('跳过', 'ຂ້າມ')} ${baseSkipped}` : done;
}

export function skippedSummary(attempt: GameAttempt, text: TextChooser): string[] {
  const names = (attempt.excludedQuestionKinds ?? [])
    .map((kind) => kindName(kind, text))
    .join('、');
  // With no skipped kinds there is no summary at all, so callers can map the result without a
  // check.
  if (!names) return [];
  const { completed: done } = baseOf(attempt);
  const { baseSkipped: skipped = 0 } = attempt.progress;
  // Abilities outside the enabled scope are not counted, and absent coverage data counts as 0
  // below.
  const open = attempt.coverageByAbility?.filter((one) => one.inEnabledScope && one.unverified);
  return [
    text(`本轮已跳过：${names}，仅本次有效。`, `ຮອບນີ້ຂ້າມ: ${names}`),
    text(
      `实际完成 ${done} 题 · 跳过 ${skipped} 题 · 尚有 ${open?.length ?? 0} 项知识能力未验证`,
      `ສຳເລັດ ${done} ຂໍ້ · ຂ້າມ ${skipped} ຂໍ້ · ລາຍການທີ່ຂ້າມບໍ່ນັບວ່າຮູ້ແລ້ວ`,
    ),
  ];
}
