import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { searchKey } from '../../../core/i18n/laoSpelling';
import { useText } from '../../../core/i18n/useText';
import { useTheme } from '../../../design/theme/ThemeProvider';
import { AppText } from '../../../design/typography/AppText';
import { AppButton } from '../../../ui/button/AppButton';
import { DelayedActivityIndicator } from '../../../ui/states/DelayedActivityIndicator';
import { MaterialSymbol } from '../../../ui/symbols/MaterialSymbol';
import { ChatList } from '../ChatList';
import { InboxPanel } from '../InboxStates';
import type { ChatsScreenView, OnChatsAction } from '../view';
import type { SearchText } from './useSearchText';

interface SearchResultsProps {
  readonly view: ChatsScreenView;
  readonly search: SearchText;
  readonly onAction: OnChatsAction;
}

/** What stands under the search field. "Nothing found" is said only when nothing can still come. */
export function SearchResults({ view, search, onAction }: SearchResultsProps) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text } = useText();
  const { query } = search;
  const matches = useMemo(
    () => view.list.filter((row) => searchKey(row.peer.nickname).includes(query)),
    [view.list, query],
  );

  if (query === '') return <SearchPrompt typed={search.text.trim()} />;
  if (matches.length > 0) {
    return (
      <>
        {!view.headerLoading && (
          <StatusLine count={view.searchLoading ? null : matches.length} onClear={search.clear} />
        )}
        <ChatList view={{ conversations: matches, searchQuery: query }} onAction={onAction} />
      </>
    );
  }
  if (view.searchLoading || view.searchError || view.namesIncomplete || view.headerLoading) {
    return (
      <DelayedActivityIndicator
        networkRead
        size="large"
        color={palette.primary}
        style={styles.waiting}
      />
    );
  }
  return (
    <InboxPanel
      symbol="search_off"
      title={text('未找到相关会话昵称', 'ບໍ່ພົບຊື່ການສົນທະນາທີ່ກົງກັນ')}
      description={text(
        '没有匹配到包含该昵称的普通会话，请检查输入的名称。',
        'ບໍ່ມີການສົນທະນາທົ່ວໄປທີ່ມີຊື່ນີ້, ກະລຸນາກວດສອບຊື່ທີ່ປ້ອນ.',
      )}
      action={{ title: text('清空搜索词', 'ລຶບຄຳຄົ້ນຫາ'), onPress: search.clear }}
    />
  );
}

function SearchPrompt({ typed }: { readonly typed: string }) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text } = useText();
  const wish = (name: string) =>
    typed
      ? text(`查找昵称包含 ${name} 的会话`, `ຄົ້ນຫາຊື່ທີ່ມີ ${name}`)
      : text('请输入要查找的会话好友昵称', 'ກະລຸນາປ້ອນຊື່ການສົນທະນາທີ່ຕ້ອງການຄົ້ນຫາ');
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      <View accessible aria-live="polite" aria-label={wish(typed)} style={styles.prompt}>
        <AppText m3Role="labelMedium" style={{ color: palette.muted }}>
          {text('输入会话昵称检索中...', 'ກຳລັງຄົ້ນຫາຊື່ການສົນທະນາ...')}
        </AppText>
        <View style={[styles.card, { backgroundColor: palette.primarySoft }]}>
          <MaterialSymbol name="search" size={22} color={palette.primaryInk} />
          <AppText m3Role="bodyMedium" medium style={[styles.fills, { color: palette.heading }]}>
            {wish(`“${typed}”`)}
          </AppText>
        </View>
        <AppText m3Role="bodySmall" style={{ color: palette.muted }}>
          {text('输入完整或部分昵称，查找已有会话。', 'ພິມຊື່ເຕັມ ຫຼື ບາງສ່ວນເພື່ອຄົ້ນຫາການສົນທະນາ.')}
        </AppText>
      </View>
    </ScrollView>
  );
}

/** The count is null while pages are still being read. */
function StatusLine({
  count,
  onClear,
}: {
  readonly count: number | null;
  readonly onClear: () => void;
}) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text } = useText();
  return (
    <View style={styles.status}>
      {count === null && <DelayedActivityIndicator networkRead color={palette.primary} />}
      <AppText
        m3Role="labelMedium"
        aria-live="polite"
        style={[styles.fills, { color: palette.muted }]}
      >
        {count === null
          ? text('正在继续搜索…', 'ກຳລັງຄົ້ນຫາ…')
          : text(`匹配的会话 (${count})`, `ການສົນທະນາທີ່ກົງກັນ (${count})`)}
      </AppText>
      {count !== null && (
        <AppButton
          title={text('清空输入', 'ລ້າງ')}
          accessibilityLabel={text('清空输入', 'ລ້າງຂໍ້ຄວາມ')}
          variant="text"
          size="small"
          onPress={onClear}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fills: { flex: 1 },
  waiting: { flex: 1 },
  prompt: { gap: 12, padding: 16 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: 16 },
  status: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 20,
    paddingRight: 8,
  },
});
