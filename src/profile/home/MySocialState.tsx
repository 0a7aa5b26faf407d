/*
 * Draws the panel that stands where content would be: an icon, a title, a text and up to two
 * buttons, or a loading skeleton. `STATES` holds the icon and the Chinese and Lao wording for each
 * kind, and `MySocialState` looks the kind up and picks the language. Callers supply the kind, the
 * callbacks and the button state; no state is kept here.
 */
import EyeOff from 'lucide-react-native/icons/eye-off';
import LockKeyhole from 'lucide-react-native/icons/lock-keyhole';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import UserRound from 'lucide-react-native/icons/user-round';
import UsersRound from 'lucide-react-native/icons/users-round';
import WifiOff from 'lucide-react-native/icons/wifi-off';
import { StyleSheet, View } from 'react-native';
import { type TextPair, useText } from '../../core/i18n/useText';
import { useTheme } from '../../design/theme/ThemeProvider';
import { Text } from '../../social/kit/Text';
import { MySocialButton } from './MySocialButton';

interface StateCopy {
  readonly Icon: typeof EyeOff;
  readonly title: TextPair;
  /**
   * May contain line breaks, to split the text where the wording wants it.
   */
  readonly text: TextPair;
  /**
   * Null leaves out the main button, as for 'error'.
   */
  readonly action: TextPair | null;
}

/**
 * `satisfies` checks each entry against `StateCopy` while the keys stay literal, and the `kind`
 * prop takes its union from those keys. A new entry therefore becomes a valid kind without further
 * edits.
 */
const STATES = {
  new: {
    Icon: UserRound,
    title: ['建立你的社交主页', 'ສ້າງໂປຣໄຟລ໌ສັງຄົມ'],
    text: ['添加照片和简介，\n让新朋友认识你。', 'ເພີ່ມຮູບ ແລະ ຄຳແນະນຳ\nເພື່ອໃຫ້ໝູ່ໃໝ່ຮູ້ຈັກເຈົ້າ.'],
    action: ['创建社交资料', 'ສ້າງໂປຣໄຟລ໌'],
  },
  empty: {
    Icon: NotebookPen,
    title: ['还没有动态', 'ຍັງບໍ່ມີໂພສ'],
    text: ['分享你的第一条日常，\n从一句问候开始。', 'ແບ່ງປັນຊີວິດປະຈຳວັນ\nເລີ່ມດ້ວຍຄຳທັກທາຍ.'],
    action: ['发布动态', 'ສ້າງໂພສ'],
  },
  error: {
    Icon: WifiOff,
    title: ['暂时无法加载', 'ໂຫຼດບໍ່ສຳເລັດ'],
    text: ['暂时无法读取内容。', 'ຍັງອ່ານເນື້ອຫາບໍ່ໄດ້.'],
    action: null,
  },
  access: {
    Icon: LockKeyhole,
    title: ['登录后查看我的社交', 'ເຂົ້າລະບົບເພື່ອເບິ່ງ'],
    text: ['登录后管理资料和动态。', 'ຈັດການໂປຣໄຟລ໌ ແລະ ໂພສ.'],
    action: ['登录', 'ເຂົ້າລະບົບ'],
  },
  draft: {
    Icon: UsersRound,
    title: ['让新朋友认识你', 'ໃຫ້ໝູ່ໃໝ່ຮູ້ຈັກເຈົ້າ'],
    text: ['完善社交资料，即可开始互动。', 'ຕື່ມໂປຣໄຟລ໌ໃຫ້ຄົບ\nແລ້ວເລີ່ມໂຕ້ຕອບໄດ້.'],
    action: ['完善社交资料', 'ຕື່ມໂປຣໄຟລ໌'],
  },
  closed: {
    Icon: EyeOff,
    title: ['社交已关闭', 'ປິດສັງຄົມແລ້ວ'],
    text: ['资料和历史仍保留。\n恢复后可继续完善资料。', 'ຂໍ້ມູນ ແລະ ປະຫວັດຍັງຢູ່.\nຟື້ນຟູແລ້ວຕື່ມໂປຣໄຟລ໌ໄດ້.'],
    action: ['恢复社交', 'ຟື້ນຟູສັງຄົມ'],
  },
} as const satisfies Record<string, StateCopy>;

