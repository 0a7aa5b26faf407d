import type { GoogleSettings, SignInProvider } from './signInProvider';

// Loaded with the first call; the package throws on import when its native side is missing.
const library = () =>
  require('react-native-credentials-manager') as typeof import('react-native-credentials-manager');

function isLinked(): boolean {
  const { TurboModuleRegistry } = require('react-native') as typeof import('react-native');
  return TurboModuleRegistry.get('CredentialsManager') != null;
}

/** Every failure has the same code; that the person closed the sheet shows only in the message. */
const wasClosed = (error: unknown) =>
  /cancell?ed by (the )?user|user cancell?ed/i.test(String((error as Error | null)?.message));

export function createGoogleSignIn({ clientId }: GoogleSettings): SignInProvider {
  const isAvailable = () => clientId !== '' && isLinked();
  return {
    obstacle: () => (isAvailable() ? null : 'not_in_this_build'),
    async signIn({ nonce }) {
      if (!isAvailable()) throw new Error('This build has no Google sign-in.');
      try {
        const request = { serverClientId: clientId, nonce, autoSelectEnabled: false };
        return (await library().signUpWithGoogle(request)).idToken;
      } catch (error) {
        if (wasClosed(error)) return null;
        throw error;
      }
    },
    async forget() {
      if (isAvailable()) await library().signOut();
    },
  };
}
