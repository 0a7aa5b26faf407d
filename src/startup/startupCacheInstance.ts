/*
 * Creates the StartupCache instance that importers share, from the shared query client and image
 * cache, a fresh storage and a text containing the server's base URL.
 */
import { httpClient } from '../core/http/httpClient';
import { publicImageCache } from '../core/images/publicImageCache';
import { queryClient } from '../core/query/queryClient';
import { StartupCache } from './snapshot/StartupCache';
import { createSnapshotStorage } from './storage/snapshotStorage';

export const startupCache = new StartupCache(
  queryClient,
  createSnapshotStorage(),
  JSON.stringify([httpClient.baseUrl, 'android', 'presentation-v2']),
  Date.now,
  publicImageCache,
);
