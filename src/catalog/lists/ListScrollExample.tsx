/*
 * Runs a long virtualised list with refresh, loading more, and a detail layer over it. A row hands
 * its index up to open the detail, and the list stays mounted below, so its scroll position
 * survives the return. The state picked from the choices is separate from the rows, which keep
 * their count while the empty, loading or error view is shown. Loading is simulated: a run lasts a
 * fixed time and then settles the row count.
 */
import { memo, useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { type TextChooser, type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { LAYOUT_TOKENS, LIST_TOKENS, resolveAdaptiveGutter } from '../../design/tokens';
import { onBackPress } from '../../platform/backHandler';
import {
  AppButton,
  AppListItem,
  AppSafeAreaView,
  AppText,
  AppTopAppBar,
  DelayedActivityIndicator,
} from '../../ui';
import { AppRefreshControl } from '../../ui/layout/AppRefreshControl';
import { Choices } from '../common/Choices';
import { DetailLayer } from '../common/DetailLayer';
import { PageLayer } from '../common/PageLayer';
import { useRunsFor } from '../common/useRunsFor';
import { sequence } from '../pickers/dates';

/**
 * Picked by hand from the choices above the list; no request sets it.
 */
type ListState = 'content' | 'loading' | 'empty' | 'error';

const STATES: readonly (readonly [ListState, TextPair])[] = [
  ['content', ['内容', 'ເນື້ອຫາ']],
  ['loading', ['初载', 'ໂຫຼດ']],
  ['empty', ['空态', 'ວ່າງ']],
  ['error', ['失败', 'ຜິດພາດ']],
];

/**
 * Length in milliseconds of a simulated run, the same for a refresh and for loading more.
 */
const RUN_MS = 800;
const ROWS_PER_LOAD = 12;

interface ListScrollExampleProps {
  onBack: () => void;
  /** The sample is in front. */
  active: boolean;
}

/** A long list that refreshes, grows, and is found where it was left. */
export function ListScrollExample({ onBack, active }: ListScrollExampleProps) {
  const { text } = useText();
  const { colors } = useTheme();
  // The gutter is used twice below. The column's largest width is the settings width plus a gutter
  // on each side, and its padding is the gutter less LIST_TOKENS.horizontal. Math.max keeps that
  // padding from going negative in a window whose gutter is smaller than the token.
  const gutter = resolveAdaptiveGutter(useWindowDimensions().width);
  const rows = useRows();
  const [state, setState] = useState<ListState>('content');
  // Holds an index, and 0 is the first record, so it is compared with undefined; a truth test
  // would keep the first record from opening.
  const [record, setRecord] = useState<number>();

  // The sample stays mounted after it is left, so an open record alone is not enough: while
  // another layer is in front, this handler must not take the back press.
  const recordShown = active && record !== undefined;
  // Registers when the record opens, so it is asked before the pages underneath.
  useEffect(() => {
    if (!recordShown) return undefined;
    // What onBackPress returns becomes the effect's cleanup, so the handler goes away when the
    // record closes, the sample leaves the front or the screen unmounts. Returning true marks the
    // press as handled, which keeps the same press from also closing the sample.
    return onBackPress(() => {
      setRecord(undefined);
      return true;
    });
  }, [recordShown]);

  // Anything but content passes an empty array to the list, which makes it show NoRows, and also
  // removes the header and footer buttons. As a const it lets TypeScript narrow state as well, so
  // NoRows can be given the state without a cast.
  const hasContent = state === 'content';
  return (
    <View style={styles.fill}>
      <PageLayer front={record === undefined}>
        <AppSafeAreaView
          edges={['top', 'right', 'bottom', 'left']}
          testID="list-scroll-screen"
          style={[styles.fill, { backgroundColor: colors.surface }]}
        >
          <AppTopAppBar
            title={text('刷新、分页与详情返回', 'ຣີເຟຣຊ ແລະ ກັບຄືນ')}
            horizontalInset={gutter}
            onBack={onBack}
          />
          <View
            style={[
              styles.column,
              {
                maxWidth: LAYOUT_TOKENS.maxWidth.settings + 2 * gutter,
                paddingHorizontal: Math.max(0, gutter - LIST_TOKENS.horizontal),
              },
            ]}
          >
            <Choices
              variant="text"
              size="small"
              options={STATES}
              chosen={state}
              onChoose={setState}
              testID="list-state"
            />
            <FlatList
              testID="list-flat"
              style={styles.fill}
              contentContainerStyle={[styles.content, !hasContent && styles.centred]}
              data={hasContent ? rows.indexes : []}
              keyExtractor={String}
              renderItem={({ item }) => <RecordRow index={item} open={setRecord} />}
              ListHeaderComponent={
                hasContent ? (
                  <AppButton
                    variant="text"
                    title={text('刷新已有内容', 'ຣີເຟຣຊ')}
                    loading={rows.running === 'refresh'}
                    testID="list-refresh"
                    onPress={() => rows.run('refresh')}
                  />
                ) : null
              }
              ListFooterComponent={
                hasContent ? (
                  <View style={styles.footer}>
                    <AppButton
                      variant="text"
                      title={text('加载更多', 'ໂຫຼດເພີ່ມ')}
                      loading={rows.running === 'more'}
                      disabled={rows.running === 'refresh'}
                      testID="list-more"
                      onPress={() => rows.run('more')}
                    />
                  </View>
                ) : null
              }
              ListEmptyComponent={hasContent ? null : <NoRows state={state} />}
              refreshControl={
                <AppRefreshControl
                  refreshing={rows.running === 'refresh'}
                  onRefresh={() => {
                    // Pulling down in the other states is ignored. The spinner follows
                    // rows.running and not the gesture, so it does not stay on when no run was
                    // started.
                    if (hasContent) rows.run('refresh');
                  }}
                />
              }
            />
          </View>
        </AppSafeAreaView>
      </PageLayer>
      {record !== undefined && (
        <DetailLayer
          title={recordTitle(record, text)}
          text={text('返回后保留列表原浏览位置。', 'ກັບຄືນໄປຈຸດເດີມ')}
          returnLabel={text('返回列表', 'ກັບຄືນ')}
          returnTestID="list-record-back"
          onBack={() => setRecord(undefined)}
          active={active}
          testID="list-record-detail"
        />
      )}
    </View>
  );
}

type Run = 'refresh' | 'more';

/** Rows that take a moment to come, one run at a time. */
function useRows() {
  // Count and running sit in one state object so that a run ends in a single update: the new count
  // appears in the same render in which running disappears.
  const [{ count, running }, setRows] = useState<{ count: number; running?: Run }>({ count: 24 });
  // Loading more turns 24 rows into 36, then 48, while a refresh puts back the count it had. Using
  // count from the render is sound because it cannot change during a run: run refuses a second
  // one. Leaving running out of the new object is what ends the run.
  useRunsFor(RUN_MS, running !== undefined, () =>
    setRows({ count: running === 'more' ? count + ROWS_PER_LOAD : count }),
  );
  // The array is rebuilt only when the count changes, so the list gets the same data reference
  // when a run starts and after a refresh.
  const indexes = useMemo(() => sequence(0, count - 1), [count]);
  // The check is made inside the updater, on the latest state, so two presses before a render
  // start one run and the first kind wins. This also covers the refresh button, which is not
  // disabled while more rows are loading. Returning the same object leaves the state unchanged.
  const run = (kind: Run) =>
    setRows((rows) => (rows.running ? rows : { count: rows.count, running: kind }));
  return { indexes, running, run };
}

/**
 * Titles count from 1 and indexes from 0, so the row with testID list-record-0 is headed as record
 * 1. The row and its detail page share this function and so cannot disagree.
 */
const recordTitle = (index: number, text: TextChooser) =>
  text(`示例记录 ${index + 1}`, `ລາຍການ ${index + 1}`);

/**
 * Takes the index in open, and not a ready-made callback for each row, so the same function can be
 * passed to all rows.
 */
interface RecordRowProps {
  index: number;
  open: (index: number) => void;
}

/**
 * Both props stay equal between renders of the list, the index being a number and open a state
 * setter that React keeps stable. Memo can therefore skip the rows already shown when a run starts
 * or more rows arrive.
 */
const RecordRow = memo(function RecordRow({ index, open }: RecordRowProps) {
  const { text } = useText();
  return (
    <AppListItem
      kind="navigation"
      title={recordTitle(index, text)}
      description={text('打开详情后返回，保留浏览位置。', 'ກັບຄືນແລ້ວຍັງຢູ່ຈຸດເດີມ')}
      testID={`list-record-${index}`}
      onPress={() => open(index)}
    />
  );
});

function NoRows({ state }: { state: Exclude<ListState, 'content'> }) {
  const { pick } = useText();
  // Typed by the state prop, so a further list state without a message fails the type check.
  // Content is excluded, since the list then has rows to show.
  const messages: Record<typeof state, TextPair> = {
    loading: ['正在加载…', 'ກຳລັງໂຫຼດ…'],
    empty: ['暂无记录', 'ຍັງບໍ່ມີລາຍການ'],
    error: ['内容加载失败', 'ໂຫຼດບໍ່ສຳເລັດ'],
  };
  // The polite live region lets a screen reader read out the new message when the state changes.
  // Only loading adds an indicator; the other two states show text alone.
  return (
    <View aria-live="polite" testID="list-empty-state" style={styles.noRows}>
      {state === 'loading' && <DelayedActivityIndicator />}
      <AppText center>{pick(messages[state])}</AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { flex: 1, width: '100%', alignSelf: 'center' },
  content: { paddingBottom: LAYOUT_TOKENS.contentEnd },
  centred: { flexGrow: 1, justifyContent: 'center' },
  footer: { minHeight: LIST_TOKENS.height.triple, padding: LAYOUT_TOKENS.spacing.content },
  noRows: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: LIST_TOKENS.height.triple,
    padding: LAYOUT_TOKENS.spacing.content,
    gap: LAYOUT_TOKENS.spacing.tight,
  },
});
