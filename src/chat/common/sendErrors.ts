import { failureReason } from '../../core/errors/outcome';

export {
  failureReason as chatSendReason,
  isOutcomeUnknown as chatOutcomeUnknown,
} from '../../core/errors/outcome';

const PROFILE_REASONS = ['profile_incomplete', 'profile_unpublished', 'social_closed'];

const NEEDS_PROFILE = {
  zh: '请完善社交资料后返回重试，消息尚未发送。',
  lo: 'ກະລຸນາຕື່ມໂປຣໄຟລ໌ ແລ້ວກັບມາລອງສົ່ງອີກຄັ້ງ.',
};
const AWAITING_REPLY = {
  zh: '请等待对方回复后再发送消息。',
  lo: 'ກະລຸນາລໍຖ້າອີກຝ່າຍຕອບກ່ອນສົ່ງຂໍ້ຄວາມຕໍ່.',
};

/** The sender's social profile has to be completed, published or restored first. */
export const chatNeedsProfile = (failure: unknown): boolean =>
  PROFILE_REASONS.includes(failureReason(failure) ?? '');

export function chatSendError(failure: unknown, isLao: boolean, fallback: string): string {
  const lang = isLao ? 'lo' : 'zh';
  if (chatNeedsProfile(failure)) return NEEDS_PROFILE[lang];
  return failureReason(failure) === 'awaiting_reply' ? AWAITING_REPLY[lang] : fallback;
}
