/*
 * Lets a person pick the interface language in two steps: a press on a row moves the mark, and the
 * button below applies it. Until a press, the mark follows the language in use, which also chooses
 * the page's wording. Applying goes through the i18n context, so the page itself is drawn again in
 * the new language.
 */
import Languages from 'lucide-react-native/icons/languages';
import { useState } from 'react';
import { View } from 'react-native';
import { useI18n } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { useFeedback } from '../../design/feedback/useFeedback';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { AppButton } from '../../ui/button/AppButton';
import {
  SettingsListNote,
  SettingsListScreen,
  SettingsListSection,
} from '../../ui/settings/SettingsList';
import { ChoiceSettingsRow } from './ChoiceSettingsRow';
import { preferenceTitles } from './settingsRows';

/**
 * `as const` keeps `value` as 'lo' or 'zh', which `setTouched` accepts as a `LanguageCode`.
 */
const CHOICES = [
  {
    value: 'lo',
    title: { zh: '老挝语', lo: 'ພາສາລາວ' },
    nativeName: 'ພາສາລາວ',
    englishName: 'Lao',
  },
  {
    value: 'zh',
    title: { zh: '中文', lo: 'ພາສາຈີນ' },
    nativeName: '中文（简体）',
    englishName: 'Chinese',
  },
] as const;

const COPY = {
  zh: {
    group: '选择界面显示语言',
    current: '当前语言',
    note: '仅更改界面显示语言，不改变注册时确定的主要学习方向。',
    apply: '保存并应用',
    applied: '界面语言已更新',
  },
  lo: {
    group: 'ເລືອກພາສາ',
    current: 'ພາສາປັດຈຸບັນ',
    note: 'ປ່ຽນສະເພາະພາສາຂອງໜ້າຈໍ ບໍ່ປ່ຽນທິດທາງການຮຽນຫຼັກ.',
    apply: 'ບັນທຶກແລະນຳໃຊ້',
    applied: 'ອັບເດດພາສາສະແດງຜົນແລ້ວ',
  },
} as const;

export function LanguageSettingScreen() {
  const navigation = useSocialNavigation();
  const { lang, setInterfaceLanguage } = useI18n();
  const feedback = useFeedback();
  /** Null until somebody has touched a row: the mark then follows the language of the interface. */
  const [touched, setTouched] = useState<LanguageCode | null>(null);
  const pending = touched ?? lang;
  const copy = COPY[lang];

  const apply = () => {
    // The mark goes back to following the interface; `pending` keeps its value for the rest of
    // this call.
    setTouched(null);
    // Nothing changes when the marked language is already in use, so no success message appears.
    if (pending === lang) return;
    setInterfaceLanguage(pending);
    // `lang` is still the old language in this closure, so the message is looked up by `pending`:
    // going from 'zh' to 'lo' confirms in Lao.
    feedback.success(COPY[pending].applied);
  };
  return (
    <SettingsListScreen title={preferenceTitles.language[lang]} onBack={navigation.goBack}>
      <View role="radiogroup" aria-label={copy.group}>
        <SettingsListSection first>
          {CHOICES.map(({ value, title, nativeName, englishName }) => (
            <ChoiceSettingsRow
              key={value}
              Icon={Languages}
              label={title[lang]}
              hint={`${nativeName} · ${englishName}`}
              value={value === lang ? copy.current : undefined}
              accessibilityLabel={`${title[lang]}, ${englishName}, ${nativeName}`}
              checked={value === pending}
              onPress={() => setTouched(value)}
            />
          ))}
        </SettingsListSection>
      </View>
      <SettingsListNote>{copy.note}</SettingsListNote>
      <AppButton title={copy.apply} onPress={apply} />
    </SettingsListScreen>
  );
}
