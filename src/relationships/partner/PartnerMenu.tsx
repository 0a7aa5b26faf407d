/*
 * Builds the drawer of actions for a partner's profile: the identity with a copyable id on top,
 * then groups for report and block, for settings not open yet, and for the buttons passed as
 * children. It knows nothing of the relationship itself; what the block row says and does comes in
 * through `block`. The rows share one shape in MenuRow, and the id line alone keeps state, the
 * result of the last copy.
 */
import Ban from 'lucide-react-native/icons/ban';
import Copy from 'lucide-react-native/icons/copy';
import Pencil from 'lucide-react-native/icons/pencil';
import TriangleAlert from 'lucide-react-native/icons/triangle-alert';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { ReportButton } from '../../discovery/posts/ReportButton';
import { MenuDrawer } from '../../profile/menu/MenuDrawer';
import {
  PROFILE_MENU_AVATAR_SIZE,
  ProfileMenuIdentity,
} from '../../profile/menu/ProfileMenuIdentity';
import { MySocialAvatar } from '../../profile/visuals/MySocialAvatar';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { Text } from '../../social/kit/Text';
import { useSocialText } from '../../social/kit/useSocialText';
import { useCopy } from '../../ui/copy/useCopy';
import { RowSwitch } from '../../ui/lists/RowSwitch';
import { AppPressable, type AppPressableProps } from '../../ui/pressable/AppPressable';

interface PartnerMenuProps {
  readonly profile: SocialProfileRecord;
  readonly visible: boolean;
  readonly close: () => void;
  /**
   * Blocking and unblocking share one row; the caller swaps the title and the handler.
   */
  readonly block: {
    readonly title: string;
    /** The relationship has been read. */
    readonly isKnown: boolean;
    /**
     * A relationship write is under way. The row is then disabled but not faded, unlike when the
     * relationship is unknown.
     */
    readonly busy: boolean;
    readonly onPress: () => void;
  };
  /** The last group: greeting and following. */
  readonly children: ReactNode;
}

export function PartnerMenu({ profile, visible, close, block, children }: PartnerMenuProps) {
  const name = profile.display_name ?? '';
  const t = useSocialText();
  const { surface, icon } = useTheme().colors.semantic.partnerProfile;
  const group = [styles.group, { backgroundColor: surface }];
  const glyph = { size: 22, strokeWidth: 1.8, color: icon };
  // The visible note of the two rows that can't be used yet. Their aria-labels repeat it, because
  // a label is read in place of the texts inside the row.
  const notOpen = t('暂未开放', 'ຍັງບໍ່ເປີດ');
  // ReportButton passes its own start function to the row, so a press on it runs the reporting
  // flow with the look of this menu. The switch row is fixed at off in both its aria state and its
  // drawn switch; change the two together.
  return (
    <MenuDrawer
      visible={visible}
      title={name}
      close={close}
      backdropLabel={t('关闭资料操作', 'ປິດຕົວເລືອກ')}
      testID="partner-menu"
      backdropTestID="partner-menu-backdrop"
      headerContent={
        <ProfileMenuIdentity
          testID="partner-menu-identity"
          name={name}
          avatar={
            <MySocialAvatar profile={profile} size={PROFILE_MENU_AVATAR_SIZE} variant="avatar" />
          }
        >
          <ProfileIdLine id={profile.id} />
        </ProfileMenuIdentity>
      }
    >
      <View style={group}>
        <ReportButton
          type="social_profile"
          id={profile.id}
          renderTrigger={(start) => (
            <MenuRow
              title={t('举报', 'ລາຍງານ')}
              end={<TriangleAlert {...glyph} />}
              onPress={start}
            />
          )}
        />
        <MenuRow
          title={block.title}
          end={<Ban {...glyph} />}
          isFaded={!block.isKnown}
          disabled={!block.isKnown || block.busy}
          onPress={block.onPress}
        />
      </View>
      <View style={group}>
        <MenuRow
          disabled
          title={t('设置备注', 'ຕັ້ງຊື່ຫຼິ້ນ')}
          note={notOpen}
          aria-label={t('设置备注，暂未开放', 'ຕັ້ງຊື່ຫຼິ້ນ, ຍັງບໍ່ເປີດ')}
          end={<Pencil {...glyph} />}
        />
        <MenuRow
          disabled
          role="switch"
          aria-checked={false}
          title={t('不让他看', 'ບໍ່ໃຫ້ເບິ່ງ')}
          note={notOpen}
          aria-label={t('不让他看，暂未开放', 'ບໍ່ໃຫ້ເບິ່ງ, ຍັງບໍ່ເປີດ')}
          end={<RowSwitch value={false} disabled />}
        />
      </View>
      <View style={[group, styles.buttons]}>{children}</View>
    </MenuDrawer>
  );
}

