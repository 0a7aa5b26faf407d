import { httpClient } from '../../core/http/httpClient';
import {
  type LinkProof,
  type LoginMethodSummary,
  type LoginProvider,
  linkProofSchema,
  loginMethodSummarySchema,
  type ProviderCredential,
} from './schemas';

const ROOT = '/api/v1/identity/me/login-methods';

/** Whether sign-in methods that an account does not have yet may be added to it. */
export const allowNewLoginLinks = true;

/** Proves with a method the account already has that its owner is asking. */
export type OwnerProof = ProviderCredential | { provider: 'password'; current_password: string };

export type LoginMethodChange =
  | { operation: 'link'; target: ProviderCredential; original?: OwnerProof | undefined }
  | { operation: 'unlink'; provider: LoginProvider; original: OwnerProof };

export const loginMethodApi = {
  async read(signal?: AbortSignal): Promise<LoginMethodSummary> {
    const { data } = await httpClient.get(ROOT, { signal, strictEnvelope: true });
    return loginMethodSummarySchema.parse(data);
  },

  /** With an access token it speaks for a sign-in that the session has not taken over yet. */
  async prepare(
    body: LoginMethodChange,
    signal?: AbortSignal,
    accessToken?: string,
  ): Promise<LinkProof> {
    const { data } = await httpClient.post(`${ROOT}/prepare`, body, {
      signal,
      strictEnvelope: true,
      credentialErrorsAreLocal: true,
      ...(accessToken && {
        skipAuth: true,
        headers: { Authorization: `Bearer ${accessToken}` },
      }),
    });
    return linkProofSchema.parse(data);
  },

  async confirm(proofToken: string, signal?: AbortSignal): Promise<void> {
    const options = { signal, strictEnvelope: true, credentialErrorsAreLocal: true };
    await httpClient.post(`${ROOT}/confirm`, { proof_token: proofToken }, options);
  },
};
