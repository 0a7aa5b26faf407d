import Award from 'lucide-react-native/icons/award';
import Blocks from 'lucide-react-native/icons/blocks';
import Bookmark from 'lucide-react-native/icons/bookmark';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import Gift from 'lucide-react-native/icons/gift';
import IdCard from 'lucide-react-native/icons/id-card';
import ShieldUser from 'lucide-react-native/icons/shield-user';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import type { TextPair } from '../../core/i18n/useText';
import type { RootNavigation } from '../../navigation/entries/useSocialNavigation';

export interface MenuRow {
  readonly key: string;
  readonly text: TextPair;
  readonly Icon: typeof Gift;
  readonly open: (navigation: RootNavigation) => void;
  /** Opens without a sign-in too. */
  readonly isPublic?: boolean;
}

export const MENU_GROUPS: readonly (readonly MenuRow[])[] = [
  [
    {
      key: 'referrals',
      text: ['邀请同学', 'ເຊີນໝູ່ຮຽນ'],
      Icon: Gift,
      open: (to) => to.navigate('Referrals'),
      isPublic: true,
    },
    {
      key: 'bookmarks',
      text: ['我的收藏', 'ທີ່ບັນທຶກໄວ້'],
      Icon: Bookmark,
      open: (to) => to.navigate('Bookmarks'),
    },
    {
      key: 'learning',
      text: ['语言证书与成就', 'ໃບຢັ້ງຢືນ & ຜົນສຳເລັດ'],
      Icon: Award,
      open: (to) => to.navigate('Review'),
    },
  ],
  [
    {
      key: 'social-home',
      text: ['查看社交主页', 'ເບິ່ງໜ້າສັງຄົມ'],
      Icon: IdCard,
      open: (to) => to.navigate('SocialMe'),
    },
    {
      key: 'social-management',
      text: ['社交管理', 'ຈັດການສັງຄົມ'],
      Icon: ShieldUser,
      open: (to) => to.navigate('SocialMe', { section: 'management' }),
    },
    {
      key: 'my-dates',
      text: ['我的约会', 'ນັດຂອງຂ້ອຍ'],
      Icon: CalendarDays,
      open: (to) => to.navigate('DatesFlow', { page: 'myDates' }),
    },
  ],
  [
    {
      key: 'components',
      text: ['组件', 'ອົງປະກອບ'],
      Icon: Blocks,
      open: (to) => to.navigate('Components'),
      isPublic: true,
    },
    {
      key: 'settings',
      text: ['设置', 'ການຕັ້ງຄ່າ'],
      Icon: SlidersHorizontal,
      open: (to) => to.navigate('Settings'),
      isPublic: true,
    },
  ],
];
