import type { SignInProvider } from '../../platform/signInProvider';
import type { LoginProvider, ProviderCredential } from '../../startup/identity/schemas';
import { errorCode } from '../../startup/session/sessionErrors';

interface ProviderAvailability {
  readonly available: boolean;
  /** "https_required" on an unprotected page; empty when available. */
  readonly reason: string;
}

class SocialCredentialError extends Error {
  override readonly name = 'SocialCredentialError';

  constructor(readonly code: 'PROVIDER_UNAVAILABLE' | 'IN_PROGRESS') {
    super(code === 'IN_PROGRESS' ? 'A sign-in is open already' : 'Provider sign-in unavailable');
  }
}

export interface SocialCredentials {
  readonly availability: (provider: LoginProvider) => ProviderAvailability;
  /** Null when the person cancelled. */
  readonly acquire: (
    provider: LoginProvider,
    language: 'zh' | 'lo',
  ) => Promise<ProviderCredential | null>;
  /** Makes the provider forget who signed in, so that it asks again. */
  readonly clear: (provider: LoginProvider) => Promise<void>;
}

interface Dependencies {
  readonly providers: Readonly<Record<LoginProvider, SignInProvider>>;
  readonly randomBytes: (count: number) => Uint8Array;
  readonly report: (failure: Readonly<Record<string, unknown>>) => void;
}

export function createSocialCredentials({
  providers,
  randomBytes,
  report,
}: Dependencies): SocialCredentials {
  // Forgetting somebody who never signed in would load the provider's code for nothing.
  const used = new Set<LoginProvider>();
  let open = false;

  return {
    availability(provider) {
      const obstacle = providers[provider].obstacle();
      return { available: obstacle === null, reason: obstacle ?? '' };
    },

    async acquire(provider, language) {
      if (open) throw new SocialCredentialError('IN_PROGRESS');
      if (providers[provider].obstacle() !== null) {
        throw new SocialCredentialError('PROVIDER_UNAVAILABLE');
      }
      open = true;
      used.add(provider);
      try {
        const nonce = urlSafeText(randomBytes(32));
        const credential = await providers[provider].signIn({ language, nonce });
        if (!credential) return null;
        return provider === 'google'
          ? { provider, credential, nonce }
          : { provider, credential_type: 'access_token', credential };
      } catch (failure) {
        // Never the whole object: providers hang their answers, tokens and all, on their errors.
        // Nor as "code", which the log hides.
        const { name, message } = failure instanceof Error ? failure : new Error(String(failure));
        report({ provider, name, reason: errorCode(failure), message });
        throw new SocialCredentialError('PROVIDER_UNAVAILABLE');
      } finally {
        open = false;
      }
    },

    async clear(provider) {
      if (used.has(provider)) await providers[provider].forget();
    },
  };
}

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';

/** Two characters of 6 and 2 bits for every byte: no randomness is lost, and nothing needs escaping. */
function urlSafeText(bytes: Uint8Array): string {
  let text = '';
  for (const byte of bytes) text += ALPHABET.charAt(byte & 63) + ALPHABET.charAt(byte >> 6);
  return text;
}
