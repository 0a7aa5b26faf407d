/*
 * Decides what the resume card says and where its button leads, from the recent record, the read's
 * failure and the loading flag. The checks run from strongest to weakest, and the first match
 * wins.
 */
import { isNotFound } from '../../../core/errors/outcome';
import type { LanguageCode } from '../../../core/i18n/languageProfile';
import { textsFor } from '../../../core/i18n/useText';
import { isRecoverableReadError } from '../../../core/network/readErrors';
import type { CourseResumePoint } from '../../progress/progressRecords';

interface ChineseResumeView {
  /** The label of the button. */
  readonly title: string;
  /** The large line of the card; never empty. */
  readonly hint: string;
  readonly action: 'wait' | 'expression' | 'course' | 'lesson';
  readonly loading: boolean;
}

export function chineseResumeView(
  recent: CourseResumePoint | null | undefined,
  failure: unknown,
  loading: boolean,
  language: LanguageCode,
): ChineseResumeView {
  const { text } = textsFor(language);
  if (loading) {
    return {
      title: text('正在读取学习记录', 'ກຳລັງໂຫຼດບັນທຶກ'),
      hint: text('正在确认上次学习位置，请稍候。', 'ກຳລັງກວດສອບບົດຮຽນຄັ້ງກ່ອນ ກະລຸນາລໍຖ້າ'),
      action: 'wait',
      loading,
    };
  }

  // Without a record any failure counts; with one, a recoverable failure is ignored and the record
  // stays in use.
  const failed = Boolean(failure) && !(recent && isRecoverableReadError(failure));
  const place = [recent?.title, recent?.lessonTitle, recent?.positionLabel].filter(Boolean);
  // An empty reason passes ?? and is caught by ||, so it gives the invitation and not the place.
  const hint = failed
    ? text('连接恢复后将自动同步。', 'ຈະຊິງອັດຕະໂນມັດເມື່ອເຊື່ອມຕໍ່ໄດ້.')
    : (recent?.reason ?? place.join(' · ')) ||
      text('选择一门中文课程开始学习。', 'ເລືອກຫຼັກສູດພາສາຈີນເພື່ອເລີ່ມຮຽນ');
  const view = (action: ChineseResumeView['action'], chinese: string, lao: string) => ({
    title: text(chinese, lao),
    hint,
    action,
    loading,
  });

  // Must precede the failed check, or a course that was not found would leave the button waiting.
  if (recent?.unavailable || isNotFound(failure)) {
    return view('expression', '课程暂不可用', 'ຫຼັກສູດບໍ່ພ້ອມ');
  }
  if (failed) return view('wait', '学习记录暂未同步', 'ຍັງບໍ່ໄດ້ຊິງບັນທຶກການຮຽນ');
  // Comes before the position, so a finished course opens as a whole.
  if (recent?.status === 'completed') return view('course', '回看已完成课程', 'ເບິ່ງຄືນຫຼັກສູດ');
  if (recent?.recentPosition) return view('lesson', '继续上次学习', 'ສືບຕໍ່ຮຽນ');
  return view(recent ? 'course' : 'expression', '开始学中文', 'ເລີ່ມຮຽນພາສາຈີນ');
}

/** A whole number from 0 to 100; none for what is no number. */
export function shownPercent(progress: unknown): number | undefined {
  // Tested before clamping, which would turn Infinity into 100.
  if (typeof progress !== 'number' || !Number.isFinite(progress)) return undefined;
  return Math.round(Math.min(100, Math.max(0, progress)));
}
