import { usePresentedAccountNumber } from '../../account/reads/useAccountNumber';
import { useTabReady } from '../../navigation/readiness/useTabReady';
import { socialApi } from '../../social/api/socialApi';
import { trustApi } from '../../social/api/trustApi';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialData, useSocialQuery } from '../../social/queries/useSocialQuery';
import { useAuth } from '../../startup/auth/AuthContext';
import { ownProfile } from '../fields/profileFields';
import { ProfilePageView } from './ProfilePageView';

/** The page of the profile tab. */
export function ProfilePage() {
  const { isAuthenticated } = useAuth();
  const account = useSocialAccount();
  const number = usePresentedAccountNumber();
  const me = useSocialQuery(['me'], socialApi.me);
  useTabReady('profile', !me.isPending);
  const verification = useSocialData(['verification'], trustApi.verification, isAuthenticated);
  return (
    <ProfilePageView
      key={account ?? 'guest'}
      profile={ownProfile(account, me.data)}
      isAuthenticated={isAuthenticated}
      hasPresentation={account !== null}
      accountId={number.accountNumber}
      verified={
        verification?.verified === true && verification.assurance !== 'development_simulated'
      }
      meError={me.error ?? number.error}
    />
  );
}
