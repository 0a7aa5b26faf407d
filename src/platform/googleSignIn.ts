import type { GoogleSettings, SignInProvider } from './signInProvider';

interface GoogleSignInModule {
  /** Resolves to an ID token that holds the nonce, or to null when the sheet was closed. */
  signIn(clientId: string, nonce: string): Promise<string | null>;
  forget(): Promise<void>;
}

// Loaded with the first call, so that what merely imports this file stays light.
function native(): GoogleSignInModule | null {
  const { optionalNativeModule } = require('./nativeModules') as typeof import('./nativeModules');
  return optionalNativeModule<GoogleSignInModule>('QuorvelinGoogleSignIn');
}

export function createGoogleSignIn({ clientId }: GoogleSettings): SignInProvider {
  return {
    obstacle: () => (clientId && native() ? null : 'not_in_this_build'),
    async signIn({ nonce }) {
      const module = native();
      if (!module) throw new Error('This build has no Google sign-in.');
      return module.signIn(clientId, nonce);
    },
    forget: async () => native()?.forget(),
  };
}
