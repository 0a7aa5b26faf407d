import { useState } from 'react';
import { useI18n } from '../../core/i18n/context';
import { useBackStep } from '../../navigation/back/useBackStep';
import { useSocialNavigation } from '../../navigation/entries/useSocialNavigation';
import { useAuth } from '../../startup/auth/AuthContext';
import { loginDevice } from '../../startup/device/deviceIdentity';
import { LearningDirectionChoice } from '../direction/LearningDirectionChoice';
import { useFederatedLogin } from '../federated/useFederatedLogin';
import { FeedbackMessage } from '../kit/FeedbackMessage';
import { LegalDocumentModal } from '../legal/LegalDocumentModal';
import type { LegalDocumentName } from '../legal/legalDocuments';
import { LinkChoiceView } from './LinkChoiceView';
import { LoginMainView } from './LoginMainView';

/** Where everybody begins who isn't signed in. A new session closes it; it never navigates on. */
export function LoginScreen() {
  const navigation = useSocialNavigation();
  const { service, session } = useAuth();
  // As it was on arrival: a sign-in that fails half-way ends a session too, and says itself why.
  const [wasSignedOut] = useState(session.reason === 'unauthorized');
  const { lang } = useI18n();
  const [submitting, setSubmitting] = useState(false);
  const [document, setDocument] = useState<LegalDocumentName | null>(null);
  const federated = useFederatedLogin(service, lang, submitting);
  const { busy: federatedBusy, choice, provider, needsDirection, cancel } = federated;
  const busy = federatedBusy || submitting;

  const isAside = needsDirection || (choice !== null && provider !== null);
  const mayLeave = choice !== null || !federatedBusy;
  // These steps are no screens of their own, so the system's back would close the app.
  useBackStep(() => {
    if (mayLeave) cancel();
  }, isAside);

  if (choice && provider) {
    return (
      <LinkChoiceView
        choice={choice}
        provider={provider}
        busy={busy}
        error={federated.error}
        onCancel={cancel}
        onHaveAccount={federated.chooseExisting}
        onCreateAccount={federated.createAccount}
        onAuthenticate={federated.authenticateExisting}
      />
    );
  }
  if (needsDirection) {
    return (
      <LearningDirectionChoice
        busy={busy}
        error={federated.error}
        expired={federated.expired}
        onReverify={federated.reverify}
        onSelect={federated.chooseDirection}
        onCancel={cancel}
      />
    );
  }
  return (
    <>
      <LoginMainView
        wasSignedOut={wasSignedOut}
        busy={busy}
        federatedBusy={federatedBusy}
        onPasswordLogin={async (proof) =>
          service.loginWithPassword({ ...proof, device: await loginDevice() })
        }
        onSubmittingChange={setSubmitting}
        onProvider={federated.signIn}
        onForgotPassword={() => navigation.navigate('PasswordReset')}
        onRegister={() => navigation.navigate('Register')}
        onDocument={setDocument}
      />
      <FeedbackMessage message={federated.error} trigger={federated.attempt} />
      <LegalDocumentModal document={document} onClose={() => setDocument(null)} />
    </>
  );
}
