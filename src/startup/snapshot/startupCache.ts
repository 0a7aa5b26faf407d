import { httpClient } from '../../core/http/httpClient';
import { publicImageCache } from '../../core/images/publicImageCache';
import { queryClient } from '../../core/query/queryClient';
import { createSnapshotStorage } from '../storage/snapshotStorage';
import { StartupCache } from './SnapshotCache';

export const startupCache = new StartupCache(
  queryClient,
  createSnapshotStorage(),
  JSON.stringify([httpClient.baseUrl, 'android', 'presentation-v2']),
  Date.now,
  publicImageCache,
);
