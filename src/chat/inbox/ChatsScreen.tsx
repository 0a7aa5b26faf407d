import { memo, type RefObject, useCallback, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { dismissKeyboard } from '../../platform/keyboard';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { HeaderButton } from '../../ui/appBar/HeaderButton';
import { titleMetrics } from '../../ui/appBar/titleMetrics';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { ChatHeaderLoadingIndicator } from '../common/ChatHeaderLoadingIndicator';
import { ChatList } from './ChatList';
import { ChatEmptyState, InboxSkeleton, LoginPrompt, UnavailableState } from './InboxStates';
import { OnlineStrip } from './OnlineStrip';
import { SearchField } from './search/SearchField';
import { SearchResults } from './search/SearchResults';
import { useSearchText } from './search/useSearchText';
import type { ChatsScreenView, OnChatsAction } from './view';

interface ChatsScreenProps {
  readonly view: ChatsScreenView;
  readonly onAction?: OnChatsAction;
}

const TITLE_TEST_ID = 'chats-header-title';

const ignore: OnChatsAction = () => {};

/** Draws the inbox or its search, and reports what the person does. */
export function ChatsScreen({ view, onAction: handler = ignore }: ChatsScreenProps) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { searchPage = false, loggedIn, loading, availability, list } = view;
  const latest = useLatest(handler);
  const onAction = useCallback<OnChatsAction>((action) => latest.current(action), []);
  const search = useSearchText((value) =>
    onAction({ name: 'ChatsScreen.onSearchText', values: [value] }),
  );
  // Outlives the list, which the skeleton replaces during a hard refresh.
  const offset = useRef(0);

  const hasStrip = !searchPage && loggedIn && !availability;

  function body() {
    if (!loggedIn) {
      return <LoginPrompt onSignIn={() => onAction({ name: 'ChatsScreen.navigate.Auth' })} />;
    }
    if (loading) return <InboxSkeleton />;
    if (availability) return <UnavailableState />;
    if (searchPage) return <SearchResults view={view} search={search} onAction={onAction} />;
    if (list.length === 0) {
      return <ChatEmptyState onNewChat={() => onAction({ name: 'ChatsScreen.onNewChat' })} />;
    }
    const { footer, initialAnchor } = view;
    return <Inbox {...{ list, footer, initialAnchor, offset, onAction }} />;
  }

  return (
    <ScreenContainer style={{ backgroundColor: palette.surface }}>
      <TopBar view={view} onAction={onAction} />
      {searchPage && loggedIn && <SearchField search={search} />}
      {(loading || list.length === 0) && hasStrip && (
        <OnlineStrip rows={list} onAction={onAction} />
      )}
      {view.feedback}
      {body()}
    </ScreenContainer>
  );
}

interface InboxProps extends Pick<ChatsScreenView, 'list' | 'footer' | 'initialAnchor'> {
  readonly offset: RefObject<number>;
  readonly onAction: OnChatsAction;
}

/** A read that begins or ends, or a change of tab, draws only the top bar again. */
const Inbox = memo(function Inbox({ list, footer, initialAnchor, offset, onAction }: InboxProps) {
  return (
    <ChatList
      view={{
        conversations: list,
        header: <OnlineStrip rows={list} onAction={onAction} />,
        footer,
        initialScrollOffset: offset.current,
        initialAnchor,
      }}
      onAction={(action) => {
        if (action.name === 'ChatList.onScroll') offset.current = action.values[0];
        else onAction(action);
      }}
    />
  );
});

function TopBar({ view, onAction }: Required<ChatsScreenProps>) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text, isLao } = useText();
  const title = text('消息', 'ຂໍ້ຄວາມ');
  const bar = {
    title,
    titleTestID: TITLE_TEST_ID,
    isLao,
    style: { backgroundColor: palette.surface },
    ...(view.headerLoading && {
      centerContent: <ChatHeaderLoadingIndicator loading />,
      // Beside the mark, a title in large text would be broken in the middle of its word.
      titleContent: (
        <AppText
          role="heading"
          m3Role="titleLarge"
          numberOfLines={1}
          maxFontSizeMultiplier={1.1}
          testID={TITLE_TEST_ID}
          style={titleMetrics(isLao)}
        >
          {title}
        </AppText>
      ),
    }),
  };
  if (view.searchPage) {
    return (
      <AppTopAppBar
        {...bar}
        backAccessibilityLabel={text('取消搜索', 'ຍົກເລີກ')}
        onBack={() => {
          dismissKeyboard();
          onAction({ name: 'ChatsScreen.onSearchCancel' });
        }}
      />
    );
  }
  const unavailable = view.availability !== undefined;
  return (
    <AppTopAppBar
      {...bar}
      variant="tab"
      appearance="mainTab"
      action={
        <>
          {view.loggedIn && (
            <HeaderButton
              glyph="search"
              aria-label={text('搜索会话昵称', 'ຄົ້ນຫາຊື່')}
              disabled={unavailable}
              onPress={() => onAction({ name: 'ChatsScreen.onSearchOpen' })}
            />
          )}
          {view.headerAction ??
            (unavailable && (
              <MaterialSymbol
                name="more_vert"
                size={20}
                color={palette.muted}
                style={styles.mark}
              />
            ))}
        </>
      }
    />
  );
}

const styles = StyleSheet.create({ mark: { width: 36 } });
