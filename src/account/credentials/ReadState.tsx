import { toReadMessage } from '../../core/errors/messages';
import { useI18n } from '../../core/i18n/context';
import { AppText } from '../../design/typography/AppText';
import { authCopy } from '../../startup/auth/authCopy';
import { InlineFeedback } from '../../ui/states/InlineFeedback';

/** Stands where a record of the account will be, or says why it isn't there. */
export function ReadState({ error }: { readonly error: Error | null }) {
  const { lang } = useI18n();
  if (error) return <InlineFeedback message={toReadMessage(error, lang)} />;
  return (
    <AppText m3Role="bodyMedium" colorVariant="secondary">
      {authCopy[lang].loading}
    </AppText>
  );
}
