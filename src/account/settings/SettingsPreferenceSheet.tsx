/*
 * Shows one sheet of choices for either the language or the theme and holds back the change until
 * the sheet has gone. A press stores the option's `apply` in a ref and asks the caller to close;
 * `SheetPresence` then reports the end of the exit, which runs it. `usePreferenceOptions` gives
 * both preferences the same shape, so the sheet needn't know which it applies.
 */
import { useEffect, useRef } from 'react';
import { useI18n } from '../../core/i18n/context';
import type { LanguageCode } from '../../core/i18n/languageProfile';
import { THEME_PRESETS, useTheme } from '../../design/theme/ThemeProvider';
import { SheetPresence } from '../../ui/overlays/SheetPresence';
import { SingleChoiceSheet } from '../../ui/overlays/SingleChoiceSheet';
import { languageNames, type Preference, preferenceTitles } from './settingsRows';

const CLOSE = { zh: '关闭选项', lo: 'ປິດ' } as const;
const LANGUAGES: readonly LanguageCode[] = ['zh', 'lo'];

interface PreferenceOption {
  readonly key: string;
  readonly label: string;
  readonly selected: boolean;
  readonly apply: () => void;
}

interface SettingsPreferenceSheetProps {
  readonly preference: Preference;
  readonly open: boolean;
  readonly onClose: () => void;
}

/** Chooses the interface language or the theme. The screen changes once the sheet has gone. */
export function SettingsPreferenceSheet({
  preference,
  open,
  onClose,
}: SettingsPreferenceSheetProps) {
  const { lang } = useI18n();
  const options = usePreferenceOptions(preference);
  // A ref, so that storing a choice draws nothing and the cleanup made on the first drawing still
  // reads the latest one.
  const chosen = useRef<(() => void) | null>(null);
  const applyChosen = () => {
    const apply = chosen.current;
    // Cleared before the call, so the exit and the unmount can't both apply one choice.
    chosen.current = null;
    apply?.();
  };
  // The screen may close before the sheet has gone; what was chosen counts all the same.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the end of the screen asks for it
  useEffect(() => applyChosen, []);

  return (
    <SheetPresence visible={open} onExited={applyChosen}>
      <SingleChoiceSheet
        visible={open}
        title={preferenceTitles[preference][lang]}
        backdropLabel={CLOSE[lang]}
        value={options.find(({ selected }) => selected)?.key}
        options={options.map(({ key, label }) => ({ value: key, label }))}
        select={(key) => {
          // The first press counts; later ones while the sheet leaves are ignored.
          if (chosen.current) return;
          chosen.current = options.find((option) => option.key === key)?.apply ?? null;
          onClose();
        }}
        close={onClose}
        testID="settings-preference"
      />
    </SheetPresence>
  );
}

function usePreferenceOptions(preference: Preference): readonly PreferenceOption[] {
  // Both hooks run before the branch, because their order must not depend on `preference`.
  const { interfaceLanguage, setInterfaceLanguage } = useI18n();
  const { themeId, setThemeId } = useTheme();
  if (preference === 'language') {
    return LANGUAGES.map((code) => ({
      key: code,
      label: languageNames[code],
      selected: code === interfaceLanguage,
      apply: () => setInterfaceLanguage(code),
    }));
  }
  return THEME_PRESETS.map(({ id, name }) => ({
    key: id,
    label: name,
    selected: id === themeId,
    apply: () => setThemeId(id),
  }));
}
