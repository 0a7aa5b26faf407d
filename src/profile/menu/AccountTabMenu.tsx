import { useAccountNumber } from '../../account/reads/useAccountNumber';
import { socialApi } from '../../social/api/socialApi';
import { useSocialAccount } from '../../social/queries/useSocialAccount';
import { useSocialData } from '../../social/queries/useSocialQuery';
import { useAuth } from '../../startup/auth/AuthContext';
import { ownProfile } from '../fields/profileFields';
import { ProfileAccountMenu, type ProfileAccountMenuProps } from './ProfileAccountMenu';

/** The menu that the top bars of the main tabs open. */
export function AccountTabMenu(props: Pick<ProfileAccountMenuProps, 'close' | 'select'>) {
  const { isAuthenticated } = useAuth();
  const { account } = useAccountNumber();
  const owner = useSocialAccount();
  const me = useSocialData(['me'], socialApi.me);
  return (
    <ProfileAccountMenu
      key={owner ?? 'guest'}
      {...props}
      isAuthenticated={isAuthenticated}
      profile={ownProfile(owner, me)}
      accountId={account?.account_number ?? null}
    />
  );
}
