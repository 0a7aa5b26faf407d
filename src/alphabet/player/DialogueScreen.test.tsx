import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Phone } from '../../design/testing';
import { DialogueScreen } from './DialogueScreen';
import type { DialogueAction } from './dialogueActions';
import type { DecomposeModalView, DialoguePlayerView } from './dialogueRecords';

const line = {
  id: 'l',
  content_id: 'c',
  lao: 'ດີ',
  hasAudio: true,
  canDecompose: false,
  right: false,
};
const groups = [
  { id: 'a', name: '早市' },
  { id: 'b', name: '车站' },
];

function show(change: Partial<DialoguePlayerView>): DialogueAction[] {
  const actions: DialogueAction[] = [];
  const view: DialoguePlayerView = {
    categoryName: '会话',
    groupList: groups,
    activePageId: 'a',
    itemsLoading: false,
    list: [line],
    audioBuffering: false,
    favSet: new Set(['l']),
    ...change,
  };
  render(
    <Phone>
      <DialogueScreen view={view} onAction={(action) => actions.push(action)} />
    </Phone>,
  );
  return actions;
}

afterEach(() => jest.useRealTimers());

test('the default star and the chooser report what was pressed', async () => {
  const actions = show({});
  fireEvent.press(await screen.findByLabelText('取消收藏 ດີ'));
  fireEvent.press(screen.getByLabelText('更多对话操作'));
  fireEvent.press(await screen.findByText('车站'));
  expect(actions).toEqual([
    { name: 'DialogueScreen.handleFavoriteToggle.9', values: [], item: line },
    { name: 'DialogueScreen.onPress-2.3', values: [], item: groups[1] },
  ]);
});

test('the dot stands between a speaker and their letter, on either side', async () => {
  show({
    list: [
      { ...line, roleMarker: 'A' },
      { ...line, id: 'r', roleMarker: 'B', right: true },
    ],
  });
  expect(await screen.findByText('A ·')).toBeTruthy();
  expect(screen.getByText('· B')).toBeTruthy();
});

test('a line that loads for eight seconds says so', async () => {
  jest.useFakeTimers();
  show({ activeAudioId: 'l', audioState: 'loading' });
  await act(() => jest.advanceTimersByTimeAsync(7999));
  expect(screen.queryByText(/加载时间较长/)).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(1));
  expect(screen.getByText(/加载时间较长/)).toBeTruthy();
});

const part = { lao: 'ຂ້ອຍ', description: '说明' };
const decomposition: DecomposeModalView = {
  visible: true,
  stack: [],
  level: 1,
  isLoading: false,
  words: [part],
  curWord: { lao: 'ຄຳ' },
  syllables: [part],
  curSyl: { lao: 'ຄຳ' },
  letters: [part],
  curLetter: { lao: 'ຄ', hasAudio: true },
};

test.each([
  [1, 'DecomposeModal.onPress-4.5', 'DecomposeModal.pushFrame.6'],
  [2, 'DecomposeModal.onPress-7.8', 'DecomposeModal.pushFrame.9'],
  [3, 'DecomposeModal.onPress-10.11', 'DecomposeModal.pushFrame.12'],
] as const)(
  'at level %i a tap hears a part and a long press opens it',
  async (level, hear, open) => {
    const actions = show({ decomposition: { ...decomposition, level } });
    fireEvent.press(await screen.findByText(part.lao));
    fireEvent(screen.getByText(part.lao), 'longPress');
    fireEvent.press(screen.getByLabelText('关闭拆解弹窗'));
    expect(actions.map(({ name, item }) => [name, item])).toEqual([
      [hear, part],
      [open, part],
      ['DecomposeModal.onClose.3', undefined],
    ]);
  },
);

test('a letter without a description is a basic one, and can be heard', async () => {
  const actions = show({ decomposition: { ...decomposition, level: 4 } });
  expect(await screen.findByText('基础发音字母')).toBeTruthy();
  fireEvent.press(screen.getByText('朗读字母发音'));
  expect(actions.map(({ name }) => name)).toEqual(['DecomposeModal.play.13']);
});
