import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { memo, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { useLatest } from '../../core/state/useLatest';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { Text } from '../../social/kit/Text';
import { useAuth } from '../../startup/auth/AuthContext';
import { useSignInRequest } from '../../startup/auth/useSignInRequest';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { type OwnProfile, shownOwnName } from '../fields/profileFields';
import { OwnAvatar } from '../visuals/MySocialAvatar';
import { ProfileHomeSheet } from '../visuals/ProfileHomeSheet';
import { MENU_GROUPS, type MenuRow } from './menuRows';
import { ProfileAccountNumber } from './ProfileAccountNumber';
import { PROFILE_MENU_AVATAR_SIZE, ProfileMenuIdentity } from './ProfileMenuIdentity';
import { ProfileMenuPreparation } from './ProfileMenuPreparation';
import type { MenuDestination } from './useMenuDestination';

export interface ProfileAccountMenuProps {
  readonly profile: OwnProfile;
  readonly isAuthenticated: boolean;
  /** The account number. */
  readonly accountId: string | null;
  readonly close: () => void;
  readonly select: MenuDestination['select'];
}

export function ProfileAccountMenu(props: ProfileAccountMenuProps) {
  return (
    <>
      <ProfileMenuPreparation isAuthenticated={props.isAuthenticated} />
      <ProfileAccountMenuContent {...props} />
    </>
  );
}

const ProfileAccountMenuContent = memo(function ProfileAccountMenuContent({
  profile,
  isAuthenticated,
  accountId,
  close,
  select,
}: ProfileAccountMenuProps) {
  const { text: t } = useText();
  const navigation = useSocialNavigation();
  const signIn = useSignInRequest();
  // While the session is being restored, its screens open and wait for it.
  const mayOpen = useAuth().session.status === 'bootstrapping' || isAuthenticated;

  const go = ({ open, isPublic }: Pick<MenuRow, 'open' | 'isPublic'>) =>
    select(() => (isPublic || mayOpen ? open(navigation) : signIn()));
  const latestGo = useLatest(go);
  const edit = () => go({ open: (to) => to.navigate('SocialEditor') });
  const name = shownOwnName(profile, isAuthenticated, t);

  const identity = (
    <ProfileMenuIdentity
      testID="profile-menu-identity"
      name={name}
      avatar={<OwnAvatar profile={profile} size={PROFILE_MENU_AVATAR_SIZE} letterSize={26} />}
      action={{ label: t('编辑个人信息', 'ແກ້ໄຂຂໍ້ມູນສ່ວນຕົວ'), onPress: edit }}
    >
      <ProfileAccountNumber accountId={isAuthenticated ? accountId : null} onEdit={edit} />
    </ProfileMenuIdentity>
  );
  return (
    <ProfileHomeSheet
      presentation="left"
      title={name ?? t('菜单', 'ເມນູ')}
      headerContent={identity}
      close={close}
    >
      <MenuRows go={latestGo} />
    </ProfileHomeSheet>
  );
});

/** The menu waits beside every tab; a change of tab must not draw its rows again. */
const MenuRows = memo(function MenuRows({
  go,
}: {
  readonly go: RefObject<(row: MenuRow) => void>;
}) {
  const { pick } = useText();
  const { surface, ink, secondary } = useTheme().colors.semantic.myProfileHome;
  return MENU_GROUPS.map((rows) => (
    <View key={rows[0]?.key} style={[styles.group, { backgroundColor: surface }]}>
      {rows.map((row) => (
        <AppPressable
          key={row.key}
          role="button"
          feedback="ripple"
          stateColor={ink}
          aria-label={pick(row.text)}
          testID={`profile-row-${row.key}`}
          onPress={() => go.current(row)}
          style={styles.row}
        >
          <row.Icon size={20} strokeWidth={1.8} color={ink} />
          <Text bold style={[styles.text, { color: ink }]}>
            {pick(row.text)}
          </Text>
          <ChevronRight size={18} color={secondary} />
        </AppPressable>
      ))}
    </View>
  ));
});

const styles = StyleSheet.create({
  group: { borderRadius: 16, overflow: 'hidden' },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  text: { flex: 1, fontSize: 15, lineHeight: 22 },
});
