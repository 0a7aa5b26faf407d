// The answer to a new post may be lost on its way back. Then the account's own posts tell whether it
// is there, before anybody is told that it is not.
import { within } from '../../core/async/within';
import { isOutcomeUnknown } from '../../core/errors/outcome';
import { serverNow } from '../../core/http/serverClock';
import type { NewPost, SocialPostMedia, SocialPostRecord } from '../../social/api/postRecords';
import { socialApi } from '../../social/api/socialApi';
import { isPost } from '../../social/api/socialShapes';
import { accountMap } from '../../startup/auth/accountMap';

const LONGEST_LOOK_MS = 5000;
/** Times may be cut to the second, and the server's clock is known no better. */
const CLOCK_SLACK_MS = 3000;

type Words = Pick<SocialPostRecord, 'content' | 'location_name' | 'media_layout' | 'visibility'>;
type Picture = Pick<SocialPostMedia, 'asset_id' | 'caption' | 'alt_text'>;

function gist({ content, visibility, location_name, media_layout }: Words, pictures: Picture[]) {
  return JSON.stringify([
    content || null,
    visibility,
    location_name || null,
    media_layout ?? 'grid',
    pictures.map(({ asset_id, caption, alt_text }) => [
      asset_id,
      caption || null,
      alt_text || null,
    ]),
  ]);
}

/** Whether this is the post that the body makes. */
export function isPostOf(answer: unknown, body: NewPost): boolean {
  if (!isPost(answer)) return false;
  const post = answer as SocialPostRecord;
  const pictures = [...(post.media ?? [])].sort((one, other) => one.position - other.position);
  const sent = body.media_ids.map(
    (id) => body.media_details?.find(({ asset_id }) => asset_id === id) ?? { asset_id: id },
  );
  return gist(post, pictures) === gist(body, sent);
}

/** By the key under which it was sent. */
const firstSent = accountMap<number>();

export async function publishPost(body: NewPost, key: string): Promise<unknown> {
  const since = firstSent.get(key) ?? serverNow() - CLOCK_SLACK_MS;
  firstSent.set(key, since);
  try {
    return await socialApi.createPost(body, key);
  } catch (failure) {
    if (!isOutcomeUnknown(failure)) throw failure;
    const own = await within(LONGEST_LOOK_MS, socialApi.myPosts()).catch(() => undefined);
    // The same words may have been posted before, and meant once more.
    const found = own?.items.find(
      (post) => isPostOf(post, body) && Date.parse(post.published_at ?? '') >= since,
    );
    if (found) return found;
    throw failure;
  }
}
