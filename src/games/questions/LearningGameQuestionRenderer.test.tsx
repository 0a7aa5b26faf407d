import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Phone } from '../../design/testing';
import { HandwritingCanvas } from '../../hanzi/handwriting/HandwritingCanvas';
import type { GameAnswer, GameQuestion } from '../api/questionRecords';
import { LearningGameQuestionRenderer } from './LearningGameQuestionRenderer';

async function ask(question: Partial<GameQuestion>): Promise<GameAnswer[]> {
  const answers: GameAnswer[] = [];
  const instruction = { zh: '请作答', lo: 'ຕອບ' };
  render(
    <Phone>
      <LearningGameQuestionRenderer
        question={{ id: 'q', kind: 'R06', knowledgeIds: [], instruction, prompt: '', ...question }}
        language="zh"
        locale="zh"
        fullExperience
        onAnswer={async (answer) => void answers.push(answer)}
      />
    </Phone>,
  );
  await act(async () => {});
  return answers;
}

const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => act(async () => fireEvent.press(button(name)));
const items = (texts: string) => [...texts].map((text) => ({ id: text, text }));

test('a pair can be made across pages, starting from either side', async () => {
  const answers = await ask({ kind: 'R01', left: items('一二三四五'), right: items('12345') });
  await press('1');
  await press('对应含义 · 下一组');
  expect(screen.getByText('已选择 · 1')).toBeOnTheScreen();
  expect(button('对应含义 · 下一组')).toBeDisabled();
  await press('词语 · 下一组');
  await press('五');
  expect(answers).toEqual([{ type: 'pair', leftId: '五', rightId: '1' }]);
  expect(screen.queryByText('已选择 · 1')).toBeNull();
});

test('full ink locks the pad until a stroke is undone, and never leaves the phone', async () => {
  const answers = await ask({ kind: 'W03', character: '你' });
  const pad = () => screen.UNSAFE_getByType(HandwritingCanvas).props;
  act(() => pad().onStroke(Array.from({ length: 4095 }, (_, t) => ({ x: t % 300, y: 1, t }))));
  expect(pad().disabled).toBe(false);
  act(() => pad().onStroke([{ x: 1, y: 1, t: 5000 }]));
  expect(pad().disabled).toBe(true);
  expect(screen.getByText(/笔迹已满/)).toBeOnTheScreen();
  await press('撤销一笔');
  expect(pad().disabled).toBe(false);
  await press('已练习');
  expect(answers).toEqual([{ type: 'handwriting', practiced: true }]);
});

test('a Lao answer counts however the keyboard writes its letters', async () => {
  const answers = await ask({ kind: 'W02' });
  fireEvent.changeText(screen.getByTestId('text-field'), 'ນໍ້າຫນາວ');
  await press('检查答案');
  expect(answers).toEqual([{ type: 'text', text: 'ນ້ຳໜາວ' }]);
});

test('a Chinese gap is shown although the question carries a keypad', async () => {
  await ask({
    kind: 'W01',
    context: '你__吗？',
    spellingHelp: { characterCount: 1, keys: ['好'] },
  });
  expect(screen.getByText('你__吗？')).toBeOnTheScreen();
});
