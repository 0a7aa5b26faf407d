import { pathSegment } from '../../core/http/checked';
import { type HttpResponse, httpClient } from '../../core/http/httpClient';
import {
  OUTDATED_INVITATION,
  type ReferralFields,
  referralSource,
} from '../referral/referralSource';
import { errorCode } from '../session/sessionErrors';
import { answerOf, bodyOf } from './checked';
import {
  type DeviceRecord,
  deviceKeySchema,
  devicesSchema,
  type FacebookLogin,
  facebookLoginSchema,
  type GoogleLogin,
  googleLoginSchema,
  type IdentityProfile,
  identityProfileSchema,
  type Language,
  type LearningProfile,
  learningProfileSchema,
  type PasswordLogin,
  type PhoneLogin,
  type Registration,
  type TokenPair,
  tokenPairSchema,
} from './schemas';

const ROOT = '/api/v1/identity';
const SIGN_IN = { skipAuth: true, strictEnvelope: true } as const;

// The shapes take a slow phone a while to build. Where somebody waits for the session, a shape is
// therefore named only when the answer is there.

/** Signs in with the confirmed invitation, if there is one, and uses it up once that has worked. */
async function withReferral(
  send: (fields: ReferralFields) => Promise<HttpResponse>,
): Promise<TokenPair> {
  const fields = referralSource.requestFields();
  const token = fields.referral_confirmation_token;
  const response = await send(fields).catch((error: unknown) => {
    if (OUTDATED_INVITATION.includes(errorCode(error))) referralSource.expire(token);
    throw error;
  });
  const tokens = answerOf(tokenPairSchema, response);
  referralSource.consume(token);
  return tokens;
}

export const identityApi = {
  register: ({ kind, ...input }: Registration): Promise<TokenPair> =>
    withReferral((fields) => {
      const path = `${ROOT}/registration/${pathSegment(kind)}/confirm`;
      return httpClient.post(path, { ...input, ...fields }, SIGN_IN);
    }),

  loginGoogle: (input: GoogleLogin): Promise<TokenPair> =>
    withReferral((fields) => {
      const body = bodyOf(googleLoginSchema, input);
      return httpClient.post(`${ROOT}/auth/google`, { ...body, ...fields }, SIGN_IN);
    }),

  loginFacebook: (input: FacebookLogin): Promise<TokenPair> =>
    withReferral((fields) => {
      const body = bodyOf(facebookLoginSchema, input);
      return httpClient.post(`${ROOT}/auth/facebook`, { ...body, ...fields }, SIGN_IN);
    }),

  /** Opens an account that exists already, so an invitation is used up without being sent. */
  async loginPassword(input: PasswordLogin): Promise<TokenPair> {
    const referral = referralSource.get();
    const response = await httpClient.post(`${ROOT}/auth/password`, input, SIGN_IN);
    const tokens = answerOf(tokenPairSchema, response);
    referralSource.consume(referral?.token);
    return tokens;
  },

  login: (input: PhoneLogin): Promise<TokenPair> =>
    withReferral((fields) =>
      httpClient.post(`${ROOT}/auth/phone`, { ...input, ...fields }, SIGN_IN),
    ),

  async refresh(refreshToken: string): Promise<TokenPair> {
    const body = { refresh_token: refreshToken };
    const options = { skipAuth: true, background: true };
    const response = await httpClient.post(`${ROOT}/sessions/refresh`, body, options);
    return answerOf(tokenPairSchema, response);
  },

  /** Asks with a token that the session has not taken over yet. */
  async me(accessToken: string): Promise<IdentityProfile> {
    const headers = { Authorization: `Bearer ${accessToken}` };
    return answerOf(
      identityProfileSchema,
      await httpClient.get(`${ROOT}/me`, { skipAuth: true, headers }),
    );
  },

  async logout(refreshToken: string): Promise<void> {
    const body = { refresh_token: refreshToken };
    await httpClient.post(`${ROOT}/sessions/logout`, body, { skipAuth: true });
  },

  async logoutAll(): Promise<void> {
    await httpClient.post(`${ROOT}/sessions/logout-all`);
  },

  async devices(): Promise<DeviceRecord[]> {
    return answerOf(devicesSchema, await httpClient.get(`${ROOT}/me/devices`)).items;
  },

  async identifyCurrentDevice(deviceKey: string): Promise<void> {
    const body = { device_key: bodyOf(deviceKeySchema, deviceKey) };
    await httpClient.post(`${ROOT}/me/current-device/identify`, body);
  },

  async revokeDevice(installationId: string): Promise<void> {
    await httpClient.post(`${ROOT}/me/devices/${pathSegment(installationId)}/delete`);
  },

  async switchLearningLanguage(language: Language): Promise<LearningProfile> {
    const body = { learning_language: language };
    const options = { strictEnvelope: true };
    return answerOf(
      learningProfileSchema,
      await httpClient.post(`${ROOT}/me/learning-language`, body, options),
    );
  },
};
