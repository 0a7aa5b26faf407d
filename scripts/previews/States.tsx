/*
 * Shows how waiting, failure and progress look: read feedback in several modes, a collapsible
 * banner, and a progress ring beside a waveform. The read examples are fixed and never finish
 * loading. In the last section one percentage feeds the ring, the number and the level of the
 * waveform, so a single button moves all three together.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { TimeoutError } from '../../src/core/errors/appError';
import { useTheme } from '../../src/design/theme/ThemeProvider';
import { AppButton, AppLayoutSection, AppPage, AppStack, AppText, Waveform } from '../../src/ui';
import { ContentSkeleton, FeedbackBanner } from '../../src/ui/feedback';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { AppProgressRing } from '../../src/ui/states/AppProgressRing';
import { ReadFeedback } from '../../src/ui/states/ReadFeedback';
import { preview } from './preview';

export function States() {
  const { text, isLao } = useMemberLanguage();
  const { colors } = useTheme();
  // Goes up in tens and wraps through the remainder of 110, not 100, so that a full ring can be
  // seen: 90 gives 100, and 100 gives 110 % 110 = 0. The ring takes the value as a fraction, 0.3
  // for 30. The waveform gets percent / 2 - 50, which runs from -50 at 0 through -35 at 30 up to 0
  // at 100.
  const [percent, setPercent] = useState(30);
  // Independent of the percentage: stopping the recording leaves the metering value as it is and
  // only changes the flag given to the waveform and the wording of the button.
  const [recording, setRecording] = useState(true);

  return (
    <AppPage title={text('读取与进度', 'ການໂຫຼດ ແລະ ຄວາມຄືບໜ້າ')} isLao={isLao}>
      <AppStack gap={24}>
        <AppLayoutSection title={text('读取数据', 'ການໂຫຼດຂໍ້ມູນ')} isLao={isLao}>
          <ReadFeedback pending />
          <ReadFeedback pending mode="skeleton" skeleton={<ContentSkeleton rows={2} />} />
          <ReadFeedback error={new TimeoutError()} />
          <ReadFeedback error={new TimeoutError()} mode="page-error" />
        </AppLayoutSection>
        <AppLayoutSection title={text('可折叠的提示', 'ແຈ້ງເຕືອນທີ່ພັບໄດ້')} isLao={isLao}>
          <FeedbackBanner
            collapsible
            tone="warn"
            title={text('今晚维护', 'ບຳລຸງຮັກສາຄືນນີ້')}
            message={text('23:00 到 24:00 不能发送消息。', '23:00 ຫາ 24:00 ສົ່ງຂໍ້ຄວາມບໍ່ໄດ້.')}
            action={{ label: text('详情', 'ລາຍລະອຽດ'), onPress: () => {} }}
          />
        </AppLayoutSection>
        <AppLayoutSection title={text('进度环与音量', 'ວົງຄວາມຄືບໜ້າ ແລະ ລະດັບສຽງ')} isLao={isLao}>
          <View style={{ flexDirection: 'row', alignItems: 'center', gap: 16 }}>
            <AppProgressRing
              value={percent / 100}
              color={colors.primary}
              track={colors.surfaceContainerHighest}
            />
            <AppText isNum>{`${percent}%`}</AppText>
            <Waveform isRecording={recording} metering={percent / 2 - 50} />
          </View>
          <AppButton
            variant="secondary"
            title={text('继续 10%', 'ຕໍ່ໄປ 10%')}
            isLao={isLao}
            onPress={() => setPercent((percent + 10) % 110)}
          />
          <AppButton
            variant="secondary"
            title={recording ? text('停止录音', 'ຢຸດບັນທຶກສຽງ') : text('开始录音', 'ເລີ່ມບັນທຶກສຽງ')}
            isLao={isLao}
            onPress={() => setRecording(!recording)}
          />
        </AppLayoutSection>
      </AppStack>
    </AppPage>
  );
}

export default preview(States);
