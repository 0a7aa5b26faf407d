/*
 * Draws the standard settings list used by more than one sample, with a navigation, an edit, a
 * switch and a read-only row. It holds no setting itself: values come in through ListSettings and
 * taps go back out through its callbacks, so samples given the same object stay in step.
 */
import { useRef } from 'react';
import type { View } from 'react-native';
import { useText } from '../../core/i18n/useText';
import { AppList, AppListItem, AppListSection } from '../../ui';

/**
 * The values are the display texts themselves; the language row shows settings.language without
 * any lookup.
 */
export type ListLanguage = '中文' | 'ພາສາລາວ';

/** What two samples show and change together. */
export interface ListSettings {
  language: ListLanguage;
  /** Shows the languages; the focus comes back to the given row. */
  chooseLanguage: (row: View | null) => void;
  notified: boolean;
  toggleNotified: () => void;
}

export interface SettingsSectionProps {
  settings: ListSettings;
  openDetail: (title: string) => void;
}

export function SettingsSection({ settings, openDetail }: SettingsSectionProps) {
  const { text } = useText();
  // Read when the row is tapped, not during render, because the ref is filled only after mounting.
  // That is also why chooseLanguage has to accept null.
  const languageRow = useRef<View>(null);
  const account = text('账号资料', 'ຂໍ້ມູນບັນຊີ');
  return (
    <AppListSection title={text('标准列表 · 默认样式', 'ລາຍການມາດຕະຖານ')}>
      <AppList dividers testID="list-standard">
        <AppListItem
          kind="navigation"
          title={account}
          testID="list-navigation"
          onPress={() => openDetail(account)}
        />
        <AppListItem
          ref={languageRow}
          kind="edit"
          title={text('界面语言', 'ພາສາ')}
          value={settings.language}
          testID="list-edit"
          onPress={() => settings.chooseLanguage(languageRow.current)}
        />
        <AppListItem
          kind="switch"
          title={text('接收通知', 'ຮັບການແຈ້ງເຕືອນ')}
          selected={settings.notified}
          testID="list-switch"
          onPress={settings.toggleNotified}
        />
        <AppListItem title={text('版本', 'ເວີຊັນ')} value="1.1" testID="list-readonly" />
      </AppList>
    </AppListSection>
  );
}
