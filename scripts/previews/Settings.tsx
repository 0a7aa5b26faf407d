/*
 * Lays out a settings list with the kinds of row it can hold: with an avatar, an icon, a value or
 * a hint, locked, disabled, without a chevron, or with a button at the end. Everything is fixed
 * sample data and the page keeps no state of its own. The wording changes only when the interface
 * language does, through the text function that the labels go through.
 */
import Bell from 'lucide-react-native/icons/bell';
import KeyRound from 'lucide-react-native/icons/key-round';
import Languages from 'lucide-react-native/icons/languages';
import Smartphone from 'lucide-react-native/icons/smartphone';
import { AppButton, AppText, AvatarCircle } from '../../src/ui';
import { useMemberLanguage } from '../../src/ui/member/useMemberLanguage';
import { SettingsListScreen, SettingsListSection } from '../../src/ui/settings/SettingsList';
import { SettingsListRow } from '../../src/ui/settings/SettingsListRow';
import { settingsListStyles } from '../../src/ui/settings/settingsListStyles';
import { preview } from './preview';

export function Settings() {
  // The text function takes the Chinese wording first and the Lao second, and swapping them would
  // show the wrong language. The flag is passed on only to the button and the note at the end; the
  // screen, sections and rows are given none. The language row uses the same function for its
  // value, so it names the language in use: 中文 or ລາວ.
  const { text, isLao } = useMemberLanguage();
  // One empty handler serves the back button, the rows and the small button, so presses can be
  // tried without leaving the page. The version row gets no handler at all, which sets it apart
  // from the disabled row: that one has a handler and is switched off by its flag.
  const open = () => {};
  return (
    <SettingsListScreen title={text('设置列表', 'ລາຍການຕັ້ງຄ່າ')} onBack={open}>
      <SettingsListSection first title={text('账号', 'ບັນຊີ')}>
        <SettingsListRow
          leading={<AvatarCircle size={48} fallbackGlyph={text('诺', 'ນ')} />}
          label={text('诺伊', 'ນ້ອຍ')}
          hint={text('头像和昵称', 'ຮູບ ແລະ ຊື່')}
          onPress={open}
        />
        <SettingsListRow
          Icon={Smartphone}
          label={text('手机号码', 'ເບີໂທລະສັບ')}
          value="+856 20 5555 0123"
          onPress={open}
        />
        <SettingsListRow
          Icon={KeyRound}
          label={text('密码', 'ລະຫັດຜ່ານ')}
          hint={text('先验证手机号码', 'ຢືນຢັນເບີໂທກ່ອນ')}
          locked
          onPress={open}
        />
      </SettingsListSection>
      <SettingsListSection title={text('通用', 'ທົ່ວໄປ')}>
        <SettingsListRow
          Icon={Languages}
          label={text('界面语言', 'ພາສາຂອງແອັບ')}
          value={text('中文', 'ລາວ')}
          onPress={open}
        />
        <SettingsListRow
          Icon={Bell}
          label={text('通知', 'ການແຈ້ງເຕືອນ')}
          hint={text('系统已关闭通知', 'ລະບົບປິດການແຈ້ງເຕືອນໄວ້')}
          trailing={
            <AppButton
              title={text('打开', 'ເປີດ')}
              isLao={isLao}
              shape="pill"
              size="small"
              onPress={open}
            />
          }
        />
      </SettingsListSection>
      <SettingsListSection title={text('关于', 'ກ່ຽວກັບ')} leadingWidth={0}>
        <SettingsListRow label={text('版本', 'ລຸ້ນ')} value="0.1.0" />
        <SettingsListRow label={text('退出登录', 'ອອກຈາກລະບົບ')} chevron={false} onPress={open} />
        <SettingsListRow label={text('暂不可用', 'ຍັງໃຊ້ບໍ່ໄດ້')} disabled onPress={open} />
        <AppText m3Role="bodySmall" isLao={isLao} style={settingsListStyles.listNote}>
          {text('给自己的一句话说明。', 'ໝາຍເຫດສັ້ນໆ ຂອງໝວດນີ້.')}
        </AppText>
      </SettingsListSection>
    </SettingsListScreen>
  );
}

export default preview(Settings);
