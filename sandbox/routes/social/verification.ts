/*
 * Tells the caller whether they count as verified, and lets a switch set that for a named person.
 * The switch and the route share a map keyed by account id; an account without an entry there gets
 * its starting value.
 */
import { z } from 'zod';
import type { TrustVerificationRecord } from '../../../src/social/api/trustApi';
import { ok } from '../../answers';
import { accountOf, type Backend, callerOf, type Routes } from '../../backend';
import { addSwitch } from '../../control';

const RECORDS = {
  none: { verified: false, assurance: null },
  verified: { verified: true, assurance: 'provider_verified' },
  simulated: { verified: true, assurance: 'development_simulated' },
} as const satisfies Record<string, TrustVerificationRecord>;

const change = z.strictObject({ who: z.string(), to: z.enum(['none', 'verified', 'simulated']) });

/** Whether somebody was found to be a real person. Among the samples only Manivanh was. */
export function verificationRoutes(app: Routes, backend: Backend): void {
  // Created anew with each registration of the routes, so earlier choices do not carry over.
  const switched = new Map<string, keyof typeof RECORDS>();

  app.get('/api/v1/trust/verification', (c) => {
    const { id } = callerOf(backend, c).account;
    const sample = id === accountOf(backend, 'manivanh').id ? 'verified' : 'none';
    // A choice made by the switch wins, including `none`, since `??` falls back only when there is
    // no entry.
    return ok(c, RECORDS[switched.get(id) ?? sample]);
  });
  addSwitch(app, 'social/verification', change, ({ who, to }) => {
    switched.set(accountOf(backend, who).id, to);
  });
}
