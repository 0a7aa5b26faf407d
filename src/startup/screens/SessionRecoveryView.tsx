/*
 * Draws the screen for a stored sign-in that could not be brought back, in two forms: waiting for
 * a connection, or unable to read the phone's store. One flag picks the texts, the picture and
 * whether the badge about the kept sign-in appears. Both forms end in the same button, which calls
 * the sign-out handed in and reports a failure in an alert. The view changes no session itself, so
 * moving on from this screen is up to its owner.
 */
import Lock from 'lucide-react-native/icons/lock';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useI18n } from '../../core/i18n/context';
import { useTheme } from '../../design/theme/ThemeProvider';
import { AppText } from '../../design/typography/AppText';
import { showAlert } from '../../platform/alert';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { AppButton } from '../../ui/button/AppButton';
import { AppScrollView } from '../../ui/layout/AppScrollView';
import { ScreenContainer } from '../../ui/layout/ScreenContainer';

/**
 * Both languages need the same keys, since the view picks a language and reads its texts without a
 * fallback. The button's label and the failure text serve both forms of the screen. The lines also
 * serve as React keys, so the two lines of one form must differ.
 */
const COPY = {
  zh: {
    heading: '连接未恢复',
    title: '暂时无法恢复登录',
    network: '连接恢复后将自动加载',
    saved: '登录信息仍安全保存在本机',
    badge: '登录信息已安全保留',
    signOut: '退出并重新登录',
    failure: '操作未完成，请重试',
    unreadable: {
      heading: '需要重新登录',
      title: '无法读取登录信息',
      lines: ['手机的安全存储打不开', '重新登录后即可继续使用'],
    },
  },
  lo: {
    heading: 'ຍັງເຊື່ອມຕໍ່ບໍ່ໄດ້',
    title: 'ກູ້ຄືນການເຂົ້າລະບົບຍັງບໍ່ສຳເລັດ',
    network: 'ຈະໂຫຼດອັດຕະໂນມັດເມື່ອເຊື່ອມຕໍ່ຄືນ',
    saved: 'ຂໍ້ມູນເຂົ້າລະບົບຍັງຖືກເກັບໄວ້ໃນເຄື່ອງ',
    badge: 'ຂໍ້ມູນເຂົ້າລະບົບຖືກເກັບໄວ້ຢ່າງປອດໄພ',
    signOut: 'ອອກ ແລະ ເຂົ້າລະບົບໃໝ່',
    failure: 'ກະລຸນາລອງໃໝ່',
    unreadable: {
      heading: 'ຕ້ອງເຂົ້າລະບົບໃໝ່',
      title: 'ອ່ານຂໍ້ມູນເຂົ້າລະບົບບໍ່ໄດ້',
      lines: ['ບ່ອນເກັບທີ່ປອດໄພຂອງໂທລະສັບເປີດບໍ່ໄດ້', 'ເຂົ້າລະບົບໃໝ່ແລ້ວໃຊ້ຕໍ່ໄດ້'],
    },
  },
} as const;

interface SessionRecoveryViewProps {
  /**
   * May reject: the view catches that and tells the person. What it resolves to is ignored.
   */
  readonly signOut: () => Promise<unknown>;
  /** The phone does not give the stored sign-in out, so no connection will bring it back. */
  readonly unreadable?: boolean;
}

/**
 * The stored sign-in could not be confirmed yet. Whoever shows this keeps trying, so all a person
 * can do here is give up and sign in anew.
 */
export function SessionRecoveryView({ signOut, unreadable = false }: SessionRecoveryViewProps) {
  const { lang } = useI18n();
  const colors = useTheme().colors.semantic.sessionRecovery;
  // The button keeps at least 32 below it: an inset of 20 still gives 32, one of 48 gives 48.
  const { bottom } = useSafeAreaInsets();
  const copy = COPY[lang];
  // Either way the result has a heading, a title and lines, so the markup reads them without
  // asking again which form it draws. An unreadable store must not show the network and saved
  // lines, as they promise automatic loading and a kept sign-in.
  const told = unreadable ? copy.unreadable : { ...copy, lines: [copy.network, copy.saved] };
  const Picture = unreadable ? Lock : WifiOff;

  // The button is busy until this settles, so a second press starts nothing.
  const leave = async () => {
    try {
      await signOut();
    } catch {
      // Because the error ends here, the promise given to the button resolves after a failed
      // sign-out too, and the person can press again.
      showAlert(copy.failure);
    }
  };
  return (
    <ScreenContainer testID="session-retry" style={{ backgroundColor: colors.surface }}>
      <AppTopAppBar
        title={told.heading}
        titleColor={colors.heading}
        bottomBorderColor={colors.divider}
        style={{ backgroundColor: colors.surface }}
      />
      <AppScrollView contentContainerStyle={styles.content}>
        <View style={styles.block}>
          <View aria-hidden style={[styles.tile, { backgroundColor: colors.iconSurface }]}>
            <Picture size={36} color={colors.icon} />
          </View>
          <AppText
            bold
            center
            accessibilityRole="header"
            style={[styles.title, { color: colors.heading }]}
          >
            {told.title}
          </AppText>
          {told.lines.map((line) => (
            <AppText key={line} center style={[styles.line, { color: colors.secondary }]}>
              {line}
            </AppText>
          ))}
          {!unreadable && (
            <View
              style={[
                styles.badge,
                { backgroundColor: colors.badgeSurface, borderColor: colors.badgeBorder },
              ]}
            >
              <View aria-hidden>
                <Lock size={15} color={colors.badgeText} />
              </View>
              <AppText medium center style={[styles.badgeText, { color: colors.badgeText }]}>
                {copy.badge}
              </AppText>
            </View>
          )}
        </View>
        <View style={{ paddingBottom: Math.max(bottom, 32) }}>
          <AppButton
            variant="ghost"
            shape="rounded"
            fullWidth={false}
            title={copy.signOut}
            onPress={leave}
            testID="session-recovery-sign-out"
            style={styles.signOut}
            labelStyle={{ color: colors.icon, fontSize: 15, fontWeight: '400' }}
          />
        </View>
      </AppScrollView>
    </ScreenContainer>
  );
}

/**
 * The content grows to the full height and the block takes what the button leaves, which centres
 * the message and keeps the button at the bottom; longer text makes the page scroll instead. The
 * badge's radius is far above half its height, which gives round ends, and its text may shrink so
 * that it wraps beside the icon.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingHorizontal: 24 },
  block: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 24 },
  tile: {
    width: 72,
    height: 72,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { marginTop: 20, marginBottom: 8, fontSize: 22, lineHeight: 30 },
  line: { fontSize: 14, lineHeight: 23 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginTop: 20,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 999,
  },
  badgeText: { flexShrink: 1, fontSize: 12.5, lineHeight: 18 },
  signOut: { alignSelf: 'center' },
});
