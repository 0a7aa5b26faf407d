import { z } from 'zod';
import { httpClient } from '../../core/http/httpClient';
import { logFailure } from '../../core/logging/logger';
import { activeDurableLease } from '../../startup/accountCache/durableAccount';

/** What the server can switch off. */
export type Feature = 'chat' | 'community' | 'discoverySingle' | 'discoveryList';

/** The platform's own switches behind a feature; all of them must be on. */
const SWITCHES = {
  community: ['social_feed'],
  discoverySingle: ['social_discovery', 'social_discovery_single'],
  discoveryList: ['social_discovery', 'social_discovery_list'],
} as const;

const availabilitySchema = z.object({ enabled: z.boolean() });
const switchesSchema = z.object({
  features: z.array(z.object({ key: z.string(), enabled: z.boolean() })),
});

/** Screens and preloading read a switch under the same key. */
export const featureAccessKey = (feature: Feature) =>
  ['feature-access', httpClient.baseUrl, feature, 'android'] as const;

export async function readFeatureAccess(feature: Feature, signal: AbortSignal): Promise<boolean> {
  if (feature === 'chat') return readChatAvailability(signal);
  const keys = SWITCHES[feature];
  const { data } = await httpClient.post(
    '/api/v1/platform/features/resolve',
    { keys, client_platform: 'android' },
    { skipAuth: true, background: true, signal },
  );
  const { features } = switchesSchema.parse(data);
  return keys.every((key) => features.find((entry) => entry.key === key)?.enabled === true);
}

async function readChatAvailability(signal: AbortSignal): Promise<boolean> {
  const { data } = await httpClient.get('/api/v1/chat/availability', { skipAuth: true, signal });
  const { enabled } = availabilitySchema.parse(data);
  // Stored chats must not show while chat is off. The answer counts, whatever becomes of them.
  if (!enabled) await activeDurableLease()?.remove('chat:').catch(logFailure);
  return enabled;
}
