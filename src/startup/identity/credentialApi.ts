import { httpClient } from '../../core/http/httpClient';
import { answerOf } from './checked';
import {
  activitySchema,
  codeRequestSchema,
  contactMethodsSchema,
  type PasswordCredentialSummary,
  type ProviderCredential,
  passwordCredentialSummarySchema,
} from './schemas';

const ROOT = '/api/v1/identity';
/** A wrong code or password says nothing about the session. */
const LOCAL = { credentialErrorsAreLocal: true } as const;

export type ResetChannel = 'email' | 'phone';
type PhoneCodePurpose = 'bind_phone' | 'change_phone';

/** A new password, with the old one or a provider's word that it is still the same person. */
export type NewPassword = { new_password: string } & (
  | { current_password: string }
  | ProviderCredential
);

export const consumerCredentialApi = {
  /** Gives the seconds to wait before the next code. */
  async requestRegistrationEmail(email: string): Promise<number> {
    const options = { skipAuth: true, strictEnvelope: true };
    const response = await httpClient.post(
      `${ROOT}/registration/email/request`,
      { email },
      options,
    );
    return answerOf(codeRequestSchema, response).retry_after_seconds;
  },

  async summary(signal?: AbortSignal): Promise<PasswordCredentialSummary> {
    const response = await httpClient.get(`${ROOT}/me/password-credential`, { signal });
    return answerOf(passwordCredentialSummarySchema, response);
  },

  async setPassword(body: NewPassword): Promise<void> {
    await httpClient.post(`${ROOT}/me/password-credential`, body, LOCAL);
  },

  async requestEmailVerification(email: string): Promise<void> {
    await httpClient.post(`${ROOT}/me/email-verifications`, { email });
  },

  async confirmEmail(token: string): Promise<void> {
    await httpClient.post(`${ROOT}/me/email-verifications/confirm`, { token }, LOCAL);
  },

  async deleteEmail(): Promise<void> {
    await httpClient.post(`${ROOT}/me/email/delete`);
  },

  async requestReset(identifier: string, channel: ResetChannel = 'email'): Promise<void> {
    const body = { [channel]: identifier };
    await httpClient.post(`${ROOT}/auth/password-reset/request`, body, { skipAuth: true });
  },

  async confirmReset(
    token: string,
    newPassword: string,
    identifier: string,
    channel: ResetChannel = 'email',
  ): Promise<void> {
    const body = { [channel]: identifier, token, new_password: newPassword };
    await httpClient.post(`${ROOT}/auth/password-reset/confirm`, body, { skipAuth: true });
  },
};

export const phoneCredentialApi = {
  async requestCode(phone: string, purpose: PhoneCodePurpose): Promise<number> {
    const response = await httpClient.post(`${ROOT}/phone-otp`, { phone, purpose });
    return answerOf(codeRequestSchema, response).retry_after_seconds;
  },

  async bind(phone: string, code: string): Promise<void> {
    await httpClient.post(`${ROOT}/me/phone/bind`, { phone, otp_code: code }, LOCAL);
  },

  async change(newPhone: string, code: string): Promise<void> {
    await httpClient.post(
      `${ROOT}/me/phone/change`,
      { new_phone: newPhone, otp_code: code },
      LOCAL,
    );
  },
};

export async function readContactMethods(signal?: AbortSignal): Promise<{ phoneBound: boolean }> {
  const response = await httpClient.get(`${ROOT}/me`, { signal });
  return { phoneBound: answerOf(contactMethodsSchema, response).auth_providers.includes('phone') };
}

export async function requestLoginOtp(phone: string): Promise<number> {
  const body = { phone, purpose: 'login' };
  const response = await httpClient.post(`${ROOT}/phone-otp`, body, { skipAuth: true });
  return answerOf(codeRequestSchema, response).retry_after_seconds;
}

export async function reportForegroundActivity(
  foreground: boolean,
  signal?: AbortSignal,
): Promise<void> {
  const options = { signal, background: true, strictEnvelope: true, timeoutMs: 10_000 };
  answerOf(activitySchema, await httpClient.post(`${ROOT}/me/activity`, { foreground }, options));
}
