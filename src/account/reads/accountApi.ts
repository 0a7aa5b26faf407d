import { z } from 'zod';
import { answerChecker } from '../../core/http/checked';
import { httpClient } from '../../core/http/httpClient';
import { fittingOf } from '../../core/http/shapeParts';
import type { ProviderCredential } from '../../startup/identity/schemas';

export { accountNumberPattern } from '../../startup/identity/accountNumber';

const PATH = '/api/v1/identity/me/account';

const recordSchema = z.object({
  account_number: z.string(),
  /** The earliest time at which the number may change again. */
  next_change_at: z.string().nullable(),
  can_change: z.boolean(),
  verification_methods: fittingOf(z.enum(['password', 'google', 'facebook'])),
  /** An older, longer user name still signs in to the account. */
  legacy_username_enabled: z.boolean(),
});
export type AccountNumberRecord = z.infer<typeof recordSchema>;

const proofSchema = z.object({
  proof_token: z.string().regex(/^[\w-]{43}$/),
  expires_at: z.string(),
});
export type AccountNumberProof = z.infer<typeof proofSchema>;

const changeResultSchema = recordSchema.extend({ changed: z.boolean() });
export type AccountNumberChangeResult = z.infer<typeof changeResultSchema>;

type WithoutProvider<Credential> = Credential extends unknown
  ? Omit<Credential, 'provider'>
  : never;

/** Shows who asks for the number, with the password or with a provider's word. */
export type AccountNumberVerification = { account_number: string } & (
  | { method: 'password'; current_password: string }
  | ({ method: ProviderCredential['provider'] } & WithoutProvider<ProviderCredential>)
);

interface AccountNumberChange {
  account_number: string;
  proof_token: string;
  /** Made once for each proof, so that a change sent again is still one change. */
  idempotency_key: string;
}

export const accountApi = {
  async read(signal?: AbortSignal): Promise<AccountNumberRecord> {
    return answerOf(recordSchema, await httpClient.get(PATH, { signal, strictEnvelope: true }));
  },

  async verify(body: AccountNumberVerification, signal?: AbortSignal): Promise<AccountNumberProof> {
    const options = { signal, strictEnvelope: true, credentialErrorsAreLocal: true };
    return answerOf(proofSchema, await httpClient.post(`${PATH}/verify`, body, options));
  },

  async change(
    body: AccountNumberChange,
    signal?: AbortSignal,
  ): Promise<AccountNumberChangeResult> {
    const options = { signal, strictEnvelope: true };
    return answerOf(changeResultSchema, await httpClient.post(PATH, body, options));
  },
};

const answerOf = answerChecker('Invalid account response');
