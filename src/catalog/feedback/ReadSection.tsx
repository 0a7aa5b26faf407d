/*
 * Simulates refreshing a list and loading one more row while the rows already there stay on
 * screen. A press goes through read, which marks the state as reading; useRunsFor gets that busy
 * flag and a callback that applies finished, which settles the count and the error. The rows are
 * drawn from count alone, so neither a running nor a failed read takes any away.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AppLayoutSection, AppListItem } from '../../ui';
import { InlineFeedback, ProgressIndicator } from '../../ui/feedback';
import { ChoiceButton } from '../common/ChoiceButton';
import { useRunsFor } from '../common/useRunsFor';
import { sequence } from '../pickers/dates';
import { FormList } from '../pickers/FormList';
import { DemoButton } from './DemoButton';
import { STEP_MS } from './stepTime';

/**
 * Count starts at 2 and grows by one, so three successful loads reach 5 exactly and the equality
 * test on the button is enough.
 */
const MOST_ITEMS = 5;

interface ReadState {
  count: number;
  reading: 'refresh' | 'more' | undefined;
  /** Decided at the press. */
  fails: boolean;
  /**
   * Outcome of the last finished read. A new read clears it, so an old error is not shown beside
   * the progress.
   */
  failed: boolean;
}

/**
 * From a count of 2, a 'more' that succeeds gives 3; a failed 'more' or any refresh leaves 2.
 */
function finished(state: ReadState): ReadState {
  const { count, reading, fails } = state;
  const grown = reading === 'more' && !fails;
  return { ...state, count: grown ? count + 1 : count, reading: undefined, failed: fails };
}

/** Reads that leave on screen what is there already, whether they succeed or not. */
export function ReadSection() {
  const { text } = useText();
  const [state, setState] = useState<ReadState>({
    count: 2,
    reading: undefined,
    fails: false,
    failed: false,
  });
  const [simulateFailure, setSimulateFailure] = useState(false);
  const { count, reading } = state;
  const busy = reading !== undefined;
  useRunsFor(STEP_MS, busy, () => setState(finished));

  // The test sits inside the updater, so a second press before the next render already finds
  // reading set and changes nothing.
  const read = (kind: 'refresh' | 'more') =>
    setState((before) =>
      before.reading ? before : { ...before, reading: kind, fails: simulateFailure, failed: false },
    );
  return (
    <AppLayoutSection title={text('刷新与分页保留内容', 'ໂຫຼດໃໝ່ ແລະ ເພີ່ມເນື້ອຫາ')}>
      <View testID="feedback-demo-retained">
        <FormList>
          {sequence(1, count).map((number) => (
            <AppListItem key={number} title={text(`示例内容 ${number}`, `ເນື້ອຫາຕົວຢ່າງ ${number}`)} />
          ))}
        </FormList>
      </View>
      {reading && (
        <ProgressIndicator
          label={
            reading === 'refresh'
              ? text('正在刷新内容', 'ກຳລັງໂຫຼດໃໝ່')
              : text('正在追加内容', 'ກຳລັງເພີ່ມເນື້ອຫາ')
          }
          testID="feedback-demo-read-loading"
        />
      )}
      {state.failed && (
        <InlineFeedback
          message={text('暂时无法获取新内容，已有内容已保留。', 'ຍັງໂຫຼດເນື້ອຫາໃໝ່ບໍ່ໄດ້. ເນື້ອຫາເກົ່າຍັງຢູ່.')}
          testID="feedback-demo-read-error"
        />
      )}
      <ChoiceButton
        variant="outlined"
        title={text('模拟本次读取失败', 'ຕົວຢ່າງການໂຫຼດຜິດພາດ')}
        selected={simulateFailure}
        disabled={busy}
        onPress={() => setSimulateFailure(!simulateFailure)}
        testID="feedback-demo-read-failure"
      />
      <DemoButton
        name="refresh"
        title={text('体验内容刷新', 'ລອງໂຫຼດໃໝ່')}
        disabled={busy}
        onPress={() => read('refresh')}
      />
      <DemoButton
        name="more"
        title={text('加载更多示例', 'ເພີ່ມຕົວຢ່າງ')}
        disabled={busy || count === MOST_ITEMS}
        onPress={() => read('more')}
      />
    </AppLayoutSection>
  );
}
