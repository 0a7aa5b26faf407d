import { useI18n } from '../../core/i18n/context';
import { formatShortDateTime } from '../../core/i18n/formatDate';
import { fmt } from '../../core/i18n/languageProfile';
import { AppText } from '../../design/typography/AppText';
import { numberCopy } from './numberCopy';

/** An account number that a person may want to select. */
export function NumberText({ children }: { readonly children: string }) {
  return (
    <AppText selectable m3Role="titleLarge" bold>
      {children}
    </AppText>
  );
}

export function Note({ children }: { readonly children: string }) {
  return (
    <AppText m3Role="bodyMedium" colorVariant="secondary">
      {children}
    </AppText>
  );
}

/** When the number may change again; nothing where that is not limited. */
export function NextChangeNote({ time }: { readonly time: string | null }) {
  const { lang } = useI18n();
  if (!time) return null;
  const date = formatShortDateTime(Date.parse(time), lang);
  return <Note>{fmt(numberCopy[lang].nextChange, { date })}</Note>;
}
