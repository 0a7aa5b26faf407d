import type { RelationshipAction } from '../api/profileRecords';
import { socialApi } from '../api/socialApi';
import { useSocialOperation } from './useSocialOperation';

/** Changes the tie to one person. A refusal resets every social read. */
export function useRelation(profileId: string) {
  return useSocialOperation(`relation:${profileId}`, (action: RelationshipAction, key) =>
    socialApi.relationshipAction(profileId, action, key),
  );
}
