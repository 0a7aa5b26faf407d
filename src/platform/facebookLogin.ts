import type { FacebookSettings, SignInProvider } from './signInProvider';

interface FacebookLoginModule {
  /** Resolves to an access token, or to null when the page was closed. */
  signIn(app: { appId: string; clientToken: string; displayName: string }): Promise<string | null>;
  forget(): Promise<void>;
}

function native(): FacebookLoginModule | null {
  const { optionalNativeModule } = require('./nativeModules') as typeof import('./nativeModules');
  return optionalNativeModule<FacebookLoginModule>('QuorvelinFacebookLogin');
}

export function createFacebookLogin(settings: FacebookSettings): SignInProvider {
  const { appId, clientToken, displayName } = settings;
  const isConfigured = Boolean(appId && displayName) && /^[0-9a-f]{32}$/.test(clientToken);
  return {
    obstacle: () => (isConfigured && native() ? null : 'not_in_this_build'),
    async signIn() {
      const module = native();
      if (!module) throw new Error('This build has no Facebook login.');
      return module.signIn({ appId, clientToken, displayName });
    },
    forget: async () => native()?.forget(),
  };
}
