/*
 * Builds the browser's Google sign-in from `createTrialSignIn`, passing on `trial` from the
 * settings.
 */
import type { GoogleSettings, SignInProvider } from './signInProvider';
import { createTrialSignIn } from './trialSignIn';

export const createGoogleSignIn = ({ trial }: GoogleSettings): SignInProvider =>
  createTrialSignIn({ provider: 'google', title: 'Google', firstName: 'manivanh', trial });
