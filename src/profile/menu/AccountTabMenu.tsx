import { useSignInRequest } from '../../account/kit/useSignInRequest';
import { useI18n } from '../../core/i18n/context';
import {
  type RootNavigation,
  useSocialNavigation,
} from '../../navigation/entries/useSocialNavigation';
import { useAuth } from '../../startup/auth/AuthContext';
import { AppList } from '../../ui/lists/AppList';
import { AppListItem } from '../../ui/lists/AppListItem';
import { BottomSheet } from '../../ui/overlays/BottomSheet';
import type { MenuDestination } from './useMenuDestination';

interface Row {
  readonly zh: string;
  readonly lo: string;
  readonly open: (navigation: RootNavigation) => void;
  /** Asks for the sign-in first while there is none. */
  readonly ownAccount?: boolean;
}

const ROWS: Readonly<Record<string, Row>> = {
  referrals: { zh: '邀请同学', lo: 'ເຊີນໝູ່ຮຽນ', open: (to) => to.navigate('Referrals') },
  bookmarks: {
    zh: '我的收藏',
    lo: 'ທີ່ບັນທຶກໄວ້',
    open: (to) => to.navigate('Bookmarks'),
    ownAccount: true,
  },
  learning: {
    zh: '语言证书与成就',
    lo: 'ໃບຢັ້ງຢືນ & ຜົນສຳເລັດ',
    open: (to) => to.navigate('Review'),
    ownAccount: true,
  },
  'social-home': {
    zh: '查看社交主页',
    lo: 'ເບິ່ງໜ້າສັງຄົມ',
    open: (to) => to.navigate('SocialMe'),
    ownAccount: true,
  },
  'social-management': {
    zh: '社交管理',
    lo: 'ຈັດການສັງຄົມ',
    open: (to) => to.navigate('SocialMe', { section: 'management' }),
    ownAccount: true,
  },
  'my-dates': {
    zh: '我的约会',
    lo: 'ນັດຂອງຂ້ອຍ',
    open: (to) => to.navigate('DatesFlow', { page: 'myDates' }),
    ownAccount: true,
  },
  components: { zh: '组件', lo: 'ອົງປະກອບ', open: (to) => to.navigate('Components') },
  settings: { zh: '设置', lo: 'ການຕັ້ງຄ່າ', open: (to) => to.navigate('Settings') },
};

const TITLE = { zh: '菜单', lo: 'ເມນູ' };

interface AccountTabMenuProps {
  readonly close: () => void;
  readonly select: MenuDestination['select'];
}

/** The menu that the top bars of the main tabs open. */
export function AccountTabMenu({ close, select }: AccountTabMenuProps) {
  const { lang } = useI18n();
  const { isAuthenticated } = useAuth();
  const navigation = useSocialNavigation();
  const signIn = useSignInRequest();
  return (
    <BottomSheet
      title={TITLE[lang]}
      isLao={lang === 'lo'}
      kind="selection"
      contentPadding={false}
      onClose={close}
      testID="profile-home-sheet"
    >
      <AppList>
        {Object.entries(ROWS).map(([key, { open, ownAccount, ...title }]) => (
          <AppListItem
            key={key}
            kind="navigation"
            title={title[lang]}
            testID={`profile-row-${key}`}
            onPress={() =>
              select(() => (ownAccount && !isAuthenticated ? signIn() : open(navigation)))
            }
          />
        ))}
      </AppList>
    </BottomSheet>
  );
}
