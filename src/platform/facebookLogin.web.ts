/*
 * Builds the browser's Facebook provider on the trial sign-in, taking only `trial` from the
 * settings.
 */
import type { FacebookSettings, SignInProvider } from './signInProvider';
import { createTrialSignIn } from './trialSignIn';

export const createFacebookLogin = ({ trial }: FacebookSettings): SignInProvider =>
  createTrialSignIn({ provider: 'facebook', title: 'Facebook', firstName: 'xiaoyu', trial });
