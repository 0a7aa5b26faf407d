import { useAccount } from '../../startup/auth/useAccountScope';

/** Whose social data is shown: known before the session is confirmed, so restored data shows too. */
export const useSocialAccount: () => string | null = useAccount;
