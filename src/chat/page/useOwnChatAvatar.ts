import { publicSocialImageUrl, socialImageUrl } from '../../core/images/socialImages';
import { primaryPhoto } from '../../social/api/items';
import { socialApi } from '../../social/api/socialApi';
import { useSocialData } from '../../social/queries/useSocialQuery';

/** The person's own portrait. Without one, or after any failure, the circle shows its letter. */
export function useOwnChatAvatar(wanted: boolean): string | undefined {
  const me = useSocialData(['me'], socialApi.me, wanted);
  return publicSocialImageUrl(socialImageUrl(primaryPhoto(me?.profile), 'avatar'));
}
