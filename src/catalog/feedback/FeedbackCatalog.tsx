/*
 * Puts the feedback samples together on one scrolling theme of messages, progress, saving, states
 * and reading, and adds inline notices of its own. The sections take no props here, so each looks
 * after its own state. What the page itself holds is whether a fixed footer is there: a button in
 * the content turns it on or off, and the footer's button then shows a short message, so one can
 * see how messages keep clear of it.
 */
import { useState } from 'react';
import { useText } from '../../core/i18n/useText';
import { LAYOUT_TOKENS } from '../../design/tokens';
import { useBackStep } from '../../navigation/back/useBackStep';
import { AppLayoutSection, AppPage, AppStack } from '../../ui';
import { InlineFeedback } from '../../ui/feedback';
import type { CatalogPageProps } from '../common/catalogPage';
import { Note } from '../common/Note';
import { usePageFeedback } from '../common/usePageFeedback';
import { DemoButton } from './DemoButton';
import { ProgressSection } from './ProgressSection';
import { ReadSection } from './ReadSection';
import { SaveSection } from './SaveSection';
import { SnackbarSection } from './SnackbarSection';
import { StateSection } from './StateSection';

export function FeedbackCatalog({ onBack }: CatalogPageProps) {
  const { text } = useText();
  // Messages shown through this are closed when the page unmounts; through the app's feedback
  // directly they could outlast it.
  const feedback = usePageFeedback();
  // The footer starts hidden. Its switch lies in the page content, not in the footer, so it stays
  // reachable in both states.
  const [hasFooter, setHasFooter] = useState(false);
  // The phone's back button and the page's back arrow share one way out.
  useBackStep(onBack);
  return (
    <AppPage
      avoidKeyboard
      title={text('反馈与状态', 'ຂໍ້ຄວາມ ແລະ ສະຖານະ')}
      onBack={onBack}
      testID="feedback-catalog-screen"
      footer={
        hasFooter && (
          <DemoButton
            name="footer-snackbar"
            title={text('在操作区上方显示提示', 'ສະແດງຂໍ້ຄວາມເໜືອປຸ່ມ')}
            onPress={() => {
              // Repeated presses send the same message; usePageFeedback adds a test id to it,
              // without which it might not show again.
              feedback.info(text('已避让固定操作区', 'ຂໍ້ຄວາມຢູ່ເໜືອປຸ່ມ'));
            }}
          />
        )
      }
    >
      <AppStack gap={LAYOUT_TOKENS.spacing.section}>
        <Note>
          {text(
            '仅体验本页示例。反馈优先跟随内容和操作，示例不会修改账户数据。',
            'ລອງຕົວຢ່າງໃນໜ້ານີ້. ບໍ່ປ່ຽນຂໍ້ມູນບັນຊີ.',
          )}
        </Note>
        <SnackbarSection />
        <ProgressSection />
        <SaveSection />
        <StateSection />
        <ReadSection />
        <AppLayoutSection title={text('持续内联反馈与避让', 'ຂໍ້ຄວາມຕໍ່ເນື່ອງ ແລະ ໄລຍະຫ່າງ')}>
          <InlineFeedback
            tone="info"
            message={text('持续说明保留在相关内容附近。', 'ຂໍ້ມູນຕໍ່ເນື່ອງຢູ່ໃກ້ເນື້ອຫາ.')}
          />
          <InlineFeedback
            tone="warn"
            message={text('请确认内容后再继续，此说明不会自动消失。', 'ກວດເນື້ອຫາກ່ອນສືບຕໍ່.')}
          />
          <InlineFeedback
            tone="success"
            message={text('示例任务已完成，结果保留在原位置。', 'ວຽກຕົວຢ່າງສຳເລັດແລ້ວ.')}
          />
          <DemoButton
            name="footer-toggle"
            title={
              hasFooter ? text('隐藏固定操作区', 'ເຊື່ອງປຸ່ມລຸ່ມ') : text('显示固定操作区', 'ສະແດງປຸ່ມລຸ່ມ')
            }
            onPress={() => setHasFooter(!hasFooter)}
          />
          <Note>
            {text(
              '打开键盘或显示固定操作区，再显示短消息检查避让。',
              'ເປີດແປ້ນພິມ ຫຼື ປຸ່ມລຸ່ມ ແລ້ວລອງຂໍ້ຄວາມ.',
            )}
          </Note>
        </AppLayoutSection>
      </AppStack>
    </AppPage>
  );
}
