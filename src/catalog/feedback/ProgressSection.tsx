/*
 * Shows waiting with and without a known end, and a skeleton that gives way to content. The
 * counted sample is the one with a timer: a press marks its work as running, useRunsFor waits one
 * step, and the end adds one to the count. Cancelling only clears the running mark, which calls
 * the timer off. Counted work and skeleton keep separate states, so neither disturbs the other.
 */
import { useState } from 'react';
import type { TextPair } from '../../core/i18n/useText';
import { useText } from '../../core/i18n/useText';
import { AppLayoutSection, AppListItem } from '../../ui';
import { ContentSkeleton, InlineFeedback, ProgressIndicator } from '../../ui/feedback';
import { Choices } from '../common/Choices';
import { Note } from '../common/Note';
import { useRunsFor } from '../common/useRunsFor';
import { FormList } from '../pickers/FormList';
import { DemoButton } from './DemoButton';
import { STEP_MS } from './stepTime';

/**
 * The labels write the same 4 out by hand, so a new total has to be changed there too.
 */
const TOTAL = 4;

const VARIANTS: readonly ['linear' | 'circular', TextPair][] = [
  ['linear', ['线性进度', 'ແບບເສັ້ນ']],
  ['circular', ['环形进度', 'ແບບວົງ']],
];

export function ProgressSection() {
  const { text } = useText();
  return (
    <AppLayoutSection title={text('加载与进度', 'ການໂຫຼດ ແລະ ຄວາມຄືບໜ້າ')}>
      <ProgressIndicator
        label={text('正在准备示例内容', 'ກຳລັງກຽມເນື້ອຫາ')}
        testID="feedback-demo-circular"
      />
      <ProgressIndicator
        variant="linear"
        label={text('正在处理，进度未知', 'ກຳລັງດຳເນີນການ')}
        testID="feedback-demo-linear-unknown"
      />
      <CountedWork />
      <SkeletonSample />
    </AppLayoutSection>
  );
}

/**
 * `done` runs from 0 to TOTAL. `running` and `cancelled` are never both true: a start clears the
 * one, a cancel the other.
 */
interface Work {
  done: number;
  running: boolean;
  cancelled: boolean;
}

function CountedWork() {
  const { text } = useText();
  const [variant, setVariant] = useState<'linear' | 'circular'>('linear');
  // Starts with one item done, so the indicator opens at 25 percent instead of empty.
  const [{ done, running, cancelled }, setWork] = useState<Work>({
    done: 1,
    running: false,
    cancelled: false,
  });
  // Clearing `running` along with the count matters: the next press must turn it on again to start
  // a new timer.
  useRunsFor(STEP_MS, running, () =>
    setWork((work) => ({ ...work, done: work.done + 1, running: false })),
  );

  // Decides inside the updater, where the state is current, so a quick second press sees that work
  // is already running even if nothing has been redrawn yet.
  const processOne = () =>
    setWork((work) => {
      // The same object means no change, so the timer already going isn't restarted.
      if (work.running) return work;
      const finished = work.done === TOTAL;
      // With 3 done the count stays 3 and a step starts, which later makes it 4. With 4 done the
      // count drops to 0 and nothing runs. Either way an old cancel notice disappears.
      return { done: finished ? 0 : work.done, running: !finished, cancelled: false };
    });
  // The choices and the indicator share a base test id without a clash, as the buttons append
  // their key and the row itself carries none. The value is a percentage: 3 of 4 gives 75.
  return (
    <>
      <Choices
        testID="feedback-demo-progress"
        options={VARIANTS}
        chosen={variant}
        onChoose={setVariant}
      />
      <ProgressIndicator
        variant={variant}
        value={(done / TOTAL) * 100}
        label={text(`本地示例已完成 ${done}/4 项`, `ສຳເລັດ ${done}/4 ລາຍການ`)}
        testID="feedback-demo-progress"
      />
      <DemoButton
        name="unit"
        title={
          done === TOTAL ? text('重置进度示例', 'ເລີ່ມຕົວຢ່າງໃໝ່') : text('处理一项', 'ດຳເນີນການໜຶ່ງລາຍການ')
        }
        loading={running}
        onPress={processOne}
      />
      {running && (
        <DemoButton
          name="cancel-unit"
          title={text('取消本地示例', 'ຍົກເລີກຕົວຢ່າງ')}
          onPress={() => setWork((work) => ({ ...work, running: false, cancelled: true }))}
        />
      )}
      {cancelled && (
        <InlineFeedback
          tone="info"
          message={text('已取消本地示例，已完成进度保留。', 'ຍົກເລີກຕົວຢ່າງແລ້ວ. ຄວາມຄືບໜ້າຍັງຢູ່.')}
          testID="feedback-demo-cancelled"
        />
      )}
      <Note>
        {text(
          '百分比来自本页实际完成的示例项；未知进度不显示百分比。',
          'ສັດສ່ວນມາຈາກລາຍການຕົວຢ່າງທີ່ສຳເລັດ.',
        )}
      </Note>
    </>
  );
}

/**
 * Simulates no delay: the button swaps skeleton and content directly, so both can be looked at for
 * as long as needed.
 */
function SkeletonSample() {
  const { text } = useText();
  const [loaded, setLoaded] = useState(false);
  return (
    <>
      {loaded ? (
        <FormList>
          <AppListItem
            title={text('示例内容已加载', 'ໂຫຼດເນື້ອຫາແລ້ວ')}
            description={text('内容替换原骨架，不额外提示成功。', 'ສະແດງເນື້ອຫາແທນໂຄງຮ່າງ.')}
          />
        </FormList>
      ) : (
        <ContentSkeleton testID="feedback-demo-skeleton" />
      )}
      <DemoButton
        name="skeleton"
        title={loaded ? text('查看首次加载骨架', 'ເບິ່ງໂຄງຮ່າງ') : text('显示示例内容', 'ສະແດງເນື້ອຫາ')}
        onPress={() => setLoaded(!loaded)}
      />
    </>
  );
}
