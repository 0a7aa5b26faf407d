/*
 * Shows the different reasons a page can have nothing to list, or the courses when a search finds
 * some. The chosen kind, the query and the filter go into stateResult; its matches decide between
 * the list and StateView, and its shown kind decides how StateView looks and which action it
 * offers. Clearing the query or the filter through that action runs the same calculation again.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { AppLayoutSection, AppListItem, AppTextField, StateView } from '../../ui';
import { ChoiceButton } from '../common/ChoiceButton';
import { Choices } from '../common/Choices';
import { Note } from '../common/Note';
import { FormList } from '../pickers/FormList';
import { type StateKind, stateResult } from './stateResult';

const KINDS: readonly [StateKind, TextPair][] = [
  ['empty', ['首次空态', 'ເນື້ອຫາວ່າງ']],
  ['search-empty', ['搜索无结果', 'ບໍ່ພົບຜົນຄົ້ນຫາ']],
  ['filter-empty', ['筛选无结果', 'ບໍ່ພົບຕາມເງື່ອນໄຂ']],
  ['restricted', ['权限受限', 'ສິດເຂົ້າເບິ່ງຈຳກັດ']],
  ['error', ['自动加载失败', 'ໂຫຼດອັດຕະໂນມັດບໍ່ສຳເລັດ']],
];

/**
 * Language pairs, so pick resolves them first and the search runs on the titles as displayed. The
 * titles are also the row keys, so they must differ within each language.
 */
const COURSES: readonly TextPair[] = [
  ['中文入门', 'ພາສາຈີນເບື້ອງຕົ້ນ'],
  ['老挝语会话', 'ບົດສົນທະນາພາສາລາວ'],
];

const SEARCH_AGAIN: TextPair = ['试试调整搜索或筛选条件。', 'ລອງປັບຄຳຄົ້ນຫາ ຫຼື ເງື່ອນໄຂ.'];

/**
 * Read by the chosen kind, not the shown one. The Record type makes a kind without a description a
 * type error.
 */
const DESCRIPTIONS: Readonly<Record<StateKind, TextPair>> = {
  empty: ['找到喜欢的内容后，可以将它收藏在这里。', 'ບັນທຶກເນື້ອຫາທີ່ມັກໄວ້ບ່ອນນີ້.'],
  'search-empty': SEARCH_AGAIN,
  'filter-empty': SEARCH_AGAIN,
  restricted: [
    '此示例内容仅对授权成员开放，可返回浏览其他内容。',
    'ເນື້ອຫານີ້ເປີດໃຫ້ສະມາຊິກທີ່ມີສິດ. ກັບຄືນເພື່ອເບິ່ງເນື້ອຫາອື່ນໄດ້.',
  ],
  error: ['暂时无法获取内容，页面导航仍然可用。', 'ຍັງໂຫຼດເນື້ອຫາບໍ່ໄດ້. ຍັງໃຊ້ເມນູໄດ້.'],
};

export function StateSection() {
  const { text, pick } = useText();
  const [kind, setKind] = useState<StateKind>('empty');
  // Kept beside the kind, so a query typed under one search kind still narrows the list under the
  // other.
  const [query, setQuery] = useState('');
  const [advancedOnly, setAdvancedOnly] = useState(false);
  // Every string includes '', so 'search-empty' with no query lists both courses at first;
  // StateView takes over once a query matches nothing.
  const { matches, shown } = stateResult({ kind, query, advancedOnly, titles: COURSES.map(pick) });

  // Looked up by the shown kind. Under 'filter-empty' with the filter off and the query '?', shown
  // is 'search-empty', so the action clears the query and not a filter that is already off. Kinds
  // left out here give undefined, and so no action.
  const ways: Partial<Record<StateKind, { label: string; onPress: () => void }>> = {
    'search-empty': { label: text('清除搜索', 'ລຶບຄຳຄົ້ນຫາ'), onPress: () => setQuery('') },
    'filter-empty': {
      label: text('清除筛选', 'ລຶບເງື່ອນໄຂ'),
      // The query survives this. If it still matches nothing, the next offer is to clear the
      // search.
      onPress: () => setAdvancedOnly(false),
    },
  };
  return (
    <AppLayoutSection title={text('空态、权限与页面错误', 'ວ່າງ, ສິດເຂົ້າເບິ່ງ ແລະ ຜິດພາດ')}>
      <Choices testID="feedback-demo-state" options={KINDS} chosen={kind} onChoose={setKind} />
      {(kind === 'search-empty' || kind === 'filter-empty') && (
        <AppTextField
          clearable
          label={text('搜索示例课程', 'ຄົ້ນຫາບົດຮຽນຕົວຢ່າງ')}
          value={query}
          onChangeText={setQuery}
          testID="feedback-demo-search"
        />
      )}
      {kind === 'filter-empty' && (
        <ChoiceButton
          variant="outlined"
          title={text('仅显示高级课程', 'ສະແດງບົດຮຽນຂັ້ນສູງ')}
          selected={advancedOnly}
          onPress={() => setAdvancedOnly(!advancedOnly)}
          testID="feedback-demo-filter"
        />
      )}
      {matches.length > 0 ? (
        <View testID="feedback-demo-results">
          <FormList>
            {matches.map((title) => (
              <AppListItem key={title} title={title} />
            ))}
          </FormList>
        </View>
      ) : (
        <StateView
          compact
          kind={shown}
          title={kind === 'empty' ? text('还没有收藏', 'ຍັງບໍ່ມີລາຍການບັນທຶກ') : undefined}
          description={pick(DESCRIPTIONS[kind])}
          action={ways[shown]}
          testID="feedback-demo-state"
        />
      )}
      <Note>
        {text(
          '空态只在结果已确定后显示；自动加载失败和权限受限没有重试入口。',
          'ສະຖານະວ່າງໃຊ້ເມື່ອຮູ້ຜົນແລ້ວ. ການໂຫຼດຜິດພາດບໍ່ແມ່ນວ່າງ.',
        )}
      </Note>
    </AppLayoutSection>
  );
}
