import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { textsFor } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { useClosesWithScreen } from '../../navigation/back/useClosesWithScreen';
import { NO_FOCUS_RING } from '../../platform/browserStyles';
import { HeaderButton } from '../../ui/appBar/HeaderButton';
import { FeedbackModal } from '../../ui/overlays/FeedbackModal';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import type { MaterialSymbolName } from '../../ui/symbols/materialSymbols';

interface ChatOptionsMenuProps {
  readonly isLao: boolean;
  readonly onNewChat: () => void;
  readonly onSearch: () => void;
  readonly onPresenceVisibility: (visible: boolean) => void;
}

/** The "+" of the inbox's top bar, and the menu that drops from it. */
export function ChatOptionsMenu({ isLao, ...on }: ChatOptionsMenuProps) {
  const palette = useTheme().colors.semantic.stitchChatList;
  const { text } = textsFor(isLao ? 'lo' : 'zh');
  const { top } = useSafeAreaInsets();
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  useClosesWithScreen(close);

  const entry = (icon: MaterialSymbolName, label: string, act: () => void) => (
    <AppPressable
      role="button"
      aria-label={label}
      style={styles.entry}
      onPress={() => {
        close();
        act();
      }}
    >
      <MaterialSymbol name={icon} size={20} color={palette.secondary} />
      <AppText m3Role="bodyMedium" style={[styles.label, { color: palette.heading }]}>
        {label}
      </AppText>
    </AppPressable>
  );

  return (
    <>
      <HeaderButton
        glyph="plus"
        aria-label={text('聊天选项', 'ຕົວເລືອກແຊັດ')}
        aria-expanded={open}
        testID="chat-options-button"
        onPress={() => setOpen(true)}
      />
      <FeedbackModal
        visible={open}
        transparent
        statusBarTranslucent
        animationType="fade"
        onRequestClose={close}
      >
        <Pressable
          role="button"
          aria-label={text('关闭聊天选项', 'ປິດຕົວເລືອກ')}
          onPress={close}
          style={styles.backdrop}
        />
        <View
          testID="chat-options-menu"
          style={[
            styles.panel,
            {
              marginTop: top + 52,
              backgroundColor: palette.surface,
              borderColor: palette.outline,
              boxShadow: `0 8px 24px ${palette.shadows.headingAlpha12}`,
            },
          ]}
        >
          {entry('person_add', text('开始聊天', 'ເລີ່ມແຊັດ'), on.onNewChat)}
          {entry('search', text('搜索会话', 'ຄົ້ນຫາແຊັດ'), on.onSearch)}
          <View style={[styles.divider, { backgroundColor: palette.outline }]} />
          {entry('visibility', text('显示我的在线状态', 'ສະແດງສະຖານະອອນລາຍ'), () =>
            on.onPresenceVisibility(true),
          )}
          {entry('visibility_off', text('隐藏我的在线状态', 'ເຊື່ອງສະຖານະອອນລາຍ'), () =>
            on.onPresenceVisibility(false),
          )}
        </View>
      </FeedbackModal>
    </>
  );
}

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, ...NO_FOCUS_RING },
  panel: {
    alignSelf: 'flex-end',
    minWidth: 200,
    maxWidth: '90%',
    marginRight: 12,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  entry: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  label: { flexShrink: 1 },
  divider: { height: StyleSheet.hairlineWidth, marginHorizontal: 16, marginVertical: 4 },
});
