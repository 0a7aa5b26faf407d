import { useFeedbackAtPress } from '../../design/feedback/useFeedback';
import { shareText } from '../../platform/share';
import type { SocialPostRecord } from '../../social/api/postRecords';
import { useSocialText } from '../../social/kit/useSocialText';
import { postShareMessage } from './postRules';

/** Offers a post's link to the share sheet, and says so when that fails. */
export function useSharePost(): (post: SocialPostRecord) => void {
  const t = useSocialText();
  const feedbackNow = useFeedbackAtPress();
  return (post) => {
    const feedback = feedbackNow();
    shareText(postShareMessage(post)).catch(() =>
      feedback.error(t('分享未完成，请重试', 'ແບ່ງປັນບໍ່ສຳເລັດ ລອງໃໝ່')),
    );
  };
}