interface MySocialStateProps {
  readonly kind: keyof typeof STATES | 'loading';
  readonly onAction?: () => void;
  /** Adds a second button. */
  readonly onHistory?: () => void;
  /**
   * Acts on the main button only, as `loading` does; the history button ignores both.
   */
  readonly disabled?: boolean;
  readonly loading?: boolean;
}

/** What stands in place of content on the social home. */
export function MySocialState({
  kind,
  onAction,
  onHistory,
  disabled,
  loading,
}: MySocialStateProps) {
  const { text: t, pick, isLao } = useText();
  const { surfaceContainer, primary } = useTheme().colors;
  // 'loading' has no entry in `STATES`, so it must leave before the lookup. The hooks stay above
  // this return because they have to run on every render, whatever the kind.
  if (kind === 'loading') return <Skeleton />;

  const { Icon, title, text, action } = STATES[kind];
  // For a draft the second button is a ghost one that offers to return to the community; for other
  // kinds it offers the user's data and history. The press calls `onHistory` in both cases.
  const isDraft = kind === 'draft';
  return (
    <View testID={`social-me-state-${kind}`} style={styles.state}>
      <View style={[styles.tile, { backgroundColor: surfaceContainer }]}>
        <Icon size={32} strokeWidth={2} color={primary} />
      </View>
      <Text
        role="heading"
        variant="h2"
        bold
        center
        style={{ marginTop: 32, lineHeight: isLao ? 30 : 28 }}
      >
        {pick(title)}
      </Text>
      <Text center colorVariant="secondary" style={isLao ? styles.laoText : styles.chineseText}>
        {pick(text)}
      </Text>
      <View style={[styles.buttons, { marginTop: isLao ? 58 : 56 }]}>
        {action && (
          <MySocialButton
            title={pick(action)}
            onPress={() => onAction?.()}
            disabled={disabled}
            loading={loading}
          />
        )}
        {onHistory && (
          <MySocialButton
            variant={isDraft ? 'ghost' : 'secondary'}
            title={
              isDraft
                ? t('稍后再说，返回社区', 'ໄວ້ພາຍຫຼັງ, ກັບໄປຊຸມຊົນ')
                : t('查看我的资料与历史', 'ເບິ່ງຂໍ້ມູນຂອງຂ້ອຍ')
            }
            onPress={onHistory}
          />
        )}
      </View>
    </View>
  );
}

/**
 * `accessible` makes the blocks and the text one element for a screen reader, announced with
 * `label`. The blocks with their gaps add up to 130 + 54 + 40 + 266 = 490, and the visible label
 * follows 30 below.
 */
function Skeleton() {
  const label = useText().text('正在加载…', 'ກຳລັງໂຫຼດ…');
  const { surfaceContainer: block, outlineVariant: bar } = useTheme().colors;
  return (
    <View accessible role="progressbar" aria-label={label} testID="social-me-state-loading">
      <View style={{ height: 130, borderRadius: 16, backgroundColor: block }} />
      <View
        style={{ marginTop: 28, height: 26, width: 130, borderRadius: 8, backgroundColor: bar }}
      />
      <View style={{ marginTop: 20, height: 20, borderRadius: 6, backgroundColor: bar }} />
      <View style={{ marginTop: 86, height: 180, borderRadius: 16, backgroundColor: block }} />
      <Text center colorVariant="secondary" style={{ marginTop: 30 }}>
        {label}
      </Text>
    </View>
  );
}

/**
 * The minimum heights hold two lines of text, 2 * 20 = 40 within 42 for Chinese and 2 * 26 = 52
 * for Lao, so the buttons sit equally low under a text of one line or two.
 */
const styles = StyleSheet.create({
  state: { paddingTop: 40 },
  tile: {
    width: 64,
    height: 64,
    borderRadius: 20,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
  },
  chineseText: { marginTop: 27, minHeight: 42, lineHeight: 20 },
  laoText: { marginTop: 43, minHeight: 52, fontSize: 16, lineHeight: 26 },
  buttons: { gap: 12 },
});
