/*
 * Builds the one credential source from the real Google and Facebook sign-ins at import. Whoever
 * imports it shares its lock and its record of used providers, so two screens can't have a sheet
 * open at once.
 */
import { readAppConfig } from '../../core/config/appConfig';
import { createLogger } from '../../core/logging/logger';
import { randomBytes } from '../../platform/crypto';
import { createFacebookLogin } from '../../platform/facebookLogin';
import { createGoogleSignIn } from '../../platform/googleSignIn';
import { facebookApp, googleClientId } from '../kit/buildValues';
import { createSocialCredentials } from './socialCredentials';

const trial = !readAppConfig().isProduction;
const log = createLogger('social-login');

/** The app's one way to a Google or Facebook credential. */
export const socialCredentials = createSocialCredentials({
  providers: {
    google: createGoogleSignIn({ clientId: googleClientId, trial }),
    facebook: createFacebookLogin({
      appId: facebookApp.id,
      clientToken: facebookApp.clientToken,
      displayName: facebookApp.name,
      trial,
    }),
  },
  randomBytes,
  // The failure arrives already reduced to provider, name, reason and message.
  report: (failure) => log.error('Native provider operation failed', failure),
});
