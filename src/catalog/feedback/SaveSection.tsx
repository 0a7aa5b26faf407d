/*
 * Demonstrates saving a name that succeeds, fails or stays unconfirmed. The save itself lives in
 * the saveFlow reducer; the component sends it events for typing, saving, checking and the answer,
 * and draws the field, buttons and messages from the state that comes back. The outcome is picked
 * beforehand and travels with the save event.
 */
import { useReducer, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { AppLayoutSection, AppTextField } from '../../ui';
import { InlineFeedback } from '../../ui/feedback';
import { Choices } from '../common/Choices';
import { LiveText } from '../common/LiveText';
import { Note } from '../common/Note';
import { useRunsFor } from '../common/useRunsFor';
import { DemoButton } from './DemoButton';
import { isLocked, NOTHING_SAVED_YET, type Outcome, saveFlow } from './saveFlow';
import { STEP_MS } from './stepTime';

const OUTCOMES: readonly [Outcome, TextPair][] = [
  ['success', ['成功', 'ສຳເລັດ']],
  ['error', ['失败', 'ຜິດພາດ']],
  ['pending', ['待确认', 'ລໍຖ້າຢືນຢັນ']],
];

export function SaveSection() {
  const { text } = useText();
  const [state, dispatch] = useReducer(saveFlow, NOTHING_SAVED_YET);
  // Held outside the reducer, because it only counts once a save carries it along. The choice is
  // locked while a save runs or is unconfirmed.
  const [outcome, setOutcome] = useState<Outcome>('success');
  const field = useRef<TextInput>(null);
  const { status, draft } = state;
  const locked = isLocked(state);

  // A save and a check both put the status on 'loading', so one wait serves both, and 'answered'
  // then applies the outcome stored in the reducer.
  useRunsFor(STEP_MS, status === 'loading', () => dispatch({ type: 'answered' }));

  // The outcome is an argument because the retry asks for 'success' whatever is chosen, while the
  // submit button passes the choice.
  const save = (wanted: Outcome) => {
    dispatch({ type: 'save', outcome: wanted });
    // Repeats the reducer's blank test on this render's values, since a reducer cannot move the
    // focus. With a draft of two spaces the trim gives '', nothing is sent and the field gets the
    // focus.
    if (!locked && draft.trim() === '') field.current?.focus();
  };
  return (
    <AppLayoutSection title={text('提交、失败与待确认', 'ສົ່ງ, ຜິດພາດ ແລະ ລໍຖ້າຢືນຢັນ')}>
      <AppTextField
        ref={field}
        label={text('示例名称', 'ຊື່ຕົວຢ່າງ')}
        value={draft}
        onChangeText={(typed) => dispatch({ type: 'typed', draft: typed })}
        disabled={locked}
        error={state.nameMissing ? text('请输入名称', 'ກະລຸນາປ້ອນຊື່') : undefined}
        testID="feedback-demo-draft"
      />
      <LiveText
        text={text(`已保存：${state.saved}`, `ບັນທຶກແລ້ວ: ${state.saved}`)}
        testID="feedback-demo-saved"
      />
      <Choices
        testID="feedback-demo-outcome"
        options={OUTCOMES}
        chosen={outcome}
        onChoose={setOutcome}
        disabled={locked}
      />
      <DemoButton
        name="submit"
        title={text('保存示例名称', 'ບັນທຶກຊື່ຕົວຢ່າງ')}
        loading={status === 'loading'}
        disabled={status === 'pending'}
        onPress={() => save(outcome)}
      />
      {status === 'error' && (
        <InlineFeedback
          message={text('保存失败，输入已保留。', 'ບັນທຶກບໍ່ສຳເລັດ. ຂໍ້ມູນຍັງຢູ່.')}
          action={{ label: text('重试保存', 'ລອງບັນທຶກໃໝ່'), onPress: () => save('success') }}
          testID="feedback-demo-operation-error"
        />
      )}
      {status === 'pending' && (
        <InlineFeedback
          tone="info"
          message={text('结果暂未确认，请先核对原操作。', 'ຍັງຢືນຢັນຜົນບໍ່ໄດ້.')}
          action={{
            label: text('核对示例结果', 'ກວດຜົນຕົວຢ່າງ'),
            onPress: () => dispatch({ type: 'check' }),
          }}
          testID="feedback-demo-pending"
        />
      )}
      <Note>
        {text(
          '按钮加载保持尺寸；失败保留输入，结果未知时先核对，不再次提交。',
          'ປຸ່ມຮັກສາຂະໜາດ. ເມື່ອຜົນບໍ່ແນ່ນອນ ໃຫ້ກວດກ່ອນ.',
        )}
      </Note>
    </AppLayoutSection>
  );
}
