import { type ReactNode, use } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { AppText } from '../../design/typography/AppText';
import { hasLao } from '../../design/typography/scripts';
import { TextScalingContext } from '../../design/typography/textContexts';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppSafeAreaView } from '../../ui/layout/AppSafeAreaView';
import { AvatarCircle } from '../../ui/people/AvatarCircle';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { DatesSourceSymbol } from '../../ui/symbols/DatesSourceSymbol';
import { MaterialSymbol } from '../../ui/symbols/MaterialSymbol';
import { ChatHeaderLoadingIndicator } from '../common/ChatHeaderLoadingIndicator';
import { usePalettes } from '../conversation/usePalettes';
import type { DateHeader } from './header';

interface ChatScreenView {
  readonly conversation: {
    readonly online: boolean | null;
    readonly peer: { readonly avatar: string | null | undefined };
  };
  readonly name: string;
  readonly avatarLoading: boolean;
  readonly headerLoading: boolean;
  readonly dateHeader?: DateHeader | undefined;
  readonly body: ReactNode;
}

type ChatScreenAction = 'ChatScreen.navigation.goBack.1' | 'ChatScreen.setShowMenu.3';

interface ChatScreenProps {
  readonly view: ChatScreenView;
  readonly onAction?: (action: { readonly name: ChatScreenAction }) => void;
}

const TOP = ['top'] as const;
/** The mark leaves the title a third of the bar, in which large text would break after every word. */
const BESIDE_MARK = { allowed: true, maximum: 1, nested: false };
const MORE_GLYPHS = {
  question: 'outlined400',
  conversation: 'rounded500Filled',
  cancelled: 'outlined450',
} as const;

/** The frame of a conversation: it draws what it is given and reports the two presses of its bar. */
export function ChatScreen({ view, onAction }: ChatScreenProps) {
  const { dateHeader, headerLoading } = view;
  const { chat, date } = usePalettes();
  const { text, isLao } = useText();
  const insets = useSafeAreaInsets();
  const scaling = use(TextScalingContext);
  const title =
    dateHeader?.phase === 'question'
      ? text('申请问答', 'ຖາມຕອບກ່ອນນັດ')
      : (dateHeader?.title ?? view.name);

  return (
    <AppSafeAreaView
      edges={TOP}
      style={[styles.frame, { backgroundColor: chat.background, marginBottom: insets.bottom }]}
    >
      <TextScalingContext value={headerLoading ? BESIDE_MARK : scaling}>
        <AppTopAppBar
          title={title}
          titleTestID="chat-header-title"
          titleColor={chat.slate900}
          titleContent={dateHeader ? undefined : <PeerTitle {...view} />}
          style={{ backgroundColor: chat.white }}
          bottomBorderColor={dateHeader ? date.outline : chat.slate200}
          // A centre that is always there would halve the room of the title for good.
          centerContent={headerLoading ? <ChatHeaderLoadingIndicator loading /> : undefined}
          backAccessibilityLabel={text('返回', 'ກັບຄືນ')}
          onBack={() => onAction?.({ name: 'ChatScreen.navigation.goBack.1' })}
          action={
            <AppPressable
              role="button"
              aria-label={text('更多操作', 'ເພີ່ມເຕີມ')}
              onPress={() => onAction?.({ name: 'ChatScreen.setShowMenu.3' })}
              style={styles.more}
            >
              {dateHeader ? (
                <DatesSourceSymbol
                  name="more_horiz"
                  variant={MORE_GLYPHS[dateHeader.phase]}
                  color={chat.slate700}
                />
              ) : (
                <MaterialSymbol name="more_vert" color={chat.slate700} />
              )}
            </AppPressable>
          }
        />
      </TextScalingContext>
      {dateHeader && dateHeader.phase !== 'conversation' && (
        <View style={[styles.subtitle, { backgroundColor: chat.white }]}>
          <AppText variant="caption" colorVariant="secondary" isLao={isLao} numberOfLines={2}>
            {dateHeader.subtitle}
          </AppText>
        </View>
      )}
      {view.body}
    </AppSafeAreaView>
  );
}

function PeerTitle({ conversation: { online, peer }, name, avatarLoading }: ChatScreenView) {
  const { chat } = usePalettes();
  const { text, isLao } = useText();
  const titleLao = isLao || hasLao(name);
  const presence = online ? text('在线', 'ອອນລາຍ') : text('离线', 'ອອບລາຍ');
  const label = text(`查看${name}的资料`, `ເບິ່ງໂປຣໄຟລ໌ ${name}`);
  return (
    <AppPressable
      role="button"
      disabled
      aria-label={online === null ? label : `${label}，${presence}`}
      style={styles.peer}
    >
      <View>
        <AvatarCircle url={peer.avatar} size={32} fallbackGlyph={name} loading={avatarLoading} />
        {online !== null && (
          <View
            aria-hidden
            style={[
              styles.dot,
              { backgroundColor: online ? chat.primary : chat.slate400, borderColor: chat.white },
            ]}
          />
        )}
      </View>
      <AppText
        bold
        role="heading"
        accessibilityLabel={name}
        testID="chat-header-title"
        numberOfLines={1}
        style={[styles.name, { color: chat.slate900, lineHeight: titleLao ? 30 : 26 }]}
      >
        {name}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  more: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  subtitle: { paddingHorizontal: 16, paddingVertical: 6 },
  peer: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flexShrink: 1, fontSize: 18 },
  dot: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
  },
});
