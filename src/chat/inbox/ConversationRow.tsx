import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { FALLBACK_NAME } from './conversationRows';
import { PeerAvatar } from './PeerAvatar';
import { avatarGlyph, previewLabel, previewSymbol, rowLabel, splitAtMatch } from './rowLook';
import type { ConversationRowView, OnChatsAction } from './view';

/** The least; larger text makes a row taller. */
export const ROW_HEIGHT = 74;

interface ConversationRowProps {
  readonly c: ConversationRowView;
  readonly searchQuery?: string | undefined;
  readonly onAction: OnChatsAction;
}

export const ConversationRow = memo(function ConversationRow({
  c,
  searchQuery,
  onAction,
}: ConversationRowProps) {
  const { stitchChatList: palette, mainTabs } = useTheme().colors.semantic;
  const texts = useText();
  const isFound = searchQuery !== undefined;
  const name = c.peer.nickname || texts.text(FALLBACK_NAME.zh, FALLBACK_NAME.lo);
  const [before, match, after] = splitAtMatch(name, searchQuery ?? '');
  const nameLook = { m3Role: 'titleMedium', bold: true, isLao: hasLao(name) } as const;
  const { timeLabel } = c.last_message;
  return (
    <AppPressable
      role="button"
      aria-label={rowLabel(c, name, texts)}
      testID="chat-conversation-row"
      delayLongPress={350}
      onPress={() => onAction({ name: 'ChatList.onSelectConversation.1', item: c })}
      onLongPress={() => onAction({ name: 'ChatList.onManageConversation', item: c })}
      style={[
        styles.row,
        isFound ? styles.found : c.isPinned && { backgroundColor: mainTabs.pinnedSurface },
      ]}
    >
      <PeerAvatar
        url={c.peer.avatar}
        glyph={avatarGlyph(name)}
        size={50}
        online={c.online === true}
        dotTestID="chat-online-indicator"
      />
      <View style={[styles.texts, { borderColor: palette.outline }]}>
        <View style={styles.line}>
          <AppText
            {...nameLook}
            numberOfLines={1}
            style={[styles.name, { color: palette.heading }]}
          >
            {before}
            {match ? (
              <AppText
                {...nameLook}
                style={{ color: palette.heading, backgroundColor: palette.highlight }}
              >
                {match}
              </AppText>
            ) : null}
            {after}
          </AppText>
          {timeLabel ? (
            <AppText
              m3Role="labelSmall"
              maxFontSizeMultiplier={1.4}
              style={{ color: palette.muted }}
            >
              {timeLabel}
            </AppText>
          ) : null}
        </View>
        <View style={styles.line}>
          <Preview content={c.last_message.content} isUnread={c.unread > 0} />
          {!isFound && <Indicators row={c} />}
        </View>
      </View>
    </AppPressable>
  );
});

function Preview({ content, isUnread }: { readonly content: string; readonly isUnread: boolean }) {
  const { stitchChatList: palette, mainTabs } = useTheme().colors.semantic;
  const symbol = previewSymbol(content);
  const { label, recalled } = previewLabel(content);
  return (
    <View style={styles.preview}>
      {symbol && (
        <MaterialSymbol
          name={symbol}
          size={14}
          color={symbol === 'location_on' ? mainTabs.green : mainTabs.muted}
        />
      )}
      <AppText
        m3Role="bodyMedium"
        numberOfLines={1}
        style={[
          styles.label,
          { color: isUnread && !recalled ? palette.body : palette.muted },
          recalled && styles.recalled,
        ]}
      >
        {label}
      </AppText>
      {symbol === 'mic' && (
        <View aria-hidden style={styles.bars}>
          {[4, 9, 6].map((height) => (
            <View key={height} style={[styles.bar, { height, backgroundColor: mainTabs.green }]} />
          ))}
        </View>
      )}
    </View>
  );
}

function Indicators({ row: { unread, isPinned, isMuted } }: { readonly row: ConversationRowView }) {
  const { mainTabs } = useTheme().colors.semantic;
  const minWidth = unread > 99 ? 28 : unread > 9 ? 22 : 18;
  return (
    <>
      {isPinned && unread === 0 && (
        <MainTabIcon name="bookmark" filled size={14} color={mainTabs.muted} />
      )}
      {isMuted && (
        <View style={styles.muted}>
          <MaterialSymbol name="notifications_off" size={15} color={mainTabs.muted} />
          <View style={[styles.mutedDot, { backgroundColor: mainTabs.faint }]} />
        </View>
      )}
      {unread > 0 && (
        <View
          testID="chat-unread-badge"
          style={[styles.badge, { minWidth, backgroundColor: mainTabs.coral }]}
        >
          <AppText
            m3Role="labelSmall"
            bold
            isNum
            maxFontSizeMultiplier={1.4}
            style={{ color: mainTabs.onAccent }}
          >
            {unread > 99 ? '99+' : String(unread)}
          </AppText>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
  },
  found: { minHeight: 68, paddingHorizontal: 20 },
  texts: {
    flex: 1,
    alignSelf: 'stretch',
    justifyContent: 'center',
    gap: 2,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
  preview: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  label: { flexShrink: 1 },
  recalled: { fontStyle: 'italic', paddingRight: 3 },
  bars: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  bar: { width: 2, borderRadius: 1 },
  muted: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  mutedDot: { width: 5, height: 5, borderRadius: 3 },
  badge: {
    minHeight: 18,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
  },
});
