/*
 * Lists the theme presets as radio buttons and marks the one in use. A press calls `setThemeId` at
 * once, with no separate step to apply it; the mark moves when the theme context reports the new
 * id.
 */
import Palette from 'lucide-react-native/icons/palette';
import { View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import { THEME_PRESETS, useTheme } from '../../design/theme/ThemeProvider';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import {
  SettingsListNote,
  SettingsListScreen,
  SettingsListSection,
} from '../../ui/settings/SettingsList';
import { ChoiceSettingsRow } from './ChoiceSettingsRow';

/**
 * Shown below the list whichever preset is marked.
 */
const NOTE = { zh: '清爽浅色外观', lo: 'ຮູບແບບສີອ່ອນ' } as const;

export function ThemeScreen() {
  const navigation = useSocialNavigation();
  const { lang, t } = useI18n();
  // No choice is held in the page itself, so a theme changed elsewhere moves the mark too.
  const { themeId, setThemeId } = useTheme();
  return (
    <SettingsListScreen title={t.theme.title} onBack={navigation.goBack}>
      <View role="radiogroup" aria-label={t.theme.title}>
        <SettingsListSection first>
          {THEME_PRESETS.map(({ id, name }) => (
            <ChoiceSettingsRow
              key={id}
              Icon={Palette}
              label={name}
              checked={id === themeId}
              onPress={() => setThemeId(id)}
            />
          ))}
        </SettingsListSection>
      </View>
      <SettingsListNote>{NOTE[lang]}</SettingsListNote>
    </SettingsListScreen>
  );
}
