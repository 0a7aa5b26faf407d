/*
 * Draws the management page of the social home as settings rows and passes each press on. Rows for
 * preferences, matches, posts, blocks and reports navigate at once, the completion row calls back
 * to its parent, and pausing, closing or reopening only hand an action to `onConfirm`. Nothing is
 * written here; `pending` and the profile's status and version decide which of those three are
 * offered or enabled. `scoreText` is exported so that the status page prints the same percentage.
 */
import CirclePause from 'lucide-react-native/icons/circle-pause';
import ClipboardList from 'lucide-react-native/icons/clipboard-list';
import Flag from 'lucide-react-native/icons/flag';
import NotebookPen from 'lucide-react-native/icons/notebook-pen';
import Power from 'lucide-react-native/icons/power';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import UserRoundX from 'lucide-react-native/icons/user-round-x';
import UsersRound from 'lucide-react-native/icons/users-round';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import type { SocialProfileRecord } from '../../social/api/profileRecords';
import { useSocialText } from '../../social/kit/useSocialText';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { SettingsListSection } from '../../ui/settings/SettingsList';
import { SettingsListRow } from '../../ui/settings/SettingsListRow';
import type { ConfirmedAction } from './useSocialHome';

/**
 * A score of 0 gives "0%", because the test is on the type and not on truthiness. Anything but a
 * number gives undefined, which leaves the row without a value and lets the status page put its
 * own wording there.
 */
export const scoreText = ({ completeness_score: score }: SocialProfileRecord) =>
  typeof score === 'number' ? `${score}%` : undefined;

interface MySocialManagementProps {
  readonly profile: SocialProfileRecord;
  readonly onStatus: () => void;
  readonly onConfirm: (action: ConfirmedAction) => void;
  /** A change of the state is under way. */
  readonly pending: boolean;
  /**
   * Read only by the reopen row; pausing and closing do not depend on it.
   */
  readonly profileEnabled: boolean;
}

export function MySocialManagement({
  profile,
  onStatus,
  onConfirm,
  pending,
  profileEnabled,
}: MySocialManagementProps) {
  const t = useSocialText();
  const to = useSocialNavigation();
  const { switchTrack, surface } = useTheme().colors.semantic.stitchSocialManagement;
  // Pausing and reopening need a known profile version as well as no running write. The close row
  // looks at `pending` alone.
  const cannotWrite = pending || profile.version === undefined;
  const pause = t('暂停发现', 'ຢຸດຄົ້ນພົບ');

  // `key` ends up in the test id, so 'posts' gives "social-management-posts".
  const row = (
    key: string,
    Icon: typeof Flag,
    label: string,
    onPress: () => void,
    value?: string,
  ) => <SettingsListRow testID={`social-management-${key}`} {...{ Icon, label, onPress, value }} />;
  // Fixed at unchecked, since the section holding it appears only while the status is 'active'.
  // Once the profile is paused the whole section goes, and resuming is done from the status page.
  // A press asks for confirmation and flips nothing by itself.
  const pauseSwitch = (
    <AppPressable
      role="switch"
      aria-label={pause}
      aria-checked={false}
      disabled={cannotWrite}
      onPress={() => onConfirm('pause')}
      style={[styles.switch, cannotWrite && styles.disabled]}
    >
      <View style={[styles.track, { backgroundColor: switchTrack }]}>
        <View style={[styles.thumb, { backgroundColor: surface }]} />
      </View>
    </AppPressable>
  );
  // Status 'closed' turns the last row into reopening; every other status, paused included, offers
  // closing.
  return (
    <View testID="social-me-management">
      <SettingsListSection first title={t('资料与发现', 'ໂປຣໄຟລ໌ & ຄົ້ນພົບ')}>
        {row(
          'completion',
          ClipboardList,
          t('资料完整度', 'ຄວາມຄົບຖ້ວນ'),
          onStatus,
          scoreText(profile),
        )}
        {row('preferences', SlidersHorizontal, t('发现偏好', 'ຕັ້ງຄ່າຄົ້ນພົບ'), () =>
          to.navigate('SocialPreferences'),
        )}
      </SettingsListSection>
      <SettingsListSection title={t('关系与内容', 'ຄວາມສຳພັນ & ເນື້ອຫາ')}>
        {row('matches', UsersRound, t('已匹配', 'ຈັບຄູ່ແລ້ວ'), () =>
          to.navigate('SocialRelationships', { kind: 'matches' }),
        )}
        {row('posts', NotebookPen, t('管理我的动态', 'ຈັດການໂພສ'), () =>
          to.navigate('SocialMyPosts'),
        )}
      </SettingsListSection>
      <SettingsListSection title={t('社交安全', 'ຄວາມປອດໄພ')}>
        {row('blocks', UserRoundX, t('已拉黑', 'ບລັອກແລ້ວ'), () =>
          to.navigate('SocialRelationships', { kind: 'blocks' }),
        )}
        {row('reports', Flag, t('我的举报', 'ການລາຍງານ'), () => to.navigate('SocialReports'))}
      </SettingsListSection>
      {profile.profile_status === 'active' && (
        <SettingsListSection>
          <SettingsListRow
            Icon={CirclePause}
            label={pause}
            hint={t('暂停后，已有匹配和聊天仍按原关系继续', 'ເມື່ອພັກໄວ້ ການຈັບຄູ່ ແລະ ແຊັດເກົ່າຍັງດຳເນີນຕໍ່')}
            trailing={pauseSwitch}
          />
        </SettingsListSection>
      )}
      <SettingsListSection>
        {profile.profile_status === 'closed' ? (
          <SettingsListRow
            Icon={Power}
            label={t('恢复社交', 'ຟື້ນຟູສັງຄົມ')}
            disabled={cannotWrite || !profileEnabled}
            onPress={() => onConfirm('reopen')}
          />
        ) : (
          <SettingsListRow
            Icon={Power}
            label={t('关闭社交', 'ປິດສັງຄົມ')}
            hint={t('停止使用社交功能并隐藏相关入口', 'ຢຸດໃຊ້ຟັງຊັນສັງຄົມ ແລະ ເຊື່ອງທາງເຂົ້າທີ່ກ່ຽວຂ້ອງ')}
            disabled={pending}
            onPress={() => onConfirm('close')}
          />
        )}
      </SettingsListSection>
    </View>
  );
}

/**
 * The pressable is 48 by 48 around a 44 by 24 track. Padding of 2 above and below leaves exactly
 * the height of the thumb: 24 - 2 * 2 = 20.
 */
const styles = StyleSheet.create({
  switch: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  track: { width: 44, height: 24, borderRadius: 12, padding: 2 },
  thumb: { width: 20, height: 20, borderRadius: 10 },
  disabled: { opacity: 0.5 },
});
