import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useText } from '../../core/i18n/useText';
import { type MainTabGlyph, MainTabIcon } from '../../design/icons/MainTabIcon';
import { useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppTopAppBar } from '../../ui/appBar/AppTopAppBar';
import { EntryBackContext } from '../../ui/appBar/appBarContexts';
import { AppPressable } from '../../ui/pressable/AppPressable';
import { BarName } from '../visuals/BarName';

interface ProfileToolbarProps {
  readonly name: string | undefined;
  /** The cover has scrolled away from under it. */
  readonly solid: boolean;
  readonly onMenu: () => void;
  readonly onVisitors: () => void;
}

export function ProfileToolbar({ name, solid, onMenu, onVisitors }: ProfileToolbarProps) {
  const { text: t } = useText();
  const { surface, ink, border, coverControl } = useTheme().colors.semantic.mainTabs;
  const { top } = useSafeAreaInsets();
  const navigation = useSocialNavigation();
  const isEntry = use(EntryBackContext) !== undefined;
  const color = solid ? ink : surface;
  const face = solid ? undefined : coverControl;
  const backgroundColor = solid ? surface : 'transparent';
  const menu = t('菜单', 'ເມນູ');

  const button = (glyph: MainTabGlyph, label: string, onPress: () => void) => (
    <AppPressable
      role="button"
      aria-label={label}
      hitSlop={6}
      onPress={onPress}
      style={[styles.button, { backgroundColor: face }]}
    >
      <MainTabIcon name={glyph} size={20} color={color} />
    </AppPressable>
  );
  return (
    <View style={{ paddingTop: top, backgroundColor }}>
      <AppTopAppBar
        testID="profile-toolbar"
        appearance="mainTabs"
        variant="tab"
        title={solid ? name : undefined}
        titleContent={solid && name && <BarName {...{ name, color }} />}
        titleColor={color}
        bottomBorderColor={solid ? border : undefined}
        style={{ backgroundColor }}
        backButtonBackgroundColor={face}
        backButtonBackgroundSize={36}
        onMenu={onMenu}
        menuAccessibilityLabel={menu}
        menuButtonBackgroundColor={face}
        menuButtonBackgroundSize={36}
        menuButtonIconSize={20}
        menuIconColor={color}
        action={
          <View style={styles.actions}>
            {!solid && button('users', t('新访客，暂未开放', 'ຜູ້ເຂົ້າຊົມໃໝ່ ຍັງບໍ່ເປີດ'), onVisitors)}
            {isEntry && button('menu', menu, onMenu)}
            {button('settings', t('设置', 'ການຕັ້ງຄ່າ'), () => navigation.navigate('Settings'))}
          </View>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: 12 },
  button: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
