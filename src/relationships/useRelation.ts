import type { RelationshipAction } from '../social/api/profileRecords';
import { socialApi } from '../social/api/socialApi';
import { useSocialOperation } from '../social/queries/useSocialOperation';

/** Changes the tie to one person. A success or a refusal resets every social read. */
export function useRelation(profileId: string) {
  return useSocialOperation(`relation:${profileId}`, (action: RelationshipAction, key) =>
    socialApi.relationshipAction(profileId, action, key),
  );
}