/**
 * Takes the pressable's props as well, so a row can set its own role, label or disabled state.
 */
interface MenuRowProps extends AppPressableProps {
  readonly title: string;
  /**
   * Stands as a second line, and its presence also turns the title to the secondary colour.
   */
  readonly note?: string;
  readonly end: ReactNode;
  /**
   * Separate from `disabled`, which this row's own style doesn't look at.
   */
  readonly isFaded?: boolean;
}

/**
 * The spread comes after the role and label, so a row's "switch" role or longer label replaces
 * these defaults; coming before the style, it can't replace that. The end piece is hidden from
 * screen readers, which get the row as one control.
 */
function MenuRow({ title, note, end, isFaded, ...pressable }: MenuRowProps) {
  const { ink, secondary } = useTheme().colors.semantic.partnerProfile;
  return (
    <AppPressable
      role="button"
      aria-label={title}
      {...pressable}
      style={[styles.row, isFaded && styles.faded]}
    >
      <View style={styles.texts}>
        <Text bold style={[styles.title, { color: note ? secondary : ink }]}>
          {title}
        </Text>
        {note && (
          <Text variant="caption" style={{ color: secondary }}>
            {note}
          </Text>
        )}
      </View>
      <View aria-hidden>{end}</View>
    </AppPressable>
  );
}

function ProfileIdLine({ id }: { readonly id: string }) {
  const t = useSocialText();
  const { secondary } = useTheme().colors.semantic.partnerProfile;
  const copy = useCopy();
  // Undefined until the first copy has ended, so no message shows before that. Afterwards it holds
  // the last result until another copy ends or the line unmounts.
  const [outcome, setOutcome] = useState<'copied' | 'failed'>();
  const messages = {
    copied: t('资料 ID 已复制', 'ຄັດລອກ ID ແລ້ວ'),
    failed: t('复制失败，请重试', 'ຄັດລອກບໍ່ໄດ້ ລອງໃໝ່'),
  };
  // Waits for the answer before setting the outcome: a truthy one gives "copied", any other
  // "failed". The same messages go to the copy helper and to the line below, which keeps their
  // wording alike.
  const copyId = async () => setOutcome((await copy(id, messages)) ? 'copied' : 'failed');
  // The id is cut to one line on screen, so the whole of it is given as the accessibility hint. At
  // normal text size the line is 20 high, and the hit slop of 12 above and below makes 44 to
  // touch.
  return (
    <>
      <AppPressable
        role="button"
        feedback="none"
        aria-label={t('复制资料 ID', 'ຄັດລອກ ID ໂປຣໄຟລ໌')}
        accessibilityHint={id}
        testID="partner-menu-account"
        hitSlop={12}
        onPress={copyId}
        style={styles.idLine}
      >
        <Text numberOfLines={1} style={[styles.id, { color: secondary }]}>
          {t('资料 ID：', 'ID: ') + id}
        </Text>
        <View>
          <Copy size={15} strokeWidth={1.8} color={secondary} />
        </View>
      </AppPressable>
      {/* Toasts wait while the drawer is open. */}
      {outcome && (
        <Text
          role="alert"
          variant="caption"
          colorVariant={outcome === 'copied' ? 'success' : 'error'}
        >
          {messages[outcome]}
        </Text>
      )}
    </>
  );
}

/**
 * The id may shrink while the icon beside it doesn't, so a long id is shortened and the copy icon
 * stays in view. Hiding the overflow clips the rows to a group's rounded corners.
 */
const styles = StyleSheet.create({
  group: { borderRadius: 16, overflow: 'hidden' },
  buttons: { gap: 8, padding: 8 },
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 18,
    paddingVertical: 8,
  },
  faded: { opacity: 0.5 },
  texts: { flex: 1 },
  title: { fontSize: 15, lineHeight: 22 },
  idLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  id: { flexShrink: 1, fontSize: 13, lineHeight: 20 },
});
