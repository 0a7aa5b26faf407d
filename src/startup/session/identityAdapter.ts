import { identityApi } from '../identity/identityApi';
import type {
  FacebookLogin,
  GoogleLogin,
  IdentityProfile,
  Language,
  LearningProfile,
  PasswordLogin,
  PhoneLogin,
  Registration,
  TokenPair,
} from '../identity/schemas';

/** What the session asks of the identity service. */
export interface IdentitySessionAdapter {
  refresh(refreshToken: string): Promise<TokenPair>;
  me(accessToken: string): Promise<IdentityProfile>;
  logout(refreshToken: string): Promise<void>;
  logoutAll(): Promise<void>;
  revokeDevice(installationId: string): Promise<void>;
  login(input: PhoneLogin): Promise<TokenPair>;
  loginPassword(input: PasswordLogin): Promise<TokenPair>;
  loginGoogle(input: GoogleLogin): Promise<TokenPair>;
  loginFacebook(input: FacebookLogin): Promise<TokenPair>;
  register?(input: Registration): Promise<TokenPair>;
  switchLearningLanguage?(language: Language): Promise<LearningProfile>;
}

let recorded: IdentitySessionAdapter | null = null;

export function registerIdentitySessionAdapter(adapter: IdentitySessionAdapter): void {
  recorded = adapter;
}

export function registerHttpIdentitySessionAdapter(): IdentitySessionAdapter {
  registerIdentitySessionAdapter(identityApi);
  return identityApi;
}

export const getIdentitySessionAdapter = (): IdentitySessionAdapter | null => recorded;
export const hasIdentitySessionAdapter = (): boolean => recorded !== null;
