import { memo, type ReactNode, useDeferredValue } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useFontScale } from '../../design/typography/useFontScale';
import { firstGlyph } from '../../ui/people/avatar';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { PeerAvatar } from './PeerAvatar';
import type { ConversationRowView, OnChatsAction } from './view';

interface OnlineStripProps {
  readonly rows: readonly ConversationRowView[];
  readonly onAction: OnChatsAction;
}

/** Who of the people in the inbox is online now. */
export const OnlineStrip = memo(function OnlineStrip({ rows, onAction }: OnlineStripProps) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text } = useText();
  const online = rows.filter((row) => row.online === true);
  // The strip has its height without them, so they can leave the first turn to the inbox's rows.
  const showsPeople = useDeferredValue(true, false);
  const findPartner = () => onAction({ name: 'ChatsScreen.onFindPartner' });
  return (
    <View testID="chat-online-partners" style={[styles.strip, { borderColor: palette.divider }]}>
      <View style={styles.head}>
        <View style={styles.titles}>
          <AppText role="heading" m3Role="titleSmall" bold style={{ color: palette.heading }}>
            {text('在线语伴', 'ຄູ່ພາສາອອນລາຍ')}
          </AppText>
          <AppText m3Role="bodySmall" style={{ color: palette.muted }}>
            {text(`· ${online.length} 人`, `· ${online.length} ຄົນ`)}
          </AppText>
        </View>
        <AppPressable
          role="button"
          aria-label={text('查看全部语伴', 'ເບິ່ງຄູ່ພາສາທັງໝົດ')}
          hitSlop={4}
          onPress={findPartner}
          style={styles.all}
        >
          <AppText m3Role="labelMedium" style={{ color: palette.primaryInk }}>
            {text('查看全部', 'ເບິ່ງທັງໝົດ')}
          </AppText>
        </AppPressable>
      </View>
      <FlatList
        horizontal
        data={showsPeople ? online : null}
        keyExtractor={(row) => row.conversation_id}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.people}
        ListHeaderComponent={
          <Entry
            caption={text('找语伴', 'ຫາຄູ່')}
            label={text('找语伴', 'ຫາຄູ່ພາສາ')}
            onPress={findPartner}
          >
            <View style={[styles.add, { borderColor: palette.primary }]}>
              <MainTabIcon name="plus" color={palette.primaryInk} />
            </View>
          </Entry>
        }
        renderItem={({ item }) => (
          <Entry
            caption={item.peer.nickname}
            label={item.peer.nickname || text('在线语伴', 'ຄູ່ພາສາ')}
            onPress={() => onAction({ name: 'ChatList.onSelectConversation.1', item })}
          >
            <PeerAvatar
              url={item.peer.avatar}
              glyph={firstGlyph(item.peer.nickname) || '?'}
              size={48}
              online
            />
          </Entry>
        )}
      />
    </View>
  );
});

interface EntryProps {
  readonly caption: string;
  readonly label: string;
  readonly onPress: () => void;
  readonly children: ReactNode;
}

function Entry({ caption, label, onPress, children }: EntryProps) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const width = 68 * Math.min(1.4, Math.max(1, useFontScale()));
  return (
    <AppPressable
      role="button"
      aria-label={label}
      onPress={onPress}
      style={[styles.entry, { width }]}
    >
      {children}
      <AppText
        m3Role="labelSmall"
        center
        numberOfLines={1}
        style={[styles.caption, { color: palette.secondary }]}
      >
        {caption}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  strip: { paddingBottom: 8, borderBottomWidth: 6 },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 8,
  },
  titles: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 4,
  },
  all: { minHeight: 40, justifyContent: 'center', paddingHorizontal: 8, borderRadius: 8 },
  people: { paddingHorizontal: 7 },
  entry: { alignItems: 'center', gap: 4, padding: 4, borderRadius: 12 },
  caption: { alignSelf: 'stretch' },
  add: {
    width: 48,
    height: 48,
    borderRadius: 24,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
