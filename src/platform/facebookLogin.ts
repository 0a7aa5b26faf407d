import type { FacebookSettings, SignInProvider } from './signInProvider';

// Loaded with the first call. The app id and client token reach it through the manifest.
const library = () =>
  require('react-native-fbsdk-next') as typeof import('react-native-fbsdk-next');

/** A build without an app id leaves the native side out. */
function isLinked(): boolean {
  const { NativeModules } = require('react-native') as typeof import('react-native');
  return NativeModules.FBLoginManager != null;
}

export function createFacebookLogin(settings: FacebookSettings): SignInProvider {
  const { appId, clientToken, displayName } = settings;
  const isConfigured = Boolean(appId && displayName) && /^[0-9a-f]{32}$/.test(clientToken);
  const isAvailable = () => isConfigured && isLinked();
  return {
    obstacle: () => (isAvailable() ? null : 'not_in_this_build'),
    async signIn() {
      if (!isAvailable()) throw new Error('This build has no Facebook login.');
      const { AccessToken, LoginManager, Settings } = library();
      // Only now: whoever never chooses Facebook is never made known to it.
      Settings.initializeSDK();
      // With a token left over, the SDK refuses anybody but its owner.
      LoginManager.logOut();
      const { isCancelled } = await LoginManager.logInWithPermissions(['public_profile']);
      if (isCancelled) return null;
      const token = await AccessToken.getCurrentAccessToken();
      if (!token) throw new Error('Facebook gave no access token.');
      return token.accessToken;
    },
    async forget() {
      if (isAvailable()) library().LoginManager.logOut();
    },
  };
}
