import { ScrollView, StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useNetworkState } from '../../core/network/useNetworkState';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { AppButton } from '../../ui/button/AppButton';
import { StateView } from '../../ui/states/StateView';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';

interface InboxPanelProps {
  readonly symbol: MaterialSymbolName;
  readonly title: string;
  readonly description?: string;
  readonly action?: {
    readonly title: string;
    readonly symbol?: MaterialSymbolName;
    readonly onPress: () => void;
  };
  readonly testID?: string;
}

/** Says in the list's place why there is none. It scrolls where large text needs the room. */
export function InboxPanel({ symbol, title, description, action, testID }: InboxPanelProps) {
  const palette = useTheme().colors.semantic.stitchChatList;
  return (
    <ScrollView
      testID={testID}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.panel}
    >
      <View style={[styles.disc, { backgroundColor: palette.primarySoft }]}>
        <MaterialSymbol name={symbol} size={40} color={palette.primary} />
      </View>
      <AppText role="heading" m3Role="titleMedium" bold center style={{ color: palette.heading }}>
        {title}
      </AppText>
      {description ? (
        <AppText m3Role="bodyMedium" center style={{ color: palette.muted }}>
          {description}
        </AppText>
      ) : null}
      {action && (
        <AppButton
          title={action.title}
          fullWidth={false}
          leadingIcon={
            action.symbol && (
              <MaterialSymbol name={action.symbol} size={20} color={palette.onPrimary} />
            )
          }
          onPress={action.onPress}
          style={styles.action}
        />
      )}
    </ScrollView>
  );
}

export function LoginPrompt({ onSignIn }: { readonly onSignIn: () => void }) {
  const { text } = useText();
  return (
    <InboxPanel
      symbol="forum"
      title={text('登录后开启聊天', 'ເຂົ້າລະບົບເພື່ອແຊັດ')}
      action={{ title: text('登录 / 注册', 'ເຂົ້າລະບົບ'), onPress: onSignIn }}
    />
  );
}

export function UnavailableState() {
  const { text } = useText();
  return (
    <InboxPanel
      symbol="cloud_sync"
      title={text('聊天暂不可用', 'ແຊັດຍັງໃຊ້ບໍ່ໄດ້')}
      description={text('暂时无法使用聊天。', 'ຕອນນີ້ຍັງໃຊ້ແຊັດບໍ່ໄດ້.')}
    />
  );
}

export function ChatEmptyState({ onNewChat }: { readonly onNewChat: () => void }) {
  const { text } = useText();
  return (
    <InboxPanel
      testID="chat-empty-state"
      symbol="forum"
      title={text('暂无聊天消息，去结识新朋友吧', 'ຍັງບໍ່ມີຂໍ້ຄວາມ, ໄປຮູ້ຈັກໝູ່ໃໝ່ກັນເທາະ')}
      description={text(
        '你还没有收到或发送任何消息。浏览友集动态或通过语言交流结识同频伙伴。',
        'ທ່ານຍັງບໍ່ໄດ້ຮັບ ຫຼື ສົ່ງຂໍ້ຄວາມໃດໆ. ສຳຫຼວດໝູ່ເພື່ອນເພື່ອພົບໝູ່ໃໝ່.',
      )}
      action={{ title: text('开始聊天', 'ເລີ່ມສົນທະນາ'), symbol: 'person_add', onPress: onNewChat }}
    />
  );
}

const MESSAGE_WIDTHS = ['82%', '64%', '90%', '56%', '76%', '68%'] as const;

export function InboxSkeleton() {
  const shape = { backgroundColor: useTheme().colors.semantic.stitchChatList.fill };
  const { text } = useText();
  const offline = useNetworkState().connectivity === 'offline';
  if (offline) return <StateView kind="loading" />;

  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-label={text('正在加载会话', 'ກຳລັງໂຫຼດ')}
      aria-busy
      style={styles.skeleton}
    >
      {MESSAGE_WIDTHS.map((width) => (
        <View key={width} style={styles.row}>
          <View style={[styles.avatar, shape]} />
          <View style={styles.bars}>
            <View style={[styles.bar, styles.name, shape]} />
            <View style={[styles.bar, { width }, shape]} />
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 32 },
  disc: {
    width: 88,
    height: 88,
    borderRadius: 44,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 12,
  },
  action: { alignSelf: 'center', marginTop: 16 },
  skeleton: { flex: 1, overflow: 'hidden' },
  row: { height: 74, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  avatar: { width: 50, height: 50, borderRadius: 25 },
  bars: { flex: 1, gap: 12 },
  bar: { height: 12, borderRadius: 6 },
  name: { width: '36%' },
});
